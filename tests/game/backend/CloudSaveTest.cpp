/*
 * Follows the player's record between devices and the server: which copy wins, when it is written,
 * and what becomes of it with odd data, a lost network or an ended session. A test starts a device
 * by number, connects, changes the player, saves and lets game time pass so that the answers can
 * come. Each device keeps its own copy between starts until ForgetAll. Records written straight
 * through the connection's client play the part of another device.
 */
#include "CloudTest.h"

#include "game/title/cloud/VelmoraTalesMetaData.h"
#include "game/title/cloud/ZQTNakamaDataManager.h"
#include "engine/core/Json.h"
#include "game/events/manager/EventManager.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <fstream>
#include <sstream>

namespace
{
using CloudSave = CloudTest;
// Reads the list into the new component's field as its configuration, as in {"_localEventFiles":
// ["SeasonPass"]}. Call it between Start and Connect, so the organizers exist when the server's
// records arrive.
void StartEvents(const std::vector<std::string>& files)
{
    Json::Read(R"({"_localEventFiles": )" + Json::Write(files) + "}",
               Object::Create("Events").Add<Common::EventManager>());
    Common::EventManager::Instance->Initialize(false);
}
// Where a device notes when its copy last changed; empty as long as it hasn't.
constexpr const char* UpdateTime = "LAST_stats_metadata_CLOUD_SAVE_UPDATE_TIME";
}

ON_EACH_SERVER(CloudSave);

TEST_P(CloudSave, TheCopyWithMoreLevelsWinsAndElseTheLaterOne)
{
    struct Case
    {
        const char* What;
        int ServerLevels, DeviceLevels;
        bool DeviceSavesOffline;
        // The number given to Change: 1 on the first device, 2 on the second.
        int Winner;
    };
    for (const Case& one : {Case{"the server has more levels, the device a later save", 12, 11, true, 1},
                            Case{"the device has more levels and never saved", 11, 12, false, 2},
                            Case{"equal levels, the device saved later", 12, 12, true, 2},
                            Case{"equal levels, the device changed without a save", 12, 12, false, 1}})
    {
        SCOPED_TRACE(one.What);
        // The cases share their devices and server, so each must begin without the copies of the
        // one before.
        ForgetAll();
        for (const int device : {0, 1}) // both begin alike
        {
            Start(device);
            Connect();
            Save();
            Pass(1);
        }
        Start(0);
        Connect();
        SetLevels(one.ServerLevels);
        Change(1);
        Save();
        Pass(1);

        Start(1);
        // Offline before connecting, or this device would take over the other's record instead of
        // building a rival copy.
        Device::SetOnline(false);
        Connect();
        SetLevels(one.DeviceLevels);
        Change(2);
        if (one.DeviceSavesOffline)
            Save();
        Pass(1);

        // The second device brings its rival copy first and settles the matter; the first must
        // then find the same winner.
        for (const int device : {1, 0})
        {
            Start(device);
            Connect();
            EXPECT_EQ(GetNumber(), one.Winner) << "device " << device;
            // Levels are never lost, whichever copy wins.
            EXPECT_EQ(GetLevels(), std::max(one.ServerLevels, one.DeviceLevels));
        }
    }
}

TEST_P(CloudSave, EveryDeviceKnowsTheLevelsOfAllModes)
{
    // One visit to a device: the modes named get new levels, and the others keep what the device
    // knows.
    const auto play = [this](int device, bool isOnline, const std::map<std::string, int>& levels)
    {
        Start(device);
        Device::SetOnline(isOnline);
        Connect();
        for (const auto& [mode, number] : levels)
            Player().SetLevelsCompleted(mode, number);
        Save();
        Pass(1);
    };
    const auto read = [](const char* mode) { return Player().GetLevelsCompleted(mode); };
    play(0, true, {{"Bingo", 5}});
    play(1, true, {});
    EXPECT_EQ(read("Bingo"), 5);
    play(1, false, {{"Bingo", 6}, {"Solitaire", 2}});
    // The offline device now has Bingo 6 and Solitaire 2, the server Bingo 7 and BlockBlast 3.
    // Taken mode by mode, the higher number wins: 7, 2 and 3.
    play(0, true, {{"Bingo", 7}, {"BlockBlast", 3}});
    play(1, true, {});
    // The version after the copies have met. Visits that change nothing must not write again, or
    // two devices would go on answering each other's saves.
    const std::string version = Preferences::GetText("STATS_COLLECTION_VERSION");
    for (const int device : {0, 1, 0})
    {
        play(device, true, {});
        EXPECT_EQ(read("Bingo"), 7);
        EXPECT_EQ(read("Solitaire"), 2);
        EXPECT_EQ(read("BlockBlast"), 3);
        EXPECT_EQ(Preferences::GetText("STATS_COLLECTION_VERSION"), version) << "they save back and forth";
    }
}

