/*
 * Plays events whose finished steps lead into a race on a leaderboard, and follows points and
 * prizes through restarts, lost answers, wrong clocks and events that are replaced. The fixture
 * writes one such event, connects the cloud and makes a first visit; the tests then win levels,
 * move the clock and start the events again. What the boards and the remote configuration answer
 * is set through StandIn, and an answer has to be set before the step that asks for it. Most sums
 * rest on EventFiles::TwoSteps, whose goals of 10 and 20 make the race begin at 30 gems.
 */
#include "EventsTest.h"

#include "engine/device/Preferences.h"

namespace
{
using Common::EventLeaderboardMode;

// An event whose steps are followed by a race.
class EventRace : public EventsTest
{
protected:
    static constexpr const char* Name = "Rubies";

    // The file has to be written before Start, which hands the names to the manager, and the cloud
    // has to be there before events can be deleted. The repeat amount of -1 lets further runs
    // follow, on which the tests of the next run depend.
    EventRace()
    {
        Files.Write(Name, R"("_leaderboardModeEventId": "RubyRace_LeaderboardMode", "_repeatAmount": -1)");
        StartCloud();
        Start();
        Visit();
    }
    static void Tell(const std::string& request, const std::string& how)
    {
        StandIn::Tell("boards", {"answer", request, how});
    }
    // The visit after the level is what books the gems and pays finished steps, so coins that are
    // read after Win already hold the 100 of the first step.
    static void Win(int redGems)
    {
        Play(redGems);
        Visit();
    }
    // One that only comes from afar, a week each time; "" when it is gone. They all have the same race.
    void StartWithWeekly(const std::string& name, double daysLater)
    {
        // Without names the manager gets no event of the game's own, so what runs can only come
        // from the answer below. The clock moves before the start, as if the game had been closed
        // meanwhile; negative days put it back.
        Files.Names.clear();
        Wait(daysLater);
        const std::string entry = R"({"_eventID": ")" + name + R"(", "_leaderboardModeEventId": "SameRace",
            "_eventDataType": "CollectionEventDataScriptableObject", "_eventGoal": "RedGems", "_eventIconKey": "RubyRush",
            "_eventDialogKey": "RubyRush", "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "08/01/2030 12:00 AM",
            "_repeatAmount": -1, "_eventSteps": )" +
                                  EventFiles::TwoSteps + "}";
        // An empty object as the answer means that there is no such event any more. The record of
        // the former one stays on the device and is what the next starts have to deal with.
        StandIn::Tell("config", {"answer", "MyEvent", name.empty() ? "{}" : entry});
        Start();
        Visit(400);
    }
    static EventLeaderboardMode& Race() { return *Find(Name)->LeaderboardMode(); }
    static std::string GetPostedScore()
    {
        // This sends the score and gives the answer 60 frames to arrive. "none" tells a missing
        // entry from one with a score of 0.
        Race().UpdateLeaderboardData();
        Step(60);
        const Common::LeaderboardInfo* own = Race().GetOwnInfo();
        return own ? own->Score : "none";
    }
};
}

TEST_F(EventRace, BeginsWithEverythingThatTheStepsTook)
{
    // Twelve gems finish the first step and put 2 into the second. The race isn't open yet but
    // counts them already, so with 20 more it begins at 32 and not at the 2 beyond the last goal.
    Win(12);
    EXPECT_FALSE(Find(Name)->IsInLeaderboardMode());
    EXPECT_EQ(Race().GetTotalScore(), 12);
    Win(20);
    EXPECT_TRUE(Find(Name)->IsInLeaderboardMode());
    EXPECT_EQ(Find(Name)->CurrentState(), State::Running);
    EXPECT_EQ(GetPostedScore(), "32");
    EXPECT_EQ(Race().GetLeaderboardID(), "RubyRace_LeaderboardMode_event_race_down");
    Win(5);
    EXPECT_EQ(GetPostedScore(), "37");
    Start(); // also after the game was away
    Visit();
    EXPECT_TRUE(Find(Name)->IsInLeaderboardMode());
    EXPECT_EQ(GetPostedScore(), "37");
}

TEST_F(EventRace, TwoAtOnceHaveTheirOwnPoints)
{
    Files.Write("Garnets", R"("_leaderboardModeEventId": "GarnetRace_LeaderboardMode")");
    Start();
    Visit();
    // The level counts for both events, which brings each to 30 and into its race. The five points
    // added to one of them must leave the other at 30.
    Win(30);
    ASSERT_TRUE(Find("Garnets")->IsInLeaderboardMode());
    Find("Garnets")->LeaderboardMode()->UpdateEventProgress(5, true);
    Step(60);
    EXPECT_EQ(Find("Garnets")->LeaderboardMode()->GetOwnInfo()->Score, "35");
    EXPECT_EQ(GetPostedScore(), "30");
}

