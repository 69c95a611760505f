/*
 * Follows events through their life in the running game: waiting, filling steps from won levels,
 * paying, ending, repeating, and being changed or withdrawn by the server. The usual order is to
 * write event files or the server's answer, then Start, then Visit; Play hands in a level, and its
 * effect is looked at after the next Visit. Coins are read after a first visit and compared later,
 * which shows a missing payment as well as a double one. Where a test starts again, what was paid
 * before must be known from storage.
 */
#include "EventsTest.h"

#include "engine/device/Preferences.h"
#include "game/events/manager/RemovedEvents.h"

using namespace Common;

// The first step asks for 10 gems and pays 100 coins, the second gives boosts. Four gems pay
// nothing; twelve fill the first step and leave 2 in the second, and the sum up to the step with
// index 1 is 12.
TEST_F(EventsTest, ALevelFillsStepsAndEachIsPaidOnce)
{
    Files.Write("Gems");
    Start();
    Visit();
    ASSERT_EQ(Find("Gems")->CurrentState(), State::Running);
    const int coins = Player().GetNumCoins();

    Play(4);
    Visit();
    EXPECT_EQ(Player().GetNumCoins(), coins);
    Play(8);
    Visit();
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
    EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(1), 12);
    Play(500, false);
    Visit();
    EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(1), 12) << "only won levels count";
    Play(10, true, "Medium");
    Visit();
    EXPECT_EQ(Player().GetBoostCount(2), 2);
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
    EXPECT_EQ(Find("Gems")->CurrentState(), State::Completed);
    EXPECT_TRUE(IsMenuOpen());

    Start();
    Visit();
    EXPECT_EQ(Find("Gems")->CurrentState(), State::Completed);
    EXPECT_EQ(Player().GetBoostCount(2), 2);
}

TEST_F(EventsTest, TheGainFollowsDifficultyAndDoubling)
{
    Files.Write("Gems", R"("_eventRewardBaseModifierEntries": [{"ModifierKey": "Medium", "ModifierValue": 2}])");
    Files.Write("Plain", R"("_useGlobalEventMultipliers": false)");
    Start();
    Visit();
    struct Case
    {
        const char* Difficulty;
        bool IsDouble;
        int Gems;
        int Plain;
    };
    // Three gems are the base. Gems has a factor for Medium only, so DIFFICULT stays at 3, while
    // Plain goes by the usual factors 2 and 3. Upper and lower case don't matter. Doubling makes 3
    // * 2 * 2 = 12 for Gems but leaves Plain at 6, since that one takes no global multipliers.
    for (const Case& one : std::vector<Case>{
             {"", false, 3, 3}, {"medium", false, 6, 6}, {"DIFFICULT", false, 3, 9}, {"MEDIUM", true, 12, 6}})
    {
        const EventLastGameProgressData level{"", {{{"RedGems", ""}, 0, 3, one.Difficulty, one.IsDouble}}};
        EXPECT_EQ(Find("Gems")->CalcLastGameProgressForGoal(level), one.Gems) << one.Difficulty;
        EXPECT_EQ(Find("Plain")->CalcLastGameProgressForGoal(level), one.Plain) << one.Difficulty;
    }
    // Nothing is collected yet and the first step needs 10, so 9 is just short.
    EXPECT_TRUE(Find("Gems")->WillProgressCompleteStep(10));
    EXPECT_FALSE(Find("Gems")->WillProgressCompleteStep(9));
}

TEST_F(EventsTest, AnEventWaitsForItsLevelAndItsTime)
{
    Files.Write("Gems", R"("_requiredLevel": 11)");
    // The day comes first: this is the third of January.
    Files.Write("Later", R"("_startTimeUTC": "03/01/2030 12:00 AM")");
    Start();
    Visit();
    EXPECT_EQ(Find("Gems")->CurrentState(), State::Pending);
    EXPECT_EQ(Find("Later")->CurrentState(), State::Pending);
    Player().SetLevelsCompleted("Match3", 11);
    Leave();
    Visit();
    EXPECT_EQ(Find("Gems")->CurrentState(), State::Running);
    Wait(1);
    Step(30);
    EXPECT_EQ(Find("Later")->CurrentState(), State::Running) << "while the menu is open";
    EXPECT_EQ(Events().GetRunCount("Later"), 1);
}