TEST_P(CloudSave, WhatThePlayerChangesIsSavedThoughNobodyAsks)
{
    Start(0);
    Connect();
    Player().AddCoins("test", 23);
    // No Save is called; within this time the change has to reach the server by itself.
    Pass(3);
    const int coins = Player().GetNumCoins();
    Start(1);
    Connect();
    EXPECT_EQ(Player().GetNumCoins(), coins);
}

TEST_P(CloudSave, AClockThatWasWrongOfflineMakesNoCopyLater)
{
    Start();
    Connect();
    Save();
    Pass(1);
    Device::SetOnline(false);
    Pass(1);
    const DateTime now = Clock::GetUtcNow();
    // The change is made while the clock runs half an hour ahead, so its noted time lies after the
    // other device's write below. It must not win by that.
    Clock::SetUtc(now + TimeSpan::FromMinutes(30));
    Change(1);
    Save();
    Pass(60);
    Clock::SetUtc(now + TimeSpan::FromMinutes(1));
    Device::SetOnline(true);
    // Meanwhile, elsewhere.
    VelmoraTalesMetaData other = Player().GetLocalData();
    // Marks the other device's copy, so the end shows which one was taken.
    other.NumCoins = 777;
    other.CopyName = "another device's";
    const std::vector<StorageWrite> writes{{"stats", "metadata", Json::Write(other)}};
    Await(Hub().GetConnection().Client->WriteStorage(*Hub().GetConnection().Session, writes, {}));
    Save();
    Pass(20);
    EXPECT_EQ(Player().GetNumCoins(), 777);
}

TEST_P(CloudSave, AConflictDuringPlayIsSettledOnce)
{
    for (const int device : {0, 1})
    {
        Start(device);
        Connect();
        Save();
        Pass(1);
    }
    // Meanwhile, elsewhere.
    const ServerSession session = *Hub().GetConnection().Session;
    const auto server = Hub().GetConnection().Client;
    VelmoraTalesMetaData other = Player().GetLocalData();
    // The current level is one above the levels completed, so 8 is read as 7 below.
    other.CurrentLevel = 8;
    other.NumCoins = 777;
    other.CopyName = "another device's";
    const std::string written = Json::Write(other);
    const std::vector<StorageWrite> writes{{"stats", "metadata", written}};
    const auto writing = server->WriteStorage(session, writes, {});
    Pass(1);
    ASSERT_FALSE(writing.HasFailed());

    // This device still builds on the record from before the other's write. Its save meets the
    // conflict, and the copy with more levels is taken.
    Change(3);
    Save();
    Pass(1);
    EXPECT_EQ(GetLevels(), 7);
    EXPECT_EQ(Player().GetNumCoins(), 777);
    // The device now builds on the record it has taken over, so this save must go through without
    // another conflict.
    Change(4);
    Save();
    Pass(1);
    EXPECT_EQ(GetNumber(), 4);
    Start(0);
    Connect();
    EXPECT_EQ(GetNumber(), 4);
}

TEST_P(CloudSave, WhoeverComesBackFindsWhatHeHasWonElsewhere)
{
    Start();
    Connect();
    Save();
    Pass(1);
    VelmoraTalesMetaData other = Player().GetLocalData();
    other.CurrentLevel = 8;
    other.CopyName = "another device's";
    const std::vector<StorageWrite> writes{{"stats", "metadata", Json::Write(other)}};
    Await(Hub().GetConnection().Client->WriteStorage(*Hub().GetConnection().Session, writes, {}));

    // While the game is paused, time alone brings nothing from the server; only coming back makes
    // it look.
    World::SetPaused(true);
    Pass(10);
    EXPECT_EQ(GetLevels(), 0);
    World::SetPaused(false);
    Pass(10);
    EXPECT_EQ(GetLevels(), 7);
}

