/*
 * Plays out what becomes of paid orders, coins and timed goods when a device's copy of the
 * player's record meets another one on the server. Each test builds the two copies by buying,
 * saving or writing raw JSON to the server, then begins the game again on a device and looks at
 * what the player has. The rule behind the sums is that an order is paid once into whichever copy
 * wins, while the coins of the losing copy are dropped. Begin has to come before Buy, which needs
 * the purchase manager.
 */
#include "CloudTest.h"

#include "engine/core/Json.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/title/cloud/VelmoraTalesMetaData.h"

namespace
{
// What was bought follows the player's record.
class OrdersTest : public CloudTest
{
protected:
    void Begin(int device = 0)
    {
        Start(device);
        Object::Create(*Template::Find("boot/purchases"));
        Connect();
    }
    // Hands the order over as already paid, without asking the store. The transaction is what
    // tells two orders of the same pouch apart.
    static void Buy(const std::string& transaction)
    {
        Common::IAPManager::Instance->PayMissing({{transaction, "coins_pouch"}});
    }
    // The session decides whose record is written, so a test can prepare that of a player who
    // isn't on this device. A failed assertion leaves only this method, and the test goes on.
    void WriteToServer(const ServerSession& session, const std::string& record)
    {
        const auto writing = Hub().GetConnection().Client->WriteStorage(session, {{"stats", "metadata", record}}, {});
        Pass(1);
        ASSERT_FALSE(writing.HasFailed());
    }
};
// A new game begins with as many coins, so 2 * Pouch is the start and one order.
constexpr int Pouch = 1000; // coins
}

INSTANTIATE_TEST_SUITE_P(, OrdersTest, testing::Values("local"));

TEST_P(OrdersTest, AnOrderOfTheCopyThatMakesWayIsPaidOnceIntoTheOther)
{
    for (const int device : {0, 1})
    {
        Begin(device);
        Save();
        Pass(1);
    }
    Begin(0);
    SetLevels(3); // further than the other device
    Buy("first");
    Save();
    Pass(1);
    Begin(1);
    EXPECT_EQ(Player().GetNumCoins(), 2 * Pouch);
    // The second order stays on device 1, while device 0 gets further and saves. Device 1 then
    // holds the copy that has to give way, with an order the server hasn't seen.
    Device::SetOnline(false);
    Buy("second");
    Begin(0);
    SetLevels(4);
    Save();
    Pass(1);
    // Device 1 takes over the 4 levels and adds its order: 1000 at the start and two pouches make
    // 3000. Device 0 gets this from the server, and the last round shows that nothing is paid
    // again.
    for (const int device : {1, 0, 1})
    {
        Begin(device);
        EXPECT_EQ(Player().GetNumCoins(), 3 * Pouch) << device;
        EXPECT_EQ(GetLevels(), 4) << device;
    }
}

TEST_P(OrdersTest, AGuestTakesThemAlongOnce)
{
    Begin();
    Buy("mine");
    EXPECT_EQ(Player().GetNumCoins(), 2 * Pouch);
    const auto other = Hub().GetConnection().Client->SignInWithFacebook("ben", true, false);
    Pass(0.5);
    VelmoraTalesMetaData further;
    // The level he is at, not those he has done: 10 gives 9 from GetLevels.
    further.CurrentLevel = 10;
    further.NumCoins = 50;
    further.CopyName = "ben's device";
    WriteToServer(other.GetResult(), Json::Write(further));
    QuorvNakama::NakamaAuthenticator& accounts = *World::First<QuorvNakama::NakamaAuthenticator>();
    EXPECT_TRUE(Succeeds(accounts.TryLinkFacebook("ben", true)));
    // The guest had 2000. Only the order goes along into ben's 50, not the 1000 the guest began
    // with.
    EXPECT_EQ(Player().GetNumCoins(), 50 + Pouch);

    // Signed out, ben plays on with what he has. Nobody else gets anything of it.
    Await(accounts.LogOutOfThirdPartyServiceAsync());
    EXPECT_EQ(GetLevels(), 9);
    EXPECT_EQ(Player().GetNumCoins(), 50 + Pouch);
    EXPECT_TRUE(Succeeds(accounts.TryLinkFacebook("cora", true)));
    EXPECT_EQ(GetLevels(), 0);
    EXPECT_EQ(Player().GetNumCoins(), Pouch); // as every game begins
}