TEST_F(EventsTest, AnEndedRunPaysAndTheNextBeginsFresh)
{
    // -1 repeats without end, and with no cooldown a run begins as soon as the last one is over.
    // Whenever the player returns, some run is going on.
    Files.Write("Gems", R"("_repeatAmount": -1, "_repeatCooldown": "0.00:00:00")");
    Start();
    Visit();
    const int coins = Player().GetNumCoins();
    // The run ends during a level, and the player comes back weeks later.
    Play(12);
    Wait(30);
    Visit();
    // The 12 gems belong to the run that has ended. Its first step is paid on the return, and none
    // of them goes into the new run, which stands at 0.
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
    ASSERT_EQ(Find("Gems")->CurrentState(), State::Running);
    EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(1), 0);
    EXPECT_TRUE(Find("Gems")->IsRunning());
    EXPECT_TRUE(IsMenuOpen());

    // A level of the new run doesn't count for the old one.
    Wait(7);
    // Twelve gems would fill a first step and pay another 100 if they were put to the run that was
    // last visited.
    Play(12);
    Visit();
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
}

TEST_F(EventsTest, RemoteChangesKeepTheProgress)
{
    Files.Write("Gems");
    Files.Write("Others");
    Start();
    Visit();
    Play(15);
    Visit();
    const int coins = Player().GetNumCoins();
    // Changes the events while the game runs: Step gives the answer time to arrive, and the menu
    // is left and visited again before anything is checked.
    const auto change = [&](const std::string& json)
    {
        StandIn::Tell("config", {"answer", "MyEvent", json});
        RemoteConfig::Fetch();
        Step(30);
        Leave();
        Visit();
    };
    const std::string reward = R"("_stepRewards": [{"EventReward": "Coins", "RewardQuantity": 7}])";
    const std::string threeSteps = R"({"_eventID": "Gems", "_eventSteps": [{"_stepGoal": 12, )" + reward +
                                   R"(}, {"_stepGoal": 2, )" + reward + R"(}, {"_stepGoal": 50, )" + reward + "}]}";
    for (int time = 0; time < 2; ++time) // two of them are missing meanwhile
    {
        // The 15 gems are poured anew into goals of 12, 2 and 50, which gives 12, 2 and 1. The
        // second step is now full and pays 7, while the first keeps its mark as paid. When only
        // one step is left, the gems and marks of the others must be remembered, or the second
        // round would show less than 15 or pay 7 again.
        change(threeSteps);
        EXPECT_EQ(Find("Gems")->CurrentState(), State::Running);
        EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(2), 15);
        EXPECT_EQ(Player().GetNumCoins(), coins + 7) << "for the second step; the first one was paid before";
        change(R"({"_eventID": "Gems", "_eventSteps": [{"_stepGoal": 12, )" + reward + "}]}");
        EXPECT_EQ(Player().GetNumCoins(), coins + 7);
    }
    change(R"({"_eventID": "Gems", "_isDormant": true})");
    EXPECT_FALSE(Events().GetEventOrganizer("Gems"));
    EXPECT_EQ(Find("Others")->CurrentState(), State::Running);
}

