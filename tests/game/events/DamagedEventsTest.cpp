/*
 * Feeds broken or misleading event data into a full start of the game and looks at what is left
 * standing. One table of cases puts the damage into an event's file, a change sent by the server,
 * a new event sent by the server, or the saved progress. Each case runs beside a second, sound
 * event and is judged by the lines in the log and the coins paid. A second test sends events under
 * ids that are already keys of stored values, which must stay as they were.
 */
#include "EventsTest.h"

using namespace Common;

// Whatever is wrong with one event, or with what is remembered of it, costs one line in the log. The others go on.
TEST_F(EventsTest, DamageStaysWithItsEvent)
{
    enum class Place
    {
        File,   // an event of the game
        Remote, // a change from afar
        New,    // an event from afar
        Record
    };
    struct Case
    {
        Place Where;
        std::string Text;
        // A broken change or record leaves the event of the file running, so those cases say
        // false.
        bool IsLost = true; // the event, not only its progress
    };
    const std::string type = R"("_eventDataType": "CollectionEventDataScriptableObject")";
    const std::string times = R"("_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "08/01/2030 12:00 AM")";
    const std::string look = R"(, "_eventGoal": "RedGems", "_eventIconKey": "RubyRush", "_eventDialogKey": "RubyRush")";
    std::vector<Case> cases = {
        {Place::File, ""},
        {Place::File, "{ no json"},
        {Place::File, R"({"_eventDataType": "Holiday"})"},
        {Place::Record, "{ no json", false},
        {Place::Record, "[]", false},
        {Place::Record, R"({"Started": 5, "EventGoalProgress": "none"})", false},
        {Place::Record, R"({"Started": true, "StartTimeUTC": "yesterday", "EndTimeUTC": "2030-01-08 00:00:00Z"})",
         false},
    };
    for (const std::string fields : {
             R"("_eventSteps": [])",
             R"("_eventSteps": [{"_stepGoal": 0, "_stepRewards": [{}]}])",
             R"("_eventSteps": [{"_stepGoal": -5, "_stepRewards": [{}]}])",
             R"("_eventSteps": [{"_stepGoal": 5, "_stepRewards": [{"EventReward": 77}]}])",
             R"("_eventSteps": [{"_stepGoal": 5, "_stepRewards": [{"EventReward": "Castle"}]}])",
             R"("_eventSteps": [{"_stepGoal": 5, "_stepRewards": [{"RewardQuantity": -100}]}])",
             R"("_startTimeUTC": "soon")",
             R"("_endTimeUTC": "2030-01-08")",
             R"("_endTimeUTC": "01/01/1999 12:00 AM")",
             R"("_repeatCooldown": "a week")",
         })
    {
        // Sound steps are added only if the case brings none of its own. A case with one bad date
        // likewise gets no sound dates beside it.
        const std::string steps =
            fields.find("Steps") == std::string::npos ? R"(, "_eventSteps": )" + EventFiles::TwoSteps : "";
        const std::string rest = fields.find("Time") == std::string::npos ? ", " + times : "";
        cases.push_back({Place::File, "{" + type + ", " + fields + steps + rest + "}"});
        cases.push_back({Place::Remote, R"({"_eventID": "Ill", )" + fields + "}", false});
        cases.push_back({Place::New, R"({"_eventID": "Foreign", )" + type + ", " + fields + steps + rest + "}"});
    }
    // Well formed, but what they name isn't there, can't show them, or is another event's.
    for (
        const std::string fields : {
            R"("_eventIconKey": "SeasonPass")",
            R"("_eventIconKey": "DiscoNights")",
            R"("_eventDialogKey": "RaceResults")",
            R"("_startingDialogKey": "SeasonPassStart")",
            R"("_eventTitleText": {"Table": "events", "Entry": "Nobody"})",
            R"("_eventGoal": "Rubies")",
            R"("_eventSteps": [{"_stepGoal": 5, "_stepRewards": [{"EventReward": "Custom", "CustomReward": "Castle"}]}])",
            R"("_iapID": "Healthy")",
            R"("_leaderboardModeEventId": "HealthyRace")",
        })
    {
        cases.push_back({Place::Remote, R"({"_eventID": "Ill", )" + fields + "}", false});
        // The tested fields come last: where look or the steps gave the same key before, the bad
        // value is the one that has to count.
        cases.push_back({Place::New, R"({"_eventID": "Foreign", )" + type + ", " + times + look +
                                         R"(, "_eventSteps": )" + EventFiles::TwoSteps + ", " + fields + "}"});
    }
    cases.push_back({Place::Remote, "{ no json", false});

    for (const Case& one : cases)
    {
        // A record or payment left by the case before would change the coins of this one. The
        // record of a Record case is put in later, or it would be wiped too.
        Preferences::DeleteAll();
        Player().SetLevelsCompleted("Match3", 10);
        Player().SetString(StatDescriptions::LAST_GAME_MODE, "Match3");
        Files.Names.clear();
        if (one.Where == Place::File)
            Files.WriteText("Ill", one.Text);
        else
            Files.Write("Ill");
        Files.Write("Healthy", R"("_leaderboardModeEventId": "HealthyRace")");
        const bool isRemote = one.Where == Place::Remote || one.Where == Place::New;
        StandIn::Tell("config", {"answer", "MyEvent", isRemote ? one.Text : "{}"});
        if (one.Where == Place::Record)
            Preferences::SetText("Ill", one.Text);
        // Only what Start writes is counted: the log is emptied after the set-up and read before
        // the first visit.
        Log::Clear();
        Start();
        int complaints = 0;
        for (const Log::Line& line : Log::GetLines())
            complaints += line.How != Log::Level::Info;
        EXPECT_EQ(complaints, 1) << one.Text;

        Visit();
        EXPECT_TRUE(IsMenuOpen()) << one.Text;
        const int coins = Player().GetNumCoins();
        Play(10);
        Visit();
        // In a New case the damaged event is Foreign, while Ill has a sound file and runs although
        // IsLost is true. Ten gems fill a first step worth 100 coins, so 200 means that Ill and
        // Healthy were paid, and 100 that Healthy was alone.
        const bool isIllRunning = one.Where == Place::New || !one.IsLost;
        EXPECT_EQ(Player().GetNumCoins(), coins + (isIllRunning ? 200 : 100)) << one.Text;
    }
}

