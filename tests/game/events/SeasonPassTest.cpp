/*
 * Tests a monthly season pass from the points won in levels to the rewards paid for them.
 * SeasonPassTest writes the season as JSON, starts it, plays points in and visits, then reads the
 * saved progress and the player's coins and hammers. Session does without the fixture: it works
 * over a folder of preferences and keeps its own account of what was won, which FindMistake
 * compares with the season's. In SeasonPassTest, Begin has to come before anything that asks how
 * much was won.
 */
#include "EventsTest.h"
#include "KilledSessions.h"

#include "game/events/rewards/GiveReward.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <limits>

using namespace Common;
using Track = SeasonPassEventOrganizer::RewardTrack;

namespace
{
// Three steps of 10 points each, then two that come again and again. A red gem is a point.
std::string GetSeason(const std::string& fields = "", const std::string& goal = "10")
{
    std::string steps;
    // The number is pasted before a 0 for the coins: step "2" gives 20 coins, and 2 hammers with
    // the pass.
    for (const char* number : {"1", "2", "3"})
        steps +=
            fmt::format(R"({}{{ "_stepGoal": {}, "_stepRewards": [{{ "EventReward": "Coins", "RewardQuantity": {}0 }}],
                               "_vipStepRewards": [{{ "EventReward": "Hammers", "RewardQuantity": {} }}] }})",
                        steps.empty() ? "" : ", ", goal, number, number);
    // The fields go in last and must begin with a comma, as they follow a finished list. They may
    // repeat a key from above, such as "_startingDate"; the tests count on the later one winning.
    return R"({ "_eventDataType": "SeasonPassEventScriptableObject", "_startingDate": "01/2030",
                "_startingTimeUTC": "10:00 AM", "_repeatMonthlyIndefinitely": true, "_gameMode": "Match3",
                "_eventGoal": "RedGems", "_eventSubType": "SeasonPass1", "_eventSteps": [)" +
           steps + R"(], "_loopingSteps": [
                { "_stepGoal": 5, "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 1000 }] },
                { "_stepGoal": 5, "_stepRewards": [{ "EventReward": "Bombs", "RewardQuantity": 1 }] }])" +
           fields + "}";
}

class SeasonPassTest : public EventsTest
{
protected:
    static constexpr auto Immediate = EventRewardPresentationType::IMMEDIATE;
    int Coins = 0; // before the first reward
    int Hammers = 0;

    void Begin(const std::string& fields = "")
    {
        Files.WriteText("Season", GetSeason(fields));
        Start();
        Visit();
        // Taken after the first visit, so whatever the player starts with is left out of WonCoins
        // and WonHammers. A later Start() doesn't reset it, so rewards add up over several runs.
        Coins = Player().GetNumCoins();
        Hammers = Player().GetPowerupCount(GiveReward::HAMMER_INDEX);
    }
    static SeasonPassEventOrganizer& Season()
    {
        return dynamic_cast<SeasonPassEventOrganizer&>(*Events().GetEventOrganizerFromAll("Season"));
    }
    static SeasonPassEventSaveData& Progress() { return Season().SeasonPassProgress(); }
    static void Collect(Track track, int step)
    {
        Season().CollectRewardStep(track, step, Immediate, ChestRewardType::None);
        Step(10);
    }
    // The purchase goes by the event's own name as long as the season has no "_iapID"; a test that
    // sets one must send that ID instead.
    static void BuyPass()
    {
        Events().SaveIAPResults("Season", true, "seasonpass");
        Step(2);
    }
    int WonCoins() { return Player().GetNumCoins() - Coins; }
    int WonHammers() { return Player().GetPowerupCount(GiveReward::HAMMER_INDEX) - Hammers; }
};
}