// Ann has asked for it and leaves the device to ben, who wants the same. The store answers them in any order.
TEST_P(OrdersTest, OfTwoWhoBuyTheSameAtOnceEachGetsWhatHeHasPaidFor)
{
    // Ann's answer takes 20 or 40 against ben's 30, so it comes before or after his. With three
    // cases of who pays this makes six rounds, each from nothing.
    for (const bool isAnnFirst : {true, false})
        for (const auto& [annPays, benPays] :
             std::vector<std::pair<bool, bool>>{{true, false}, {false, true}, {true, true}})
        {
            SCOPED_TRACE(fmt::format("ann {}, ben {}, {} first", annPays, benPays, isAnnFirst ? "ann" : "ben"));
            ForgetAll();
            Begin();
            Common::IAPManager::Instance->Initialize();
            Pass(1);
            const auto order = [](bool pays, const char* delay)
            {
                // The store has to be told its answer and delay before the purchase starts.
                StandIn::Tell("store", pays ? std::vector<std::string>{"ok"} : std::vector<std::string>{"refuse", "2"});
                StandIn::Tell("store", {"delay", delay});
                EXPECT_TRUE(Common::IAPManager::Instance->PurchaseProduct("coins_pouch", {}, {}, {}));
            };
            QuorvNakama::NakamaAuthenticator& accounts = *World::First<QuorvNakama::NakamaAuthenticator>();
            ASSERT_TRUE(Succeeds(accounts.TryLinkFacebook("ann", true)));
            order(annPays, isAnnFirst ? "20" : "40");
            ASSERT_TRUE(Succeeds(accounts.TryLinkFacebook("ben", true)));
            order(benPays, "30");
            StandIn::Tell("store", {"ok"});
            // Longer than the longest delay of 40, so both answers are in while ben is the one
            // signed in. An order of ann's that was paid must not show in his coins.
            Pass(60);
            EXPECT_EQ(Player().GetNumCoins(), Pouch + (benPays ? Pouch : 0));
            ASSERT_TRUE(Succeeds(accounts.TryLinkFacebook("ann", true)));
            Pass(5);
            EXPECT_EQ(Player().GetNumCoins(), Pouch + (annPays ? Pouch : 0));
        }
}

TEST_P(OrdersTest, ARecordOfAnEarlierVersionLeavesWhatItDoesntKnow)
{
    Begin();
    Buy("known");
    Player().SetInfiniteEndTime("INFINITE_LIVES_END_TIME", 60);
    Player().SetLevelsCompleted("Bingo", 4);
    Save();
    Pass(1);
    std::string record = Json::Write(Player().GetLocalData());
    // Cuts off this field and all that are written after it, then closes the object again. This
    // relies on the order of the fields: one that is to be missing has to come after the cut.
    record = record.substr(0, record.find(",\"InfiniteLivesEndTime\"")) + "}";
    // The 16 characters are the whole of the text searched for. If the level weren't 1, nothing
    // would be found and replace would throw.
    record.replace(record.find("\"CurrentLevel\":1"), 16, "\"CurrentLevel\":7");
    WriteToServer(*Hub().GetConnection().Session, record);
    Begin();
    EXPECT_EQ(GetLevels(), 6);
    EXPECT_EQ(Player().GetNumCoins(), 2 * Pouch);
    EXPECT_FALSE(Player().HasInfiniteTimeExpired("INFINITE_LIVES_END_TIME"));
    EXPECT_TRUE(Common::PaidOrders::Has("known"));
    EXPECT_EQ(Player().GetLevelsCompleted("Bingo"), 4);
    // This device hasn't run in the test before, so it has the 4 from the server.
    Begin(1);
    EXPECT_EQ(Player().GetLevelsCompleted("Bingo"), 4);
}