// An event keeps its progress under its id.
TEST_F(EventsTest, AnEventFromAfarNeverTakesThePlaceOfTheCoins)
{
    StartCloud();
    Preferences::SetInteger("SOMETHING_RARE", 7);
    for (const std::string id : {"NUM_COINS", "PAID_ORDERS", "MATCH3_LEVELS_COMPLETED", "SOMETHING_RARE", "Guests"})
    {
        // Some keys hold a number and others a text, so both readings are joined and a change of
        // either shows.
        const auto getStored = [&]
        { return fmt::format("{}{}", Preferences::GetText(id), Preferences::GetInteger(id)); };
        const std::string before = getStored();
        StandIn::Tell("config", {"answer", "MyEvent", R"({"_eventID": ")" + id + R"(", "_eventIconKey": "RubyRush",
            "_eventDataType": "CollectionEventDataScriptableObject", "_eventDialogKey": "RubyRush",
            "_eventGoal": "RedGems", "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "08/01/2030 12:00 AM",
            "_eventSteps": )" + EventFiles::TwoSteps + "}"});
        for (int time = 0; time < 2; ++time) // also once it has progress
        {
            Start();
            Visit();
            EXPECT_EQ(Find(id) != nullptr, id == "Guests") << id;
        }
        // Guests is the one free name here. Its event appears and stores its progress, which
        // changes the value; the other ids must give no event.
        EXPECT_EQ(getStored() == before, id != "Guests") << id;
    }
}