TEST_F(SeasonPassTest, SeasonsLastFromOneMonthToTheNext)
{
    struct Case
    {
        DateTime Now;
        bool IsRepeated;
        const char* Start;
        const char* End;
    };
    // The first two rows don't repeat, so the season stays in March whether now is before or after
    // it. The others change at 10:00 on the first of a month: at 5:00 on 1 July June's season
    // still runs, at 10:00 July's begins. Before the very first start the answer is the first
    // season, not an earlier month. Each season ends one second before the next would start.
    const Case cases[] = {
        {DateTime::At(2025, 2, 20), false, "2025-03-01 10:00:00Z", "2025-04-01 09:59:59Z"},
        {DateTime::At(2025, 6, 10), false, "2025-03-01 10:00:00Z", "2025-04-01 09:59:59Z"},
        {DateTime::At(2025, 2, 20), true, "2025-03-01 10:00:00Z", "2025-04-01 09:59:59Z"},
        {DateTime::At(2025, 3, 1, 5), true, "2025-03-01 10:00:00Z", "2025-04-01 09:59:59Z"},
        {DateTime::At(2025, 7, 1, 5), true, "2025-06-01 10:00:00Z", "2025-07-01 09:59:59Z"},
        {DateTime::At(2025, 7, 1, 10), true, "2025-07-01 10:00:00Z", "2025-08-01 09:59:59Z"},
        {DateTime::At(2026, 1, 1, 9), true, "2025-12-01 10:00:00Z", "2026-01-01 09:59:59Z"},
        {DateTime::At(2025, 12, 24), true, "2025-12-01 10:00:00Z", "2026-01-01 09:59:59Z"},
        {DateTime::At(2026, 1, 31), true, "2026-01-01 10:00:00Z", "2026-02-01 09:59:59Z"},
    };
    for (const Case& season : cases)
    {
        Clock::SetUtc(season.Now);
        SeasonPassEventScriptableObject data;
        data.Awake("Season");
        Json::Read(GetSeason(std::string(R"(, "_startingDate": "03/2025", "_repeatMonthlyIndefinitely": )") +
                             (season.IsRepeated ? "true" : "false")),
                   data);
        EXPECT_EQ(data.GetFault(), "");
        EXPECT_EQ(data.GetCurrentStartTimeString(), season.Start);
        EXPECT_EQ(data.GetCurrentEndTimeString(), season.End);
    }
}

TEST_F(SeasonPassTest, PointsFillOneStepAfterAnotherAndThenTheLoop)
{
    Begin();
    Play(14);
    Visit();
    EXPECT_EQ(Progress().LastCompletedStepIndex, 0);
    EXPECT_EQ(Progress().EventGoalProgress[1].StepGoal, 4);

    Play(14, true, "Medium"); // counts twice: 16 to the end, 12 for the loop
    Visit();
    EXPECT_EQ(Progress().LastCompletedStepIndex, 2);
    EXPECT_TRUE(Progress().IsInLoopingRewards);
    // The loop steps take 5 points each: 12 points finish both, and the 2 left over start the
    // first again. TotalLoopProgress still holds all 12, since nothing has been collected.
    EXPECT_EQ(Progress().LoopRewardsToClaim, 2);
    EXPECT_EQ(Progress().TotalLoopProgress, 12);
    EXPECT_EQ(Progress().LoopingGoalProgress[0].StepGoal, 2);
    EXPECT_EQ(Season().CurrentState(), State::Running);
}

TEST_F(SeasonPassTest, RewardsAreTakenOnceAndInAnyOrder)
{
    Begin();
    Play(25);
    Visit();
    // With 25 points only steps 0 and 1 are complete. The second 1, and the indices -1 and 7
    // outside the three steps, must pay nothing either.
    for (const int step : {1, 0, 1, 2, -1, 7}) // the third one isn't earned
        Collect(Track::STANDARD, step);
    Collect(Track::VIP, 0); // not without the pass
    EXPECT_EQ(WonCoins(), 10 + 20);
    EXPECT_EQ(WonHammers(), 0);
    EXPECT_FALSE(Season().HasRewardsToClaim());
}

