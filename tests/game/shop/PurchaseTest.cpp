/*
 * Runs purchases from the order to the goods against a scripted store. StandIn::Tell sets how the
 * store answers, WaitForStore lets the shop get ready, Buy starts a purchase and says whether it
 * could begin, and Heard collects the answers as words, each followed by a space. A deferred
 * purchase stays open until an approval comes. An order belongs to the player who placed it, which
 * the tests with KeptCopy check by exchanging the player in between.
 */
#include "StoreTest.h"

#include "game/backend/KeptCopy.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/shop/purchases/ProductGoods.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "services/Device.h"

using Common::EventRewardType;
namespace Stats = Common::StatDescriptions;

using PurchaseTest = StoreTest;

TEST_F(PurchaseTest, HandsOutEveryKindOfGoods)
{
    // A fraction is dropped, so 500.9 coins become 500, and a missing quantity counts as one.
    // Plural names reach each kind: "Boosts" gives 2 of every boost and "Boost3" one more, hence
    // 3. Names that mean nothing, such as "Wishes3", must not stop the rest.
    Sell(R"({"Subtype": "Coins", "Quantity": 500.9}, {"Subtype": "Lives", "Quantity": 5},
            {"Subtype": "Boosts", "Quantity": 2}, {"Subtype": "Boost3"}, {"Subtype": "Powerups"},
            {"Subtype": "Powerup2", "Quantity": 3}, {"Subtype": "InfinitePowerup2", "Quantity": 60},
            {"Subtype": "InfiniteBoost1", "Quantity": 30}, {"Subtype": "InfiniteLives", "Quantity": 20},
            {"Subtype": "x2Multiplier", "Quantity": 15}, {"Subtype": "Hammers", "Quantity": 2},
            {"Subtype": "PravixPoints", "Quantity": 7}, {"Subtype": ""}, {"Subtype": "Wishes3"})");
    WaitForStore();
    const int coins = Player().GetNumCoins();
    const int lives = Player().GetNumLives();
    EXPECT_TRUE(Buy("thing"));
    EXPECT_EQ(Heard, "bought ");
    EXPECT_EQ(Player().GetNumCoins(), coins + 500);
    EXPECT_EQ(Player().GetNumLives(), lives + 5);
    EXPECT_EQ(Player().GetBoostCount(1), 2);
    EXPECT_EQ(Player().GetBoostCount(3), 3);
    EXPECT_EQ(Player().GetPowerupCount(1), 3);
    EXPECT_EQ(Player().GetPowerupCount(2), 4);
    EXPECT_EQ(Player().GetPowerupCount(4), 1);
    // Some frames pass between the purchase and this check, so the time left is slightly short of
    // whole minutes and has to be rounded.
    const auto minutesLeft = [](const std::string& key)
    { return std::lround((Player().GetInfiniteEndTime(key) - Clock::GetUtcNow()).TotalMinutes()); };
    EXPECT_EQ(minutesLeft(Stats::INFINITE_POWERUP_END_TIME + "2"), 60);
    EXPECT_EQ(minutesLeft(Stats::INFINITE_BOOST_END_TIME + "1"), 30);
    EXPECT_EQ(minutesLeft(Stats::INFINITE_LIVES_END_TIME), 20);
    EXPECT_EQ(minutesLeft(Stats::X2_MULTIPLIER_END_TIME), 15);
}

TEST_F(PurchaseTest, ShowsEveryKindOfGoods)
{
    // The number is how many rewards are shown: a plural name is spread out into one per kind,
    // three boosts or four powerups, and an unknown or empty name gives none.
    const std::pair<const char*, std::size_t> cases[] = {
        {"Coins", 1},
        {"InfiniteLives", 1},
        {"x2Multiplier", 1},
        {"PravixPoints", 1},
        {"Boost2", 1},
        {"Boosts", 3},
        {"InfiniteBoost1", 1},
        {"InfiniteBoosts", 3},
        {"Powerup4", 1},
        {"Powerups", 4},
        {"InfinitePowerup2", 1},
        {"InfinitePowerups", 4},
        {"Wishes3", 0},
        {"", 0},
    };
    for (const auto& [subtype, count] : cases)
    {
        StorePayout payout;
        payout.Subtype = subtype;
        StoreProductDefinition product;
        product.Payouts = {payout};
        const auto rewards = Common::GetRewards(product);
        EXPECT_EQ(rewards.size(), count) << subtype;
        for (const Common::EventRewardParameter& reward : rewards)
            EXPECT_TRUE(Common::EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter(reward))
                << subtype;
    }
}