// It costs the player at most the levels of its day.
TEST_F(EventsTest, AMistakeFromAfarCostsNoProgress)
{
    StartCloud();
    Files.Write("Woken", R"("_isDormant": true)");
    for (const std::string name : {"Woken", "FromAfar"})
    {
        // The icon is put in as it is, so a quote inside it breaks the JSON, which one of the days
        // relies on.
        const auto getEntry = [](const std::string& eventID, const std::string& icon)
        {
            return R"({"_eventID": ")" + eventID + R"(", "_eventDataType": "CollectionEventDataScriptableObject",
                "_isDormant": false, "_eventDialogKey": "RubyRush", "_eventGoal": "RedGems", "_eventSteps": )" +
                   EventFiles::TwoSteps + R"(, "_startTimeUTC": "01/01/2030 12:00 AM",
                "_endTimeUTC": "08/01/2030 12:00 AM", "_eventIconKey": ")" +
                   icon + "\"}";
        };
        struct Day
        {
            std::string What;
            std::string Entry;
            // False where the answer is well formed but lacks this event, so the level of that day
            // is lost. A faulty answer leaves the event on as it was before.
            bool IsEventOn = true;
        };
        const Day days[] = {
            {"all is well", getEntry(name, "RubyRush")},
            {"there is no such icon", getEntry(name, "RubyRash")},
            {"it is no JSON", getEntry(name, "RubyRush\"")},
            {"the player's coins stand under this name", getEntry("NUM_COINS", "RubyRush")},
            {"it seems to be another event", getEntry(name + "s", "RubyRush"), false},
            {"it is gone", "{}", false},
            {"all is well again", getEntry(name, "RubyRush")},
        };
        int levels = 0;
        for (const Day& day : days)
        {
            StandIn::Tell("config", {"answer", "MyEvent", day.Entry});
            Start();
            Visit();
            Play(1);
            Visit();
            levels += day.IsEventOn;
            ASSERT_TRUE(Find(name)) << name << ": " << day.What;
            // One gem is played a day: the sum goes 1, 2, 3, 4, stays at 4 for the two days
            // without the event, and ends at 5.
            EXPECT_EQ(Find(name)->CollectionEventInstance().GetCumulativeStepProgress(1), levels)
                << name << ": " << day.What;
        }
    }
}

// Its month counts, whatever its other dates say.
TEST_F(EventsTest, ASeasonThatIsGoneWaitsForItsMonthToEndAndLeaves)
{
    StartCloud();
    Files.Write("Gems");
    const std::string season = R"({"_eventID": "Winter", "_eventDataType": "SeasonPassEventScriptableObject",
        "_iapID": "SeasonPass", "_eventIconKey": "SeasonPass", "_eventDialogKey": "SeasonPass",
        "_premiumPassUnlockDialogKey": "SeasonPassUnlock", "_rewardClaimDialogKey": "SeasonPassReward",
        "_eventGoal": "RedGems", "_eventSteps": )" +
                               EventFiles::TwoSteps + R"(, "_startingDate": "01/2030", "_startingTimeUTC": "7:00 AM",
        "_startTimeUTC": ""})";
    const auto start = [&](const std::string& entry)
    {
        StandIn::Tell("config", {"answer", "MyEvent", entry});
        Start();
        Visit();
    };
    start(season);
    Play(5);
    Visit();
    const std::string progress = Preferences::GetText("Winter");
    start("{}");
    EXPECT_TRUE(Find("Gems"));
    start(season);
    // The season was away for one start, and its record must still be the same to the letter.
    EXPECT_EQ(Preferences::GetText("Winter"), progress);
    // 31 days lead past the end of January, so the season can now be closed.
    Wait(31);
    for (int time = 0; time < 3; ++time) // it pays, leaves the server, and is forgotten
        start("{}");
    EXPECT_EQ(Preferences::GetText(RemovedEvents::REMOTE_EVENTS), "{}");
}

TEST_F(EventsTest, AnEventThatIsGonePaysAlsoByWhatAnEarlierVersionRemembers)
{
    const std::string entry = R"({"_eventID": "FromAfar", "_eventDataType": "CollectionEventDataScriptableObject",
        "_eventIconKey": "RubyRush", "_eventDialogKey": "RubyRush", "_eventGoal": "RedGems",
        "_automaticallyGiveRewards": false, "_eventSteps": )" +
                              EventFiles::TwoSteps + "}";
    StandIn::Tell("config", {"answer", "MyEvent", entry});
    Start();
    Visit();
    Play(12);
    Visit();
    const int coins = Player().GetNumCoins();
    StandIn::Tell("config", {"answer", "MyEvent", "{}"});
    // This older form is a list with the text of each entry, while the present one is an object.
    // It has to be in place before Start. The 12 gems filled the first step, but its 100 coins
    // weren't given automatically and are still owed; the second pass shows that they are paid
    // once.
    Preferences::SetText(RemovedEvents::REMOTE_EVENTS, Json::Write(std::vector<std::string>{entry}));
    for (int time = 0; time < 2; ++time)
    {
        Start();
        Visit();
        EXPECT_EQ(Player().GetNumCoins(), coins + 100);
    }
}