TEST_F(SeasonPassTest, NoRecordOfTheLoopKeepsThePlayerFromHisRewards)
{
    Begin();
    Play(42);
    Visit();
    BuyPass();
    for (const int odd : {std::numeric_limits<int>::max(), std::numeric_limits<int>::min()})
    {
        // All three loop counters get the largest or smallest int, where one more addition or
        // subtraction could overflow. They are saved and the game starts again, so the season has
        // to cope with them as its own record.
        Progress().LastLoopRewardClaimedIndex = Progress().LoopRewardsToClaim = Progress().TotalLoopProgress = odd;
        Season().SeasonPassEventInstance().Save();
        Start();
        Visit();
        Season().CollectAllRewards();
        Visit();
        EXPECT_FALSE(Season().HasRewardsToClaim());
        Play(5);
        Visit();
        // A loop step takes 5 points, so whatever remainder of 0 to 4 was kept, 5 more finish
        // exactly one.
        EXPECT_EQ(Progress().LoopRewardsToClaim, 1);
        Season().CollectAllLoopRewards();
    }
}

TEST_F(SeasonPassTest, PassBoughtInTheMiddleOpensAllThatWasEarned)
{
    Begin();
    const int lives = Player().GetMaxLives();
    Play(42); // all steps and two loops
    Visit();
    // The loop pays only with the pass. This call must pay nothing and leave both finished loop
    // steps to be claimed later.
    Season().CollectAllLoopRewards();
    Collect(Track::STANDARD, 0);
    EXPECT_EQ(WonCoins(), 10);

    BuyPass();
    EXPECT_EQ(Player().GetMaxLives(), lives + 3);
    EXPECT_EQ(Player().GetNumLives(), lives + 3);
    // VIP rewards of steps finished before the purchase can still be taken, in any order, but the
    // second 0 pays nothing.
    for (const int step : {2, 0, 1, 0})
        Collect(Track::VIP, step);
    EXPECT_EQ(WonHammers(), 1 + 2 + 3);

    EXPECT_EQ(Season().GetAllLoopRewards().size(), 2U);
    Season().CollectAllLoopRewards();
    // This second call finds nothing left. The two rewards used up 5 + 5 of the 12 points; the 2
    // that remain need only 3 more to finish the first loop step again.
    Season().CollectAllLoopRewards();
    EXPECT_EQ(WonCoins(), 10 + 1000);
    EXPECT_EQ(Progress().TotalLoopProgress, 2);

    Play(3); // the first of the two again
    Visit();
    EXPECT_EQ(Season().GetAllLoopRewards().front().EventReward, EventRewardType::Coins);
}

TEST_F(SeasonPassTest, EndedSeasonWaitsForItsRewardsAndTheNextSeasonForBoth)
{
    Begin();
    BuyPass();
    Play(25);
    Visit();
    Collect(Track::STANDARD, 1); // the last completed step
    // January's season ended on 1 February at 09:59:59, so February's could already run. It has to
    // wait while step 0 and two VIP rewards are open, and the pass stays with the old season until
    // then.
    Clock::SetUtc(DateTime::At(2030, 2, 2));
    Start(); // while the game was closed
    Visit();
    EXPECT_TRUE(Season().IsExpired());
    EXPECT_TRUE(Progress().IsVipActive);
    EXPECT_EQ(WonCoins(), 20);

    Season().CollectAllRewards();
    Visit();
    EXPECT_EQ(WonCoins(), 10 + 20);
    EXPECT_EQ(WonHammers(), 1 + 2);
    EXPECT_TRUE(Season().IsRunning());
    EXPECT_FALSE(Progress().IsVipActive);
    EXPECT_EQ(Progress().LastCompletedStepIndex, -1);
    EXPECT_EQ(Progress().EndTimeUTC, "2030-03-01 09:59:59Z");
}

TEST_F(SeasonPassTest, ForgottenRewardsArePaidFiveDaysAfterTheEnd)
{
    Begin();
    Play(25);
    Visit();
    Clock::SetUtc(DateTime::At(2030, 2, 6, 9));
    // Five days after the end is 6 February, 09:59:59. At 9:00 the rewards still wait; at 11:00
    // they are paid without being asked for and the next season runs.
    Visit();
    EXPECT_EQ(WonCoins(), 0);
    Clock::SetUtc(DateTime::At(2030, 2, 6, 11));
    Visit();
    EXPECT_EQ(WonCoins(), 10 + 20);
    EXPECT_TRUE(Season().IsRunning());
}