// The game was updated on a device that had saved: its copy and the server's are the same, but for what is new.
TEST_P(OrdersTest, AnUpdatedGameGoesOnWithWhatItHad)
{
    Begin();
    SetLevels(5);
    Player().SetInfiniteEndTime("INFINITE_LIVES_END_TIME", 60);
    Save();
    Pass(1);
    std::string record = Json::Write(Player().GetLocalData());
    record = record.substr(0, record.find(",\"InfiniteLivesEndTime\"")) + "}";
    const auto writing =
        Hub().GetConnection().Client->WriteStorage(*Hub().GetConnection().Session, {{"stats", "metadata", record}}, {});
    Pass(1);
    // The device now names the very version just written, so the server's record counts as the one
    // it already knows. The result can be read only after the wait above.
    Preferences::SetText("STATS_COLLECTION_VERSION", writing.GetResult().front().Version);
    for (const char* key : {"COPY_NAME", "COPY_NUMBER", "COPY_ACCOUNT", "PAID_ORDERS"})
        Preferences::Delete(key);
    // Changed after the update and before the next start, so the 70 coins exist on this device
    // alone until it saves.
    Player().AddCoins("offline", 70);
    Pass(0.1);
    for (const int device : {0, 1})
    {
        Begin(device);
        Save();
        Pass(1);
        EXPECT_EQ(GetLevels(), 5) << device;
        EXPECT_EQ(Player().GetNumCoins(), Pouch + 70) << device;
        EXPECT_FALSE(Player().HasInfiniteTimeExpired("INFINITE_LIVES_END_TIME")) << device;
    }
}

TEST_P(OrdersTest, AnotherPlayersEarlierRecordTakesNothingOfThisOnes)
{
    Begin();
    Buy("mine");
    Player().SetInfiniteEndTime("INFINITE_LIVES_END_TIME", 60);
    const auto other = Hub().GetConnection().Client->SignInWithFacebook("ben", true, false);
    Pass(0.5);
    VelmoraTalesMetaData further;
    // Neither coins nor a copy name are set. The pouch expected below is therefore the order's
    // alone, and the endless lives stay behind with the guest.
    further.CurrentLevel = 10;
    WriteToServer(other.GetResult(), Json::Write(further));
    EXPECT_TRUE(Succeeds(World::First<QuorvNakama::NakamaAuthenticator>()->TryLinkFacebook("ben", true)));
    EXPECT_EQ(GetLevels(), 9);
    EXPECT_EQ(Player().GetNumCoins(), Pouch); // the order's, which came along
    EXPECT_TRUE(Player().HasInfiniteTimeExpired("INFINITE_LIVES_END_TIME"));
}

// The goods of neither copy may go with what can't be read.
TEST_P(OrdersTest, AnOddRecordTakesNoGoodsWithIt)
{
    const char* const orders = R"("PaidOrders": [{"TransactionId": "theirs", "ProductId": "coins_pouch"}])";
    const char* const endTime = R"("InfiniteLivesEndTime": "05/01/2031 07:00:00")";
    // In turn: no copy name, orders that are a text, a count of null beside good orders, and a
    // list with a null product and a number in it.
    for (const std::string& odd :
         {std::string(R"("CopyName": null, )") + orders, std::string(R"("CopyName": "x", "PaidOrders": "none")"),
          std::string(R"("CopyName": "x", "NumStars": null, )") + orders,
          std::string(R"("CopyName": "x", "PaidOrders": [{"TransactionId": "theirs", "ProductId": null}, 3])")})
    {
        SCOPED_TRACE(odd);
        ForgetAll();
        Begin();
        Buy("mine");
        WriteToServer(*Hub().GetConnection().Session,
                      R"({"CurrentLevel": 10, "NumCoins": 50, )" + odd + ", " + endTime + "}");
        for (const int device : {0, 1, 0})
        {
            Begin(device);
            EXPECT_EQ(GetLevels(), 9);
            // Only "mine" is added to the 50. "theirs" came with the record, so its pouch isn't
            // paid on top.
            EXPECT_EQ(Player().GetNumCoins(), 50 + Pouch);
            EXPECT_TRUE(Common::PaidOrders::Has("mine"));
            // The id has to be kept even where its product is null. Only the record whose orders
            // are a text has none to keep.
            EXPECT_EQ(Common::PaidOrders::Has("theirs"), odd.find("theirs") != std::string::npos);
            EXPECT_FALSE(Player().HasInfiniteTimeExpired("INFINITE_LIVES_END_TIME"));
        }
    }
}