// Before, records didn't tell of the other games.
TEST_P(CloudSave, AnUpdateMakesNoCopyLater)
{
    const std::string timeKey = "LAST_stats_metadata_CLOUD_SAVE_UPDATE_TIME";
    Start();
    Connect();
    Change(5);
    Save();
    Pass(1);
    const std::string changed = Preferences::GetText(timeKey);
    ASSERT_NE(changed, "");
    // Gives the device's record something that wasn't in it when the time was noted, as an update
    // does.
    Player().SetLevelsCompleted("Bingo", 3);
    Device::SetOnline(false);
    Start();
    Connect();
    Save();
    Pass(1);
    // The time stays because the player has changed nothing. If it moved, the old copy would pass
    // for a later one.
    EXPECT_EQ(Preferences::GetText(timeKey), changed);
    // A real change still has to move the time, so the note isn't simply frozen.
    Change(6);
    Save();
    Pass(1);
    EXPECT_NE(Preferences::GetText(timeKey), changed);
    Device::SetOnline(true);
}

namespace
{
// As the game of 2026 wrote it, without what changes by itself.
constexpr const char* RecordOf2026 =
    R"({"CurrentLevel":5,"NumStars":0,"NumCoins":0,"NumsLives":0,"LivesRegenStartTime":"","OneTimePurchases":"",)"
    R"("ReferAFriendTime":"","InventoryData":{"NumBoost1":3,"NumBoost2":0,"NumBoost3":0,"NumPowerup1":0,)"
    R"("NumPowerup2":0,"NumPowerup3":0,"NumPowerup4":0,"UnlockedBoost1":0,"UnlockedBoost2":0,"UnlockedBoost3":0,)"
    R"("UnlockedPowerup1":0,"UnlockedPowerup2":0,"UnlockedPowerup3":0,"UnlockedPowerup4":0,)"
    R"("InfiniteBoostEndTime1":"","InfiniteBoostEndTime2":"","InfiniteBoostEndTime3":"",)"
    R"("InfinitePowerupEndTime1":"","InfinitePowerupEndTime2":"","InfinitePowerupEndTime3":"",)"
    R"("InfinitePowerupEndTime4":""},"BonusWinStreak":0,"TotalWinStreak":0,"X2MultiplierEndTime":"",)"
    R"("JamSessionData":{"RandomLevel":4,"Match3StartedRandomMode":0,"PreviousLevelsCompleted":0,)"
    R"("LevelsCompleted":0,"TotalLevelsWon":0},"CurrentAreaIndex":0,"AreaDatas":[{"AreaIndex":0,)"
    R"("AreaRewardGiven":true}],"CompletedTutorials":"","LinkedAuthTypes":{"LinkedAuthTypesList":[]},)"
    R"("InfiniteLivesEndTime":"","PaidOrders":[{"TransactionId":"0acf","ProductId":"coins_pouch"}],)"
    R"("EventPurchases":{"EventIAPResults":[{"IapID":"SeasonPass","Success":true,"ProductID":"seasonpass"}]},)"
    R"("OtherModes":[{"GameMode":"Bingo","LevelsCompleted":6}],"CopyName":"","CopyNumber":0,"CopyOwner":""})";

// Makes the inherited method callable from the tests.
struct Sums : ZQTNakamaDataManager
{
    using ZQTNakamaDataManager::GetOwnChanges;
};
}

// Else every copy looks changed by the update, and an old one may take the place of a later one.
TEST_P(CloudSave, AnEarlierVersionsSumOfTheRecordStillHolds)
{
    Start();
    VelmoraTalesMetaData record;
    Json::Read(RecordOf2026, record);
    // Stored and read back, so that fields the old record lacks are present with their defaults.
    Player().StoreRecord(record);
    VelmoraTalesMetaData present = Player().GetLocalData();
    present.AreaDatas = record.AreaDatas; // the map may have more of them
    // Compared letter for letter: names, order and form of the values count, and fields added
    // since must be left out.
    EXPECT_EQ(Sums().GetOwnChanges(Json::Write(present)), RecordOf2026)
        << "A new field belongs into LATER_PLAYER_FIELDS";
}

// Earlier versions didn't note what an event had sold. Their copy must not look changed by the update.
TEST_P(CloudSave, APurchaseThatWaitsForItsEventCountsAsItDid)
{
    // Two purchases for one event. Both must stay in the text, unchanged and in this order.
    const std::string purchases = R"([{"IapID":"Fair","Success":true,"ProductID":"one"},)"
                                  R"({"IapID":"Fair","Success":true,"ProductID":"two"}])";
    const std::string record = R"({"CurrentLevel":5,"EventPurchases":{"EventIAPResults":)" + purchases + "}}";
    EXPECT_NE(Sums().GetOwnChanges(record).find(purchases), std::string::npos);
}