// A parent may agree to the pass after its season.
TEST_F(SeasonPassTest, PassThatComesTooLateIsForTheNextSeason)
{
    Begin();
    Clock::SetUtc(DateTime::At(2030, 2, 2));
    Start();
    // No visit has moved the event on since the clock changed, so the season at hand is the one
    // that is over. The pass must not be spent on it.
    BuyPass();
    EXPECT_FALSE(Season().IsVipActive());
    Visit();
    EXPECT_TRUE(Season().IsVipActive());
    EXPECT_EQ(Season().EndTime(), DateTime::At(2030, 3, 1, 9, 59, 59));
    // A second purchase while the pass is active counts for the season after this one: March has
    // the pass too, April has none.
    BuyPass(); // on another device
    Clock::SetUtc(DateTime::At(2030, 3, 2));
    Visit();
    EXPECT_TRUE(Season().IsVipActive());
    Clock::SetUtc(DateTime::At(2030, 4, 2));
    Visit();
    EXPECT_FALSE(Season().IsVipActive());
    Leave();

    // The player leaves before his season begins, and stays away for long.
    Clock::SetUtc(DateTime::At(2030, 5, 2));
    Visit();
    // Without its record the season is new to the player. The pass is bought before the first
    // visit and three months go by; it must still serve the season he finds then.
    Preferences::Delete("Season");
    Start();
    BuyPass();
    Clock::SetUtc(DateTime::At(2030, 8, 2));
    Start();
    Visit();
    EXPECT_EQ(Season().CurrentState(), State::Running);
    EXPECT_TRUE(Season().IsVipActive());
}

TEST_F(SeasonPassTest, ChangedGoalsTakeNoCompletedStepAway)
{
    Begin();
    Play(25);
    Visit();
    // The third step holds 5 of its 10 points. A goal of 20 is more than the finished steps ever
    // got, yet both stay complete. With a goal of 3 those 5 points are enough, so the third step
    // is finished too and the loop begins.
    Files.WriteText("Season", GetSeason("", "20"));
    Files.Names.pop_back();
    Start();
    EXPECT_EQ(Progress().LastCompletedStepIndex, 1);
    Files.WriteText("Season", GetSeason("", "3"));
    Files.Names.pop_back();
    Start();
    Visit();
    EXPECT_TRUE(Progress().IsInLoopingRewards);
    Season().CollectAllRewards();
    EXPECT_EQ(WonCoins(), 10 + 20 + 30);
}

TEST_F(SeasonPassTest, RewardsThatWaitKeepTheirWorth)
{
    Begin(R"(, "_iapID": "SeasonPass", "_eventIconKey": "SeasonPass", "_eventDialogKey": "SeasonPass",
        "_premiumPassUnlockDialogKey": "SeasonPassUnlock", "_rewardClaimDialogKey": "SeasonPassReward")");
    Play(35);
    Visit();
    Events().SaveIAPResults("SeasonPass", true, "seasonpass");
    const auto change = [](const std::string& fields)
    {
        StandIn::Tell("config", {"answer", "MyEvent", R"({"_eventID": "Season", )" + fields + "}"});
        RemoteConfig::Fetch();
        Step(30);
        Leave();
        Visit();
    };
    change(R"("_extraMaxLives": 5)");
    EXPECT_EQ(WonCoins(), 0) << "they still wait for his hand";
    // 35 points finished the three steps and the first loop step. The new loop would make its 1000
    // coins worth 1, so everything earned is paid at its old worth when the change arrives.
    change(
        R"("_loopingSteps": [{ "_stepGoal": 5, "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 1 }] }])");
    EXPECT_EQ(WonCoins(), 10 + 20 + 30 + 1000);
    EXPECT_EQ(WonHammers(), 1 + 2 + 3);
}