TEST_F(PurchaseTest, EndsEveryPurchaseWithOneAnswer)
{
    WaitForStore();
    const int coins = Player().GetNumCoins();
    // The last value is the balance compared with the start of the test, not with the case before.
    // The deferred purchase adds nothing yet, so its 1000 are still those of the "ok" case.
    const std::tuple<std::vector<std::string>, std::string, int> cases[] = {
        {{"refuse", "2"}, "failed ", 0},
        {{"fail"}, "failed ", 0},
        {{"ok"}, "bought ", 1000},
        {{"answer", "payment", "defer"}, "deferred ", 1000},
    };
    for (const auto& [behaviour, outcome, balance] : cases)
    {
        StandIn::Tell("store", behaviour);
        EXPECT_TRUE(Buy("coins_pouch"));
        EXPECT_EQ(Heard, outcome);
        EXPECT_EQ(Player().GetNumCoins(), coins + balance);
        // Just the deferred purchase stays open. It stands last, so that the approval below can
        // finish it.
        EXPECT_EQ(Store().HasTransactionInProgress(), outcome == "deferred ");
    }
    StandIn::Tell("store", {"answer", "approval", "yes"});
    Step(60);
    // The approval adds its word to the answer already heard for the same purchase, and its 1000
    // coins make 2000.
    EXPECT_EQ(Heard, "deferred bought ");
    EXPECT_EQ(Player().GetNumCoins(), coins + 2000);
    EXPECT_FALSE(Store().HasTransactionInProgress());
}

TEST_F(PurchaseTest, RefusesWhatCannotBegin)
{
    EXPECT_FALSE(Buy("coins_pouch")) << "the store isn't known yet";
    WaitForStore();
    EXPECT_FALSE(Buy("moon"));
    Device::SetOnline(false);
    EXPECT_FALSE(Buy("coins_pouch"));
    // A purchase that cannot begin is refused through the return value alone; none of the
    // callbacks is called.
    EXPECT_EQ(Heard, "");
    EXPECT_FALSE(Store().HasTransactionInProgress());

    Device::SetOnline(true);
    Step(120);
    EXPECT_TRUE(Buy("coins_pouch")) << "the connection comes back by itself";
    EXPECT_EQ(Heard, "bought ");
}

TEST_F(PurchaseTest, AStoreThatWasIllIsAskedAgain)
{
    // The shop is ready only when the store has answered for both products and purchases. Each is
    // made to fail in turn, and an empty answer lifts the failure again.
    StandIn::Tell("store", {"answer", "products", "fail"});
    Step(60);
    const auto tryAgain = [] { Common::IAPManager::AskAgain(), Step(60); };
    tryAgain();
    EXPECT_FALSE(Store().IsInitialized());
    StandIn::Tell("store", {"answer", "products", ""});
    StandIn::Tell("store", {"answer", "purchases", "fail"});
    tryAgain();
    EXPECT_FALSE(Store().IsInitialized());
    StandIn::Tell("store", {"answer", "purchases", ""});
    // This attempt is refused, but it makes the shop ask the store again, so the next one
    // succeeds.
    EXPECT_FALSE(Buy("coins_pouch"));
    EXPECT_TRUE(Store().IsInitialized()) << "whoever tried to buy may try again";
    EXPECT_TRUE(Buy("coins_pouch"));
}

// A late approval of one purchase says nothing about another one.
TEST_F(PurchaseTest, TellsPurchasesApart)
{
    WaitForStore();
    StandIn::Tell("store", {"answer", "payment", "defer"});
    Buy("coins_pouch");
    // Clears the answer for new payments; the pouch already ordered goes on waiting for its
    // approval.
    StandIn::Tell("store", {"answer", "payment", ""});
    // Keeps the chest's purchase open long enough for the pouch's approval to arrive in the middle
    // of it.
    StandIn::Tell("store", {"delay", "2"});
    Buy("coins_chest");
    const int coins = Player().GetNumCoins();
    StandIn::Tell("store", {"answer", "approval", "yes"});
    Step(30);
    // The pouch's 1000 coins are handed out, but whoever waits for the chest hears nothing and the
    // chest stays in progress.
    EXPECT_EQ(Heard, "");
    EXPECT_TRUE(Store().HasTransactionInProgress());
    EXPECT_EQ(Player().GetNumCoins(), coins + 1000);
    Step(120);
    EXPECT_EQ(Heard, "bought ");
    // Both together: 1000 for the pouch and 5500 for the chest.
    EXPECT_EQ(Player().GetNumCoins(), coins + 6500);
}