// Whether the change comes while the game runs or between two starts.
TEST_F(EventsTest, GiftsThatWaitForTheHandArePaidBeforeTheirStepsChange)
{
    const std::string reward = R"("_stepRewards": [{"EventReward": "Coins", "RewardQuantity": 7}])";
    const std::string fewer = R"([{"_stepGoal": 10, )" + reward + "}]";
    const std::string higher = R"([{"_stepGoal": 500, )" + reward + R"(}, {"_stepGoal": 500, )" + reward + "}]";
    const std::string poorer = R"([{"_stepGoal": 10, )" + reward + R"(}, {"_stepGoal": 20, )" + reward + "}]";
    const std::pair<std::string, std::string> changes[] = {{"Fewer", fewer},          {"Higher", higher},
                                                           {"Poorer", poorer},        {"FewerAtStart", fewer},
                                                           {"HigherAtStart", higher}, {"PoorerAtStart", poorer}};
    for (const auto& [name, steps] : changes)
    {
        // Rewards wait to be claimed, so after 30 gems the 100 coins of the first step are still
        // owed when the steps change. The player gets what the old steps promised, and the new 7
        // coins aren't added for a step that was already paid.
        Files.Write(name, R"("_automaticallyGiveRewards": false)");
        Start();
        Visit();
        Play(30);
        Visit();
        const int coins = Player().GetNumCoins();
        StandIn::Tell("config",
                      {"answer", "MyEvent", R"({"_eventID": ")" + name + R"(", "_eventSteps": )" + steps + "}"});
        if (name.ends_with("AtStart"))
            Start();
        else
        {
            RemoteConfig::Fetch();
            Step(30);
        }
        for (int visit = 0; visit < 2; ++visit)
        {
            Visit();
            EXPECT_EQ(Player().GetNumCoins(), coins + 100) << name;
        }
        Start();
        Visit();
        EXPECT_EQ(Player().GetNumCoins(), coins + 100) << name;
        // Otherwise the events of earlier rounds would be loaded again beside the next one.
        Files.Names.clear();
    }
}

// Whoever pays for something gets what he saw, and keeps what he has.
TEST_F(EventsTest, AnOfferFromAfarIsLeftOutUnlessItBringsWhatItShows)
{
    Files.WriteText("LanternFair", Assets::ReadText("settings/events/LanternFair.json").value_or(""));
    const std::string times = R"(, "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "08/01/2030 12:00 AM")";
    const std::string sale = R"("_eventDataType": "IAPSaleEventDataScriptableObject", "_eventIconKey": "LanternFair",
        "_eventDialogKey": "LanternFair", "_eventSteps": [{ "ProductID": "event_lantern_fair",
        "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 9 }] }])" +
                             times;
    const std::string season = R"("_eventDataType": "SeasonPassEventScriptableObject", "_eventGoal": "CompleteLevels",
        "_eventIconKey": "SeasonPass", "_eventDialogKey": "SeasonPass", "_premiumPassUnlockDialogKey": "SeasonPassUnlock",
        "_rewardClaimDialogKey": "SeasonPassReward", "_eventSteps": [{ "_stepGoal": 1, "_stepRewards": [{}] }])" +
                               times;
    const std::string race = R"("_eventDataType": "LeaderboardEventDataScriptableObject", "_eventIconKey": "Race",
        "_eventDialogKey": "Race", "_leaderboardModeEventId": "Own")" +
                             times;
    // The extra lives of Rich are the largest int: adding them to a positive number would
    // overflow.
    const std::tuple<std::string, std::string, bool> cases[] = {
        {"Sale", sale, false},                                    // its product would bring the Lantern Fair's goods
        {"Fair", R"("_iapID": "LanternFair", )" + sale, true},    // which gives it up below
        {"Second", R"("_iapID": "LanternFair", )" + sale, false}, // and the first one has it
        {"Season", season, false},
        {"Winter", R"("_iapID": "SeasonPass", )" + season, true},
        {"Rich", R"("_iapID": "SeasonPass", "_extraMaxLives": 2147483647, )" + season, false},
        {"Race", race, false}, // these come with the game only
    };
    // Each event has a key of its own, so one start weighs them all against each other. Fair can
    // have its purchase id just because the last answer puts LanternFair to sleep.
    for (const auto& [event, fields, isHere] : cases)
        StandIn::Tell("config", {"answer", "Event" + event, R"({"_eventID": ")" + event + R"(", )" + fields + "}"});
    StandIn::Tell("config", {"answer", "TheLastEvent", R"({"_eventID": "LanternFair", "_isDormant": true})"});
    Start();
    Visit();
    for (const auto& [event, fields, isHere] : cases)
        EXPECT_EQ(Events().GetEventOrganizerFromAll(event) != nullptr, isHere) << event;
}