TEST_F(SeasonPassTest, SeasonWithoutLoopEndsAtItsLastStep)
{
    Begin(R"(, "_loopingSteps": [])");
    BuyPass();
    Play(99);
    Visit();
    EXPECT_EQ(Progress().LastCompletedStepIndex, 2);
    EXPECT_EQ(Progress().LoopRewardsToClaim, 0);
    Season().CollectAllRewards();
    EXPECT_FALSE(Season().HasRewardsToClaim());
}

TEST_F(SeasonPassTest, PlayersWithoutThePassHearOfItAfterItsFirstSkinsAndAtTheEnd)
{
    std::string steps;
    // Skins sit at steps 4, 9, 14, 19, 24 and 29, and each step takes one point.
    for (int step = 0; step < 30; ++step)
        steps += fmt::format(R"({}{{ "_stepGoal": 1, "_stepRewards": [{{ "RewardQuantity": 1 }}],
                                    "_vipStepRewards": [{{ "EventReward": "{}", "RewardQuantity": 1 }}] }})",
                             step ? ", " : "", step % 5 == 4 ? "IdleSkin" : "Coins");
    Begin(R"(, "_purchaseReminderDialogKey": "SeasonPassReminder", "_eventSteps": [)" + steps + "]");
    struct Case
    {
        int Completed;
        int Reminded;
        int Index; // 0: nothing is said
    };
    // The first two skins bring reminders 1 and 2, and the last step brings 3. At 8, after a
    // reminder at 4, there is no new skin; at 14 the third skin is passed over. 29 after 29 is
    // silent, so the end is told once.
    for (const Case& player : {Case{3, -1, 0}, {4, -1, 1}, {8, 4, 0}, {9, 4, 2}, {14, 9, 0}, {29, 9, 3}, {29, 29, 0}})
    {
        Progress().LastCompletedStepIndex = player.Completed;
        Progress().LastVipReminderIndex = player.Reminded;
        const int index = Season().SeasonPassEventInstance().GetReminderIndex(Season().SeasonPassEventData());
        EXPECT_EQ(Season().ShouldRemindVipPurchase() ? index : 0, player.Index) << player.Completed;
    }
    Progress().LastVipReminderIndex = -1;
    Clock::SetUtc(DateTime::At(2030, 2, 2)); // when it can't be had any more
    EXPECT_FALSE(Season().ShouldRemindVipPurchase());
    // Back inside the season, so that only the pass can be the reason for the next silence.
    Clock::SetUtc(DateTime::At(2030, 1, 2));
    BuyPass();
    EXPECT_FALSE(Season().ShouldRemindVipPurchase());
}

// The game may end at any moment, while points arrive, rewards are taken or the pass is bought.
namespace
{
// One run of the game over a folder. The constructor builds the world again, so progress passes
// from one Session to the next through the preferences. WON, LOOPS and PAID are the test's own
// account, kept there beside the season's.
class Session
{
public:
    explicit Session(const std::filesystem::path& folder)
    {
        World::Clear();
        Preferences::Open(folder);
        Clock::SetUtc(DateTime::At(2030, 1, 2, 12));
        Object::Create(*Template::Find("boot/progression"));
        ProgressionHandler::Instance()->SetLevelsCompleted("Match3", 10);
        Json::Read(R"({"_localEventFiles": ["Season"]})", Object::Create("Events").Add<EventManager>());
        Object::Create("Readers").Add<RemoteEventRemoteConfig>();
        EventManager::Instance->Initialize(false);
        Visit(30);
    }

    // Returns an empty text when the accounts agree. Points lie in the steps, in the loop, or in
    // loop rewards already collected at 4 each. After 36 levels 252 points are won, 240 in the
    // steps and 12 in the loop; once three loop rewards are taken, 240 + 0 + 3 * 4 is still 252.
    std::string FindMistake() const
    {
        const SeasonPassEventSaveData& progress = GetSeason().SeasonPassProgress();
        const int won = Preferences::GetInteger("WON");
        int points = progress.TotalLoopProgress;
        int coins = 1000;
        for (const SeasonPassEventStepSaveData& step : progress.EventGoalProgress)
        {
            points += step.StepGoal;
            coins += step.StepRewardGiven ? 3 : 0;
            coins += step.VipStepRewardGiven ? 5 : 0;
        }
        const int loops = Preferences::GetInteger("LOOPS");
        if (points + loops * 4 != won)
            return fmt::format("{} points of {} are in the season", points + loops * 4, won);
        if (coins + loops * 7 != ProgressionHandler::Instance()->GetNumCoins())
            return fmt::format("the player has {} coins, not {}", ProgressionHandler::Instance()->GetNumCoins(),
                               coins + loops * 7);
        if (progress.IsVipActive != Preferences::Has("PAID"))
            return "he has paid for no pass, or has one for nothing";
        return "";
    }