// It is noted in the record, until the player has been told.
TEST_P(CloudSave, ARefusedOrderIsNoProgress)
{
    for (const int device : {0, 1})
    {
        Start(device);
        Connect();
        // The first device is left with 5, the second goes on to 6, which the server then holds.
        Change(5 + device);
        Save();
        Pass(1);
    }
    Start();
    Device::SetOnline(false);
    Connect();
    // The first device notes the refusal offline. If that counted as a change, its 5 would look
    // later than the 6 on the server and win.
    Preferences::SetText("EVENT_IAP_RESULTS", R"({"EventIAPResults":[{"IapID":"SeasonPass","Success":false}]})");
    Save();
    Pass(1);
    Device::SetOnline(true);
    Start();
    Connect();
    EXPECT_EQ(GetNumber(), 6);
}

TEST_P(CloudSave, AServersRecordThatIsNoneIsReplaced)
{
    Start();
    Connect();
    Change(5);
    const auto server = Hub().GetConnection().Client;
    // In turn a record without fields, one with a level of the wrong type, one without a level,
    // and no JSON at all.
    for (const char* damaged : {"{}", "{\"CurrentLevel\":\"many\",\"NumCoins\":9}", "{\"NumCoins\":8}", "no record"})
    {
        server->WriteStorage(*Hub().GetConnection().Session, {{"stats", "metadata", damaged}}, {});
        Pass(1);
        Start();
        Connect();
        // The first device puts its own copy in place of the damaged record, and the second proves
        // that it has reached the server.
        EXPECT_EQ(GetNumber(), 5) << damaged;
        Start(1); // which has nothing
        Connect();
        EXPECT_EQ(GetNumber(), 5) << damaged;
        Start(0);
        Connect();
    }
    // The original of each is kept, not only of the last.
    EXPECT_NE(Preferences::GetText("metadata_ORIGINAL").find("many"), std::string::npos);
    EXPECT_NE(Preferences::GetText("metadata_ORIGINAL2").find("8"), std::string::npos);
}

// On a device that has lost its own copy. Whatever can be read is then there and on the server, and the original is kept.
TEST_P(CloudSave, AnOddValueOnTheServerCostsOnlyItself)
{
    struct Case
    {
        const char* Player; // beside the level
        const char* Season; // beside the pass
        int Coins;
        int Steps; // of the season
    };
    const char* const coins = R"("NumCoins": 5000)";
    // With step 1 as the last completed, the current one is 2, which the cases expect.
    const char* const steps = R"("LastCompletedStepIndex": 1, "EventGoalProgress": [{"StepGoal": 2}, {"StepGoal": 3}])";
    // A number written as text is still read: "5000" gives 5000. "many", null and 1e12, too large
    // for a 32-bit int, fall back to the 1000 coins of a new player. An unreadable goal list takes
    // the season back to step 0 but leaves the pass itself.
    for (const Case& one :
         {Case{R"("NumCoins": "5000")", steps, 5000, 2},
          {R"("NumCoins": "many")", steps, 1000, 2},
          {R"("NumCoins": null)", steps, 1000, 2},
          {R"("NumCoins": 1e12)", steps, 1000, 2},
          {R"("NumCoins": 5000, "NumStars": {}, "InventoryData": 3, "AreaDatas": [1])", steps, 5000, 2},
          {R"("NumCoins": 5000, "PaidOrders": "none", "CopyName": 7)", steps, 5000, 2},
          {coins, R"("EventGoalProgress": "none")", 5000, 0},
          {coins, R"("Started": null, "LastCompletedStepIndex": "1",
                                       "EventGoalProgress": [{"StepGoal": "2"}, {"StepGoal": 3}])",
           5000, 2},
          {coins, R"("LoopRewardsToClaim": 1e10, "OtherRuns": [7], "StartTimeUTC": 5)", 5000, 0}})
    {
        SCOPED_TRACE(std::string(one.Player) + one.Season);
        ForgetAll();
        // Level 26 means 25 levels completed.
        const std::string player = std::string(R"({"CurrentLevel": 26, )") + one.Player + "}";
        const std::string season = std::string(R"({"Started": true, "IsVipActive": true,
            "StartTimeUTC": "2030-05-01 07:00:00Z", "EndTimeUTC": "2030-06-01 06:59:59Z", )") +
                                   one.Season + "}";
        Start(0);
        Connect();
        // Written from device 0, while devices 1 and 2 read it with no copy of their own to help
        // out.
        Await(Hub().GetConnection().Client->WriteStorage(
            *Hub().GetConnection().Session, {{"stats", "metadata", player}, {"events", "SeasonPass", season}}, {}));

        for (const int device : {1, 2}) // the second one finds what the first has written
        {
            Start(device);
            StartEvents({"SeasonPass"});
            Connect();
            EXPECT_EQ(GetLevels(), 25);
            EXPECT_EQ(Player().GetNumCoins(), one.Coins);
            const auto& organizer = dynamic_cast<Common::SeasonPassEventOrganizer&>(
                *Common::EventManager::Instance->GetEventOrganizerFromAll("SeasonPass"));
            EXPECT_TRUE(organizer.IsVipActive());
            EXPECT_EQ(organizer.GetCurrentStepIndex(), one.Steps);
            // Compares the pointers, not the texts. It works because rows with a sound player
            // record pass this very variable; a row that spelled out the same text would count as
            // odd.
            const bool isPlayerOdd = one.Player != coins;
            const auto getOriginal = [](const std::string& key)
            { return Json::ReadMembers(Preferences::GetText(key + "_ORIGINAL")); };
            // The first device meets the odd record, keeps its original and writes a readable one.
            // The second therefore has nothing to keep, and an empty text gives no members.
            EXPECT_EQ(getOriginal("metadata"), Json::ReadMembers(device == 1 && isPlayerOdd ? player : ""));
            EXPECT_EQ(getOriginal("SeasonPass"), Json::ReadMembers(device == 1 && !isPlayerOdd ? season : ""));
        }
    }
}