// It may have begun before each race had a board of its own.
TEST_F(EventRace, StaysOnTheBoardWhereItBegan)
{
    Win(30);
    const std::string key = EventLeaderboardMode::GetDataKey("RubyRace_LeaderboardMode");
    std::string record = Preferences::GetText(key);
    const std::string name = "RubyRace_LeaderboardMode_event_race_";
    // Each pass shortens one name to the old form. The loop ends because the old form no longer
    // contains the text that is searched for.
    for (std::size_t place; (place = record.find(name)) != std::string::npos;)
        record.replace(place, name.size(), "event_race_");
    Preferences::SetText(key, record);
    Start();
    Visit();
    EXPECT_EQ(Race().GetLeaderboardID(), "event_race_down");
}

TEST_F(EventRace, ScoresArriveLaterAndOnce)
{
    Win(30);
    // Each of the two rounds adds 5 points while updates go wrong and starts the game anew, so 30
    // becomes 40. The second look at the posted score sends it once more, which would show points
    // that are added up instead of replaced.
    for (const char* how : {"fail", "lost"})
    {
        Tell("Update", how);
        Win(5);
        Start();
        Visit();
        Tell("Update", "ok");
    }
    EXPECT_EQ(Race().GetTotalScore(), 40);
    EXPECT_EQ(GetPostedScore(), "40");
    EXPECT_EQ(GetPostedScore(), "40");
}

TEST_F(EventRace, ThePrizeIsPaidOnceHoweverOftenTheAnswerIsLost)
{
    Win(30);
    Win(10000); // far ahead of all others
    const int coins = Player().GetNumCoins();
    Tell("Claim", "lost");
    // From noon on 2 January this leads to noon on 8 January, half a day after the end of the run.
    Wait(6);
    Visit();
    Start();
    Visit();
    EXPECT_EQ(Player().GetNumCoins(), coins);
    EXPECT_TRUE(Find(Name)->IsInLeaderboardMode()); // the next run waits
    Tell("Claim", "ok");
    // The 600 coins are what the game's own race gives to the first rank. The sum has to be the
    // same at each of the three visits, with a new start after each, so a prize that is paid again
    // would show.
    for (int time = 0; time < 3; ++time)
    {
        Visit(400);
        EXPECT_EQ(Player().GetNumCoins(), coins + 600);
        Start();
    }
    Visit();
    EXPECT_FALSE(Find(Name)->IsInLeaderboardMode());
    EXPECT_EQ(Race().GetTotalScore(), 0);
}

TEST_F(EventRace, ThePrizeIsPaidThoughTheEventSleepsBetweenTwoRuns)
{
    Win(30);
    Win(10000);
    const int coins = Player().GetNumCoins();
    // The event falls asleep through the remote configuration while its race is still unpaid. The
    // new start after the end of the run must settle the race all the same.
    StandIn::Tell("config", {"answer", "MyEvent", R"({"_eventID": "Rubies", "_isDormant": true})"});
    Wait(6);
    Start();
    Visit(400);
    EXPECT_EQ(Player().GetNumCoins(), coins + 600);
}

TEST_F(EventRace, EachEventPaysThoughTheNextOneHasItsRace)
{
    // Both events share the race "SameRace". The first ends on 8 January and is visited on the
    // 9th, the second ends on the 15th and is visited on the 16th; its race must start without the
    // points of the first and pay its own 600 coins.
    for (const std::string week : {"08", "15"})
    {
        Files.Names.clear();
        Files.Write("Until" + week,
                    R"("_leaderboardModeEventId": "SameRace", "_endTimeUTC": ")" + week + R"(/01/2030 12:00 AM")");
        Start();
        Visit();
        Win(30);
        Win(10000);
        const int coins = Player().GetNumCoins();
        Wait(7);
        Visit(400);
        EXPECT_EQ(Player().GetNumCoins(), coins + 600) << week;
    }
}