    void Play() const
    {
        EventManager& events = *EventManager::Instance;
        SeasonPassEventOrganizer& season = GetSeason();
        season.CollectRewardStep(Track::STANDARD, season.GetCurrentStepIndex() - 1,
                                 EventRewardPresentationType::IMMEDIATE, ChestRewardType::None);
        World::Frame(1.0 / 60);
        // Counted before collecting, which uses up the claims, and only with the pass, as nothing
        // is paid without it. No frame may run between the count and the payment: FindMistake
        // would take a state with just one of them for a mistake. PAID and WON below follow their
        // events in the same way.
        Preferences::SetInteger("LOOPS",
                                Preferences::GetInteger("LOOPS") +
                                    (season.IsVipActive() ? season.SeasonPassProgress().LoopRewardsToClaim : 0));
        season.CollectAllLoopRewards();
        World::Frame(1.0 / 60);
        if (season.SeasonPassProgress().IsInLoopingRewards && !season.IsVipActive())
        {
            events.SaveIAPResults("Season", true, "seasonpass");
            Preferences::SetInteger("PAID", 1);
            World::Frame(1.0 / 60);
        }
        season.CollectRewardStep(Track::VIP, season.GetCurrentStepIndex() / 2, EventRewardPresentationType::IMMEDIATE,
                                 ChestRewardType::None);
        events.PauseEventUpdates(false);
        ProgressionHandler::SetString(StatDescriptions::LAST_GAME_MODE, "Match3");
        events.PrepareForInGameEvents();
        World::Frame(1.0 / 60);
        StatsCache& level = InGameStats::Instance->StatsCache;
        level.Set(ProgressionHandler::GetProgressKey("Match3"), 1);
        level.Set("RedGems", 7);
        events.SaveLastLevelEventProgress("NONE");
        Preferences::SetInteger("WON", Preferences::GetInteger("WON") + 7);
        World::Frame(1.0 / 60);
        Visit(30);
    }

private:
    // Inside Session this hides the GetSeason above, which writes the JSON.
    static SeasonPassEventOrganizer& GetSeason()
    {
        return dynamic_cast<SeasonPassEventOrganizer&>(*EventManager::Instance->GetEventOrganizer("Season"));
    }
    static void Visit(int frames)
    {
        EventManager::Instance->SetUpRunningEvents();
        EventManager::Instance->RunEventUpdates();
        for (int frame = 0; frame < frames; ++frame)
            World::Frame(1.0 / 60);
    }
};
}

TEST(KilledSeasonTest, LosesNoPointAndPaysNothingTwice)
{
    EventFiles files;
    std::string steps;
    // 60 steps of 4 take 240 points and a level gives 7, so the loop begins with the 35th level,
    // at 245. The pass is bought only then. The rewards name no type and are counted as coins.
    for (int step = 0; step < 60; ++step)
        steps +=
            std::string(step ? ", " : "") +
            R"({ "_stepGoal": 4, "_stepRewards": [{ "RewardQuantity": 3 }], "_vipStepRewards": [{ "RewardQuantity": 5 }] })";
    files.WriteText("Season",
                    GetSeason(R"(, "_loopingSteps": [{ "_stepGoal": 4, "_stepRewards": [{ "RewardQuantity": 7 }] }],
                                            "_eventSteps": [)" +
                              steps + "]"));
    KilledSessions::Run(
        "VELMORA_KILLED_SEASONS",
        [](const std::filesystem::path& folder, unsigned) { return std::make_unique<Session>(folder); },
        [](Session& session) { session.Play(); });
}