TEST_F(PurchaseTest, AnOrderWaitsForItsBuyerWhileSomebodyElsePlays)
{
    using QuorvNakama::KeptCopy;
    WaitForStore();
    StandIn::Tell("store", {"answer", "payment", "defer"});
    Buy("coins_pouch");
    // Keeps the buyer's state under an owner's name, then puts back an empty copy, which makes
    // somebody else the present player.
    KeptCopy buyer = KeptCopy::OfPresentPlayer();
    buyer.SetOwner(Common::CopyOwner("ann"));
    KeptCopy::Store(buyer);
    KeptCopy().PutBack();
    const int coins = Player().GetNumCoins();
    StandIn::Tell("store", {"answer", "approval", "yes"});
    Step(300);
    // The approval is there, but the present player didn't place the order and gets nothing. The
    // coins arrive once the buyer's copy is put back.
    EXPECT_EQ(Player().GetNumCoins(), coins);
    buyer.PutBack();
    Step(120);
    EXPECT_EQ(Player().GetNumCoins(), coins + 1000);
}

// The buyer leaves while the store is being asked.
TEST_F(PurchaseTest, WhatIsUnderWayIsItsBuyers)
{
    using QuorvNakama::KeptCopy;
    WaitForStore();
    const Common::CopyOwner ann("ann");
    // The number is what the buyer gains after coming back: the approved pouch 1000, the paid
    // offer 3000, the refused jar nothing.
    const std::tuple<std::vector<std::string>, const char*, int> cases[] = {
        {{"answer", "payment", "defer"}, "coins_pouch", 1000},
        {{"answer", "payment", "ok"}, "offer_welcome", 3000},
        {{"refuse", "2"}, "coins_jar", 0},
    };
    for (const auto& [behaviour, product, coins] : cases)
    {
        SCOPED_TRACE(product);
        StandIn::Tell("store", behaviour);
        StandIn::Tell("store", {"delay", "2"});
        Buy(product);
        KeptCopy buyer = KeptCopy::OfPresentPlayer();
        buyer.SetOwner(ann);
        KeptCopy::Store(buyer);
        const int before = Player().GetNumCoins();
        KeptCopy().PutBack();
        // Announces the exchange of players. The shop then lets go of the purchase under way: it
        // is answered with "deferred", whatever the store will say later, and no longer counts as
        // in progress.
        Common::KnowsPlayer::TellAll();
        EXPECT_EQ(Heard, "deferred ");
        EXPECT_FALSE(Store().HasTransactionInProgress());
        StandIn::Tell("store", {"answer", "approval", "yes"});
        Step(300);
        EXPECT_EQ(Player().GetNumCoins(), 1000) << "as every game begins";
        EXPECT_EQ(Heard, "deferred ");

        KeptCopy::Find(ann)->PutBack();
        // Drops the copy now in use, so that the next case can find only the one it stores itself.
        KeptCopy::Forget(ann);
        Common::KnowsPlayer::TellAll();
        // Without the delay, 120 frames are enough for the order to be settled for its returned
        // buyer.
        StandIn::Tell("store", {"delay", "0"});
        Step(120);
        EXPECT_EQ(Player().GetNumCoins(), before + coins);
    }
    EXPECT_TRUE(Store().IsSoldOut("offer_welcome"));
    EXPECT_FALSE(Store().IsSoldOut("coins_pouch"));
}

TEST_F(PurchaseTest, SaysAgainThatAnOneTimeOfferWaits)
{
    WaitForStore();
    StandIn::Tell("store", {"answer", "payment", "defer"});
    Buy("offer_welcome");
    // Buy starts Heard afresh, so the single "deferred" is the answer to this second attempt, not
    // a leftover of the first.
    Buy("offer_welcome");
    EXPECT_EQ(Heard, "deferred ");
}

TEST_F(PurchaseTest, SellsOneTimeOffersOnce)
{
    WaitForStore();
    Buy("offer_welcome");
    EXPECT_TRUE(Player().GetOneTimePurchasesHashSet().contains("offer_welcome"));
    const int coins = Player().GetNumCoins();
    Buy("offer_welcome");
    // The second attempt is answered with a failure and leaves the coins as they were.
    EXPECT_EQ(Heard, "failed ");
    EXPECT_EQ(Player().GetNumCoins(), coins);
}

TEST_F(PurchaseTest, KnowsPrices)
{
    EXPECT_EQ(Store().GetNoPriceString(), "$-.--");
    // Until the store has answered there is no product to ask for a price; the placeholder above
    // needs none.
    EXPECT_FALSE(Store().GetProduct("coins_pouch"));
    WaitForStore();
    ASSERT_TRUE(Store().GetProduct("coins_pouch"));
    EXPECT_EQ(Store().GetProduct("coins_pouch")->Metadata.LocalizedPriceString, "$1.99");
}