TEST_P(CloudSave, SavesWaitForEachOtherAndTheNewestStateIsWritten)
{
    if (GetParam() == std::string("real"))
        GTEST_SKIP() << "its answers take no game time";
    Start();
    Connect();
    // Slow answers keep a save on its way long enough for others to arrive behind it.
    Tell({"delay", "0.5"});
    for (int number = 1; number <= 8; ++number)
    {
        Change(number);
        Save();
    }
    // After 0.3 the first write is still waiting for its answer, due at 0.5.
    Pass(0.3);
    EXPECT_TRUE(Hub().CloudIOService->IsSaving());
    Change(9);
    Save();
    // Now at 0.9: the first write is done, and a single second one, begun at about 0.5, carries
    // the 9.
    Pass(0.6);
    EXPECT_TRUE(Hub().CloudIOService->IsSaving());
    Change(10); // on its way is what was there when it left
    Pass(0.6);
    // Now at 1.5. Nine writes one after another would take 4.5, so the waiting saves must have
    // become one.
    EXPECT_FALSE(Hub().CloudIOService->IsSaving());
    Start(1);
    Connect();
    EXPECT_EQ(GetNumber(), 9);
}

TEST_P(CloudSave, OfflineTheDeviceNotesWhenItChanged)
{
    Start();
    Device::SetOnline(false);
    Connect();
    EXPECT_TRUE(Hub().Initialized);
    EXPECT_FALSE(Hub().IsOnline());
    EXPECT_TRUE(Hub().CloudIOService->IsLoaded());
    Save();
    Pass(0.2);
    EXPECT_EQ(Preferences::GetText(UpdateTime), ""); // it didn't
    Change(5);
    Save();
    Pass(0.2);
    EXPECT_EQ(Preferences::GetText(UpdateTime), Clock::GetUtcNow().ToText());

    // The server is found again, and the next save signs in.
    Device::SetOnline(true);
    // Nothing calls Connect here; the game has to look for the server by itself within this time.
    Pass(11);
    EXPECT_TRUE(Hub().IsOnline());
    Change(6);
    Save();
    Pass(1);
    Start(1);
    Connect();
    EXPECT_EQ(GetNumber(), 6);
}