// The studio puts another one in its place before its week is over.
TEST_F(EventRace, TheNextEventFromAfarWaitsUntilItsRaceIsPaid)
{
    const auto start = [&](const std::string& name, const std::string& end)
    {
        StandIn::Tell("config", {"answer", "MyEvent",
                                 R"({"_eventID": ")" + name + R"(", "_leaderboardModeEventId": "SameRace",
            "_eventDataType": "CollectionEventDataScriptableObject", "_eventGoal": "RedGems", "_eventIconKey": "RubyRush",
            "_eventDialogKey": "RubyRush", "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": ")" +
                                     end + R"(/01/2030 12:00 AM", "_eventSteps": )" + EventFiles::TwoSteps + "}"});
        Start();
        Visit(400);
    };
    Files.Names.clear();
    start("First", "08");
    Win(30);
    Win(10000);
    const int coins = Player().GetNumCoins();
    // First still has an unpaid race on the same board, so Second isn't taken up although the
    // configuration already names it.
    start("Second", "15");
    EXPECT_FALSE(Find("Second"));
    Wait(6);
    for (int time = 0; time < 3; ++time) // it pays, leaves the server, and makes way
        start("Second", "15");
    EXPECT_EQ(Player().GetNumCoins(), coins + 600);
    Win(30);
    Win(10000);
    // Exactly 30 and 10000: nothing of the 10030 points of First has come along.
    EXPECT_EQ(Find("Second")->LeaderboardMode()->GetTotalScore(), 10030);
    Wait(7);
    start("Second", "15");
    // Two prizes of 600, and between them the 100 coins for the first step of Second.
    EXPECT_EQ(Player().GetNumCoins(), coins + 600 + 100 + 600);
}

TEST_F(EventRace, AnEventThatIsGonePaysThoughTheClockWasAWeekBehind)
{
    StartWithWeekly("First", 8);
    Win(30);
    Win(10000);
    const int coins = Player().GetNumCoins();
    // The race is run on 10 January. The clock then shows the 5th, before that run began, then the
    // 11th twice and at last the 26th three times. Over all seven starts the prize has to come
    // exactly once.
    for (const double days : {0, -5, 6, 0, 15, 0, 0})
        StartWithWeekly("", days);
    EXPECT_EQ(Player().GetNumCoins(), coins + 600);
}

TEST_F(EventRace, ARaceThatEndedBeforeTheClockWasPutRightIsPaid)
{
    StartWithWeekly("First", 8);
    for (const std::string next : {"First", ""})
    {
        Win(30);
        Win(10000);
        const int coins = Player().GetNumCoins();
        // The clock goes back eight days and then forward twenty, so the end of the run is passed
        // in one leap. The first round keeps the event in the configuration, the second takes it
        // away.
        for (const double days : {-8, 20, 0, 0})
            StartWithWeekly(next, days);
        EXPECT_EQ(Player().GetNumCoins(), coins + 600) << next;
    }
}

TEST_F(EventRace, AnEventThatIsGoneMakesWayThoughTheClockWasAYearAhead)
{
    // The three starts are on 2 January 2030, a year later, and on 2 January 2030 again. Three
    // gems each time stay below the first goal of 10, so no race is open that Second would have to
    // wait for.
    for (const double days : {0, 365, -365})
    {
        StartWithWeekly("First", days);
        Win(3);
    }
    for (const double days : {8, 8, 0})
        StartWithWeekly("Second", days);
    EXPECT_TRUE(Find("Second"));
}

TEST_F(EventRace, ADamagedOrOldRecordIsSurvived)
{
    const std::string key = EventLeaderboardMode::GetDataKey("RubyRace_LeaderboardMode");
    // An old record carries its score and the full name of its board at the top level, and both
    // are taken over. Text that breaks off is refused by UpdateSaveData, and as a stored record it
    // leads to a race with 0 points.
    Preferences::SetText(key, R"({"LeaderboardDefinition":{"LeaderboardID":"old"},"FormattedLeaderboardID":"oldup",
                                  "Score":7,"DidSelectLeaderboard":true})");
    Start();
    EXPECT_EQ(Race().GetTotalScore(), 7);
    EXPECT_EQ(Race().GetLeaderboardID(), "oldup");
    EXPECT_FALSE(Race().UpdateSaveData("[1"));
    Preferences::SetText(key, "{\"Version");
    Start();
    EXPECT_EQ(Race().GetTotalScore(), 0);
}

// The server's copy of a run whose start can't be read is taken for the present one, and its race with it.
TEST_F(EventRace, AnOddDateTakesNoPoints)
{
    Win(12);
    const std::string key = EventLeaderboardMode::GetDataKey("RubyRace_LeaderboardMode");
    const std::string race = EventLeaderboardMode::GetSaveData(key);
    std::string copy = Preferences::GetText(Name);
    const std::string date = "\"StartTimeUTC\":\"";
    copy.insert(copy.find(date) + date.size(), "odd ");
    // The event's copy comes before the copy of its race, for the race is judged by the run that
    // the event's copy belongs to.
    Events().UpdateLocalSaveData(Name, copy, true);
    Events().UpdateLocalSaveData(key, race, true);
    EXPECT_EQ(Race().GetTotalScore(), 12);
}