TEST_F(EventsTest, AnotherPlayerBeginsAnew)
{
    Files.Write("Gems");
    Start();
    Visit();
    Play(5);
    Visit();
    // Five gems were collected before, so the 0 below shows that Restart dropped the progress.
    Events().Restart();
    EXPECT_EQ(Events().GetRunCount("Gems"), 0);
    Visit();
    EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(1), 0);
    EXPECT_EQ(Find("Gems")->CurrentState(), State::Running);
}

TEST_F(EventsTest, TheServersCopyIsTakenWholeOrNotAtAll)
{
    Files.Write("Gems");
    Start();
    Visit();
    Play(5);
    Visit();
    const std::string mine = Preferences::GetText("Gems");
    // One text is cut off, and two have a wrong type in a field. Each must throw before anything
    // is stored.
    for (const char* text : {"{", R"({"EventGoalProgress": 5})", R"({"Started": "maybe"})"})
        EXPECT_THROW(Events().UpdateLocalSaveData("Gems", text, false), std::runtime_error) << text;
    EXPECT_EQ(Preferences::GetText("Gems"), mine);

    std::string other = mine;
    // In the record, StepGoal holds the gems collected, here 5. The 12 characters are the key with
    // its quotes, the colon and the digit; if they weren't found, replace would throw.
    other.replace(other.find("\"StepGoal\":5"), 12, "\"StepGoal\":9");
    EXPECT_FALSE(Events().CompareData("Gems", mine, other));
    // Records are compared by content, so a blank in front makes no difference.
    EXPECT_TRUE(Events().CompareData("Gems", mine, " " + mine));
    Events().UpdateLocalSaveData("Gems", other, false);
    EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(1), 9);
    const auto objects = Events().GetStorageObjectInfos(true, true);
    ASSERT_EQ(objects.size(), 1u);
    EXPECT_EQ(objects[0].VersionKey, "Gems_VERSION");
    EXPECT_TRUE(Events().CompareData("Gems", objects[0].Data, other));

    Events().UpdateLocalSaveData("Gems", "", false); // the copy has none
    EXPECT_EQ(Events().GetStorageObjectInfos(true, true)[0].Data, "");
    Visit();
    EXPECT_EQ(Find("Gems")->CollectionEventInstance().GetCumulativeStepProgress(1), 0);
}

TEST_F(EventsTest, APurchaseWaitsForItsEvent)
{
    Files.Write("Gems", R"("_iapID": "offer")");
    Start();
    // Two results belong to Gems by its purchase id. The one for "unknown" finds no event, is
    // logged once and kept, and the next start hands it to Newer, which asks for that id.
    Events().SaveIAPResults("offer", true, "pouch");
    Events().SaveIAPResults("unknown", true, "pouch");
    Events().SaveIAPResults("offer", false, "pouch");
    Step(10);
    EXPECT_EQ(CountLogged("OnIAPSuccess Running Event: Gems"), 1);
    EXPECT_EQ(CountLogged("OnIAPFailed Running Event: Gems"), 1);
    EXPECT_EQ(CountLogged("no organizer was found"), 1);
    Files.Write("Newer", R"("_iapID": "unknown")");
    Start();
    Step(10);
    EXPECT_EQ(CountLogged("OnIAPSuccess Running Event: Newer"), 1);
}