TEST_P(CloudSave, TheStartEndsHoweverSilentTheServerIs)
{
    // One request at a time stays silent, so each step of the start is shown to have its own way
    // out.
    for (const char* request :
         {"healthcheck", "SignInWithDevice", "RefreshSession", "OpenSocket", "ReadAccount", "ReadStorage"})
    {
        Start();
        Tell({"answer", request, "silent"});
        Step();
        const Task<> start = Hub().Initialize();
        // The limit for the player's wait: after it the start must be over, with or without the
        // server.
        Pass(11);
        EXPECT_TRUE(start.IsDone()) << request;
        EXPECT_TRUE(Hub().Initialized) << request;
        Tell({"answer", request, "ok"});
        // Time for the game to try again by itself, since the start isn't repeated.
        Pass(30);
        EXPECT_TRUE(Hub().IsConnectedToAccount()) << request << " works again";
    }
}

TEST_P(CloudSave, AnAnswerComesAtOnceWhileTheGameLooksForTheServer)
{
    Start();
    Device::SetOnline(false);
    Connect();
    struct Page : Referable
    {
        std::string Heard;
        // Each callback adds its letter, so the text shows which ones ran and in what order: f for
        // failed, o for online, p for still looking.
        std::function<void()> Hear(char what)
        {
            return [this, what] { Heard += what; };
        }
    };
    Page button, page, closed;
    Hub().RunConnectionCheckAsync(false, &button, button.Hear('f'), button.Hear('o'), {}, true);
    // Asked with true, these two are told that the search goes on and are answered once it ends,
    // while the button gets its refusal at once.
    for (Page* one : {&page, &closed})
        Hub().RunConnectionCheckAsync(true, one, one->Hear('f'), one->Hear('o'), one->Hear('p'), true);
    // Leaves before the search has ended and so must never hear its outcome, though it may have
    // heard that the search was on.
    Hub().StopConnectionCheck(&closed, {}, true);
    Pass(0.3);
    EXPECT_EQ(button.Heard, "f");
    EXPECT_EQ(page.Heard, "p");
    Device::SetOnline(true);
    // The button has had its one answer and must ask again; the page is still waiting from before.
    Hub().RunConnectionCheckAsync(false, &button, button.Hear('f'), button.Hear('o'), {}, true);
    Pass(1);
    EXPECT_EQ(button.Heard, "fo");
    EXPECT_EQ(page.Heard, "po");
    EXPECT_EQ(closed.Heard.find('o'), std::string::npos);
    EXPECT_TRUE(Hub().IsConnectedToAccount());
}

TEST_P(CloudSave, ASessionThatEndsIsRenewedBeforeASave)
{
    Start();
    // Told before connecting, because the length is fixed when a session is made.
    Tell({"answer", "RefreshSeconds", "90"});
    Connect();
    const std::string token = Hub().GetConnection().Session->RefreshToken;
    // The session has about 50 seconds left, so the renewal must come ahead of its end and not
    // after a failure.
    Pass(40);
    Change(2);
    Save();
    Pass(1);
    EXPECT_NE(Hub().GetConnection().Session->RefreshToken, token);
    Start(1);
    Connect();
    EXPECT_EQ(GetNumber(), 2);
}

// The game was left open for as long: a token runs out first, then all of the session.
TEST_P(CloudSave, NoRequestFailsBecauseTheSessionHasEnded)
{
    Start();
    Tell({"answer", "TokenSeconds", "20"});
    Tell({"answer", "RefreshSeconds", "90"});
    Connect();
    // 25 seconds outlast the token of 20 but not the session of 90; another 100 outlast both.
    for (const double away : {25, 100})
    {
        Pass(away);
        const auto first = Hub().LeaderboardService->GetLeaderboardAsync("global_leaderboard", 5, false, {});
        // Two requests at the same moment meet the same ended session. The renewal for one must
        // serve the other or at least not spoil it.
        const auto second = Hub().LeaderboardService->GetLeaderboardAsync("global_leaderboard", 5, false, {});
        Pass(1);
        EXPECT_TRUE(first.IsDone() && first.GetResult()) << away;
        EXPECT_TRUE(second.IsDone() && second.GetResult()) << away;
    }
}