TEST_F(EventRace, ACopyThatArrivesWhileTheBoardIsAwaitedKeepsItsPoints)
{
    // The delay keeps the board from answering while the copy arrives. The copy has 50 points
    // where the device has 30, and the late answer must not bring the 30 back.
    StandIn::Tell("boards", {"delay", "5"});
    Win(30);
    const std::string key = EventLeaderboardMode::GetDataKey("RubyRace_LeaderboardMode");
    std::string race = EventLeaderboardMode::GetSaveData(key);
    race.replace(race.find("\"Score\":30"), 10, "\"Score\":50");
    Events().UpdateLocalSaveData(Name, Preferences::GetText(Name), true);
    Events().UpdateLocalSaveData(key, race, true);
    Step(1000);
    EXPECT_EQ(Race().GetTotalScore(), 50);
    Start();
    EXPECT_EQ(Race().GetTotalScore(), 50);
}

// The game's own stays where one from afar could not be shown, or its prize not be paid.
TEST_F(EventRace, OneFromAfarMustBeWhole)
{
    const std::string whole =
        R"("EventIconKey": "Race", "EventDialogKey": "Race", "RewardClaimDialogKey": "RaceResults",
        "Rewards": [{"MinRank": 1, "MaxRank": 1, "_stepRewards": [{"EventReward": "Coins", "RewardQuantity": 5}]}])";
    // It replaces the first place where the part occurs. For "Race" that is the icon's key, so the
    // dialog's key stays as it was.
    const auto without = [&](const std::string& part, const std::string& other)
    { return std::string(whole).replace(whole.find(part), part.size(), other); };
    // A prize of 600 shows that the game's own race stayed, 5 that the one from afar was taken.
    // The last case is needed to show that the answer arrives at all and that its EventID matches
    // without regard to upper and lower case; it also lets two dialog keys be empty.
    for (const auto& [race, prize] : std::vector<std::pair<std::string, int>>{
             {without("5}", "-5}"), 600},
             {without("5}", "0}"), 600},
             {without("5}", "2147483647}"), 600},
             {without("\"Coins\"", "77"), 600},
             {without("5}", "\"5\"}"), 600},
             {without("\"Race\"", "\"Regatta\""), 600},
             {without("\"RaceResults\"", "\"\""), 600},
             {whole.substr(0, whole.find("[{")) + "[]", 600},
             {whole + R"(, "StartingDialogKey": "Regatta")", 600},
             {whole + R"(, "StartingDialogKey": "", "InstructionDialogKey": "")", 5}})
    {
        StandIn::Tell("config", {"answer", "MyLeaderboardMode",
                                 R"({"EventID": "rubyrace_leaderboardmode",
                                  "LeaderboardID": "afar", )" +
                                     race + "}"});
        Start();
        Visit();
        EXPECT_EQ(Race().GetRankPrizeStep(1)->StepRewards().front().RewardQuantity, prize) << race;
    }
}

TEST_F(EventRace, AnEventCanBeARaceFromTheStart)
{
    // Write would add the fields of a collection event, so the whole text is given here.
    Files.WriteText("Streaks", R"({ "_eventDataType": "LeaderboardEventDataScriptableObject", "_modeType": "WIN_STREAK",
        "_leaderboardModeEventId": "Streaks_LeaderboardMode", "_repeatAmount": -1,
        "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "08/01/2030 12:00 AM" })");
    Start();
    Visit();
    const auto getScore = []
    {
        const auto* organizer = Common::LeaderboardOrganizer::Find("Streaks");
        // The -1 tells a missing event from one with 0 points, so the last check also requires
        // that the next run is there.
        return organizer ? organizer->LeaderboardMode()->GetTotalScore() : -1;
    };
    EXPECT_EQ(getScore(), 0);
    // The score is this streak and not the gem from the level: one gem is won, but 4 points are
    // counted.
    Preferences::SetInteger("TOTAL_WIN_STREAK", 4);
    Win(1);
    EXPECT_EQ(getScore(), 4);
    Wait(7); // a day lies between two runs
    for (int visit = 0; visit < 3; ++visit)
        Visit();
    EXPECT_EQ(getScore(), 0);
}