TEST_P(CloudSave, TokensLieInTheProtectedStoreOnly)
{
    Start();
    Connect();
    Save();
    Pass(1);
    // A copy, because the hub is gone after World::Clear.
    const ServerSession session = *Hub().GetConnection().Session;
    const std::filesystem::path folder = Preferences::GetFolder();
    World::Clear();
    int found = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    {
        std::ostringstream text;
        if (file.is_regular_file())
            text << std::ifstream(file.path(), std::ios::binary).rdbuf();
        for (const std::string& secret : {session.Token, session.RefreshToken, std::string("the-player-of-this-test")})
            if (text.str().find(secret) != std::string::npos)
            {
                ++found;
                const auto others = std::filesystem::perms::group_all | std::filesystem::perms::others_all;
                // Whichever file holds one of them must give no rights to the group or to others.
                EXPECT_EQ(file.status().permissions() & others, std::filesystem::perms::none) << file.path();
            }
    }
    // At least one find for each of the three; without finds the check above would pass having
    // looked at nothing.
    EXPECT_GE(found, 3);
    EXPECT_EQ(CountLogged(session.Token) + CountLogged(session.RefreshToken), 0);
}

TEST_P(CloudSave, TheRecordComesBackAsItWent)
{
    Start();
    // Set directly in the preferences, since the record is gathered from them as well.
    Preferences::SetInteger("UNLOCKED_POWERUP3", 1);
    Preferences::SetText("INFINITE_BOOST_END_TIME2", "05/17/2030 13:00:00");
    Player().SetAreaRewardGiven(1, true);
    SetLevels(5);
    const std::string record = Json::Write(Player().GetLocalData());
    EXPECT_NE(record.find("{\"CurrentLevel\":6,\"NumStars\":0,\"NumCoins\":1000,\"NumsLives\":5,"
                          "\"LivesRegenStartTime\":\"0\""),
              std::string::npos)
        << record;
    Start(1);
    Player().UpdateLocalData(*VelmoraTalesMetaData::FromJson(record));
    // The second device gives the same text, letter by letter, so nothing is lost or changed on
    // the way through its store.
    EXPECT_EQ(Json::Write(Player().GetLocalData()), record);

    VelmoraTalesMetaData other = Player().GetLocalData();
    // The win streak is left out of the comparison, but a reward given in an area counts as a
    // difference.
    other.TotalWinStreak = 9;
    EXPECT_TRUE(other == Player().GetLocalData());
    other.AreaDatas[0].AreaRewardGiven = true;
    EXPECT_FALSE(other == Player().GetLocalData());
}

TEST_P(CloudSave, TheLeaderboardShowsTheWorldAndTheFriends)
{
    Start();
    SetLevels(30);
    Connect();
    Common::ILeaderboardService& boards = *Hub().LeaderboardService;
    // The answer takes game time, so the task can't be finished when it is handed back.
    EXPECT_EQ(boards.GetLeaderboardAsync("global_leaderboard", 100, false, {}).IsDone(), false);
    Player().PostScore();
    // The score has to reach the server before the lists are asked for.
    Pass(0.5);
    const auto world = boards.GetLeaderboardAsync("global_leaderboard", 100, false, {});
    const auto friends = boards.GetLeaderboardAsync("global_leaderboard", 100, true, {});
    const auto own = boards.GetUserLeaderboardInfoAsync("global_leaderboard", {});
    Pass(1);
    ASSERT_TRUE(world.GetResult() && friends.GetResult() && own.GetResult());
    EXPECT_EQ(world.GetResult()->size(), 100);
    // The score is the current level, one above the 30 completed.
    EXPECT_EQ(own.GetResult()->Score, "31");
    EXPECT_EQ(friends.GetResult()->size(), 6);
    EXPECT_EQ(friends.GetResult()->front().Rank, "1");
    // The score is a text, so it is compared as a number; as text "9" would come after "31".
    EXPECT_GT(friends.GetResult()->front().GetScoreAsNumber(), friends.GetResult()->back().GetScoreAsNumber());

    const auto renamed = Hub().ChangeUsername("Ann");
    Pass(1);
    EXPECT_EQ(renamed.GetResult(), Common::CloudServiceHandler::StatusCode::SUCCESS);
    EXPECT_EQ(Hub().GetUsername(), "Ann");
    const auto after = boards.GetUserLeaderboardInfoAsync("global_leaderboard", {});
    Pass(1);
    EXPECT_EQ(after.GetResult()->Username, "Ann");

    Device::SetOnline(false);
    const auto offline = boards.GetLeaderboardAsync("global_leaderboard", 100, false, {});
    Pass(1);
    // Offline the request ends with an empty result, which callers have to expect.
    EXPECT_FALSE(offline.GetResult());
}
