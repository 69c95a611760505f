/*
 * Follows a player's lives, coins, stars, streaks, items and level counts through the real
 * progression template, with preferences in a folder of its own and a clock set by hand.
 * EnterLevel and Finish play one level: entering takes a life and sets the streaks aside,
 * finishing writes a win into the tally and has it added to the stored progress. Restart saves,
 * clears the world and builds it again from the folder, which shows what outlasts a session.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/world/Template.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/loyalty/sweepstakes/SweepstakesRegistrar.h"
#include "game/match3/session/Match3GameSettings.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <filesystem>
#include <unistd.h>

namespace
{
using namespace std::string_literals;

// Start sets the clock to this moment, so times in the tests are counted from here.
const DateTime Noon = DateTime::At(2030, 5, 17, 12);

// A cloud service that answers locally: it notes scores, counts saves and can refuse a score. On
// creation it puts itself in the place of the handler and of both services.
class ServerOfTest : public Common::CloudServiceHandler, Common::ICloudIOService, Common::ILeaderboardService
{
public:
    std::vector<std::int64_t> Scores;
    int Saves = 0;
    bool RefusesScores = false;

    Task<> Initialize() override { return Task<>::Of(); }
    Task<> SaveDataBySubscriberKeysAsync(std::vector<std::string>, bool, bool, bool) override
    {
        ++Saves;
        return Task<>::Of();
    }
    Task<> UpdateLeaderboardAsync(std::string, std::int64_t score) override
    {
        // Noted before the wait, so a refused score is recorded too. The refusal comes a frame
        // later, when the caller has already gone on.
        Scores.push_back(score);
        co_await NextFrame{};
        if (RefusesScores)
            throw std::runtime_error("no such leaderboard");
    }
    void OnCreated() override
    {
        Instance = this;
        // The interfaces are private bases, so the conversion to them compiles only inside this
        // class.
        CloudIOService = this;
        LeaderboardService = this;
    }
};

// The player as the game starts with them: the template of the boot scene.
class Progression : public WorldTest
{
protected:
    Progression()
    {
        // An earlier process with the same id may have left its folder behind.
        std::filesystem::remove_all(_folder);
        Start();
    }
    ~Progression() override { std::filesystem::remove_all(_folder); }
    void Start()
    {
        // The preferences must be open before the template is created, because the progression
        // objects read them.
        Preferences::Open(_folder);
        Object::Create(*Template::Find("boot/progression"));
        Clock::SetUtc(Noon);
    }
    void Restart()
    {
        // Read first, because Start puts the clock back to noon.
        const DateTime now = Clock::GetUtcNow();
        Preferences::Save();
        World::Clear();
        Start();
        Clock::SetUtc(now);
    }

    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }
    static Common::StatsCache& Tally() { return Common::InGameStats::Instance->StatsCache; }
    static Common::NewLivesTimerManager& Timer() { return *Common::NewLivesTimerManager::Instance; }

    static void EnterLevel(const std::string& mode = "Match3")
    {
        // Takes the life. The next call caches the streaks and counts them as lost until
        // SetWinStreaks brings them back, and the tally is emptied last so that it holds this
        // level alone.
        Player().PrepareToEnterLevel(mode, "level");
        Player().SetAndCacheWinStreaks();
        Tally().Clear();
    }
    static void Finish(bool won, const std::string& mode = "Match3")
    {
        // A win is one level, one star and the life paid on entering. The s suffix gives the list
        // one element type, std::string, without which it would not compile.
        if (won)
            for (const std::string& key : {Player().GetProgressKey(mode), "NUM_STARS"s, "NUM_LIVES"s})
                Tally().Set(key, 1);
        Player().SetWinStreaks(won);
        // Moves the tally into the stored progress, so the win must be in it by now.
        Player().HandleProgression();
    }

private:
    // The process id keeps test programs that run side by side out of each other's files.
    const std::filesystem::path _folder =
        std::filesystem::temp_directory_path() / fmt::format("velmora-progression-{}", getpid());
};
}

TEST_F(Progression, NewPlayerEntersALevelAndTheLifeGrowsBack)
{
    EXPECT_EQ(Player().GetNumCoins(), 1000);
    EXPECT_EQ(Player().GetNumStars(), 0);
    EXPECT_EQ(Player().GetNumLives(), 5);

    EnterLevel();
    EXPECT_EQ(Player().GetNumLives(), 4);
    EXPECT_EQ(Timer().GetLivesRegenTimeRemaining().TotalMinutes(), 30);

    // Exactly 30 minutes are enough. With all five lives back the countdown ends and its start
    // time is cleared.
    Clock::SetUtc(Noon + TimeSpan::FromMinutes(30));
    Step();
    EXPECT_EQ(Timer().LivesState().NumLives, 5);
    EXPECT_FALSE(Timer().LivesState().LivesRegenRunning());
    EXPECT_EQ(Player().GetLivesRegenerationStartTime(), DateTime{});
}

// Match-3 has run out of levels and plays random ones; the player is on a winning streak.
TEST_F(Progression, RichesNeverTurnIntoADebt)
{
    // Adding 50 to Most - 1 would overflow an int, so each count has to stop at the largest value.
    constexpr int Most = std::numeric_limits<int>::max();
    for (const char* key : {"NUM_COINS", "NUM_STARS", "NUM_LIVES", "NUM_BOOST1", "NUM_POWERUP1"})
        Preferences::SetInteger(key, Most - 1);
    Player().AddCoins("gift", 50);
    Player().AddStars("gift", 50);
    Player().UpdateLives("gift", 50);
    Player().UpdateBoost(1, 50);
    Player().UpdatePowerup(1, 50);
    for (const char* key : {"NUM_COINS", "NUM_STARS", "NUM_LIVES", "NUM_BOOST1", "NUM_POWERUP1"})
        EXPECT_EQ(Preferences::GetInteger(key), Most) << key;
}

TEST_F(Progression, NegativeCountsLeaveAWayIntoALevel)
{
    Player().SetLivesRegenerationStartTime(Noon);
    // The smallest int stands for any damaged count. Lives read as 0 and the random level as 1.
    for (const char* key : {"NUM_LIVES", "MATCH3_LEVELS_COMPLETED", "RANDOM_LEVEL"})
        Preferences::SetInteger(key, std::numeric_limits<int>::min());
    EXPECT_EQ(Player().GetNumLives(), 0);
    EXPECT_EQ(Player().GetRandomLevel(), 1);
    EXPECT_TRUE(Player().HasLevelAvailable("Match3"));
    Clock::SetUtc(Noon + TimeSpan::FromMinutes(30));
    EXPECT_TRUE(Player().RegenerateLives());
    // The life is added to 0 and not to the stored negative number, which would still leave none.
    EXPECT_EQ(Player().GetNumLives(), 1);
}

TEST_F(Progression, ALevelOfAnotherModeCountsForItselfAlone)
{
    Player().SetLevelsCompleted("Match3", Player().GetMaxLevel("Match3"));
    Preferences::SetInteger("WIN_STREAK", 3);
    Preferences::SetInteger("TOTAL_WIN_STREAK", 7);
    // One win and one loss in another mode: the win brings 50 coins, a star and a level, and
    // neither touches the match-3 streaks.
    for (const bool won : {true, false})
    {
        EnterLevel("BlockBlast");
        EXPECT_EQ(Player().GetTotalWinStreak(), 7);
        // Set after EnterLevel, which empties the tally.
        Tally().Set("NUM_COINS", won ? 50 : 0);
        Finish(won, "BlockBlast");
    }
    EXPECT_EQ(Player().GetLevelsCompleted("BlockBlast"), 1);
    EXPECT_EQ(Player().GetLevelsCompleted("Match3"), Player().GetMaxLevel("Match3"));
    EXPECT_EQ(Player().GetNumCoins(), 1050);
    EXPECT_EQ(Player().GetNumStars(), 1); // random match-3 levels bring none
    EXPECT_EQ(Player().GetBonusWinStreak(), 3);
    EXPECT_EQ(Player().GetTotalWinStreak(), 7);
    EXPECT_EQ(Player().GetJamSessionLevelsCompleted(), 0);
    EXPECT_FALSE(Player().IsInRandomMode("BlockBlast"));
}

TEST_F(Progression, LivesDueWhileAwayComeAtOnceUpToTheMaximum)
{
    struct Case
    {
        int MinutesAway, Lives, MinutesLeft;
    };
    // A life takes 30 minutes. Away for 40, one has come and 10 minutes count towards the next, so
    // 20 are left. In 95 minutes three fall due, but from 3 only two fit. After 29 none has come
    // and 1 minute is left.
    for (const Case& away : {Case{40, 4, 20}, Case{95, 5, 0}, Case{29, 3, 1}})
    {
        Preferences::SetInteger("NUM_LIVES", 3);
        Preferences::SetText("LIVES_REGEN_START_TIME", (Noon - TimeSpan::FromMinutes(away.MinutesAway)).ToText());
        Restart();
        Clock::SetUtc(Noon);
        Timer().UpdateState();
        Step();
        EXPECT_EQ(Player().GetNumLives(), away.Lives) << away.MinutesAway;
        // With full lives nothing is being counted down, so a negative remainder is taken as 0.
        const double left = std::max(0.0, Timer().GetLivesRegenTimeRemaining().TotalMinutes());
        EXPECT_NEAR(left, away.MinutesLeft, 0.01) << away.MinutesAway;
    }
}

// By a month, or by the hours between the local time and UTC.
TEST_F(Progression, AClockThatWasSetBackStopsNoLives)
{
    constexpr int lives = 5;
    DateTime now = Noon;
    for (const TimeSpan ahead : {TimeSpan::FromDays(40), TimeSpan::FromHours(2)})
    {
        // The life is lost while the clock runs ahead, so after it is set back the countdown's
        // start lies in the future.
        Clock::SetUtc(now + ahead);
        EnterLevel();
        Clock::SetUtc(now);
        Restart();
        EXPECT_EQ(Player().GetNumLives(), lives - 1);
        // The wait is cut to one full life, where plain subtraction would give 40 days or two
        // hours more.
        EXPECT_EQ(Player().GetLivesRegenerationTimeRemaining(), TimeSpan::FromMinutes(30));
        Timer().UpdateState();
        // The time moves on for the second round as well, which then starts with all lives again.
        Clock::SetUtc(now = now + TimeSpan::FromMinutes(31));
        Step();
        EXPECT_EQ(Player().GetNumLives(), lives);
    }
}

TEST_F(Progression, ALifeLostOrBoughtMeanwhileNeverRestartsTheCountdown)
{
    EnterLevel();
    Clock::SetUtc(Noon + TimeSpan::FromMinutes(10));
    EnterLevel();
    Player().AddLivesWithMaximum(1, "shop");
    EXPECT_EQ(Player().GetNumLives(), 4);
    // The countdown still runs from the loss at noon: 30 minutes less the 10 that have passed.
    // Neither the second loss nor the bought life moves it.
    EXPECT_EQ(Timer().GetLivesRegenTimeRemaining().TotalMinutes(), 20);
}

TEST_F(Progression, BoughtLivesMayExceedTheMaximum)
{
    Player().UpdateLives("shop", 3);
    EXPECT_EQ(Player().GetNumLives(), 8);
    // Already above the maximum, so nothing is added, and the surplus is not cut down to 5 either.
    Player().AddLivesWithMaximum(2, "event");
    EXPECT_EQ(Player().GetNumLives(), 8);
}

TEST_F(Progression, InfiniteLivesFillUpFirstThenCostAndReturnNone)
{
    Preferences::SetInteger("NUM_LIVES", 2);
    Player().SetInfiniteEndTime("INFINITE_LIVES_END_TIME", 30);
    EXPECT_EQ(Player().GetNumLives(), 5);
    // Time bought while the timer runs is added to its end: 30 and 60 minutes make 90.
    Player().SetInfiniteEndTime("INFINITE_LIVES_END_TIME", 60);
    EXPECT_EQ(Player().GetInfiniteEndTime("INFINITE_LIVES_END_TIME"), Noon + TimeSpan::FromMinutes(90));

    EnterLevel();
    EXPECT_EQ(Player().GetNumLives(), 5);
    EXPECT_TRUE(Timer().LivesState().InfiniteLivesRunning);

    // Set below the maximum so that a life wrongly returned would show. The level was entered for
    // free, so the win gives none back, although the timer has run out by then.
    Preferences::SetInteger("NUM_LIVES", 4);
    Clock::SetUtc(Noon + TimeSpan::FromMinutes(91));
    Finish(true);
    EXPECT_EQ(Player().GetNumLives(), 4);
    Timer().OnPlayerChanged(); // to one who has none
    EXPECT_FALSE(Timer().LivesState().InfiniteLivesRunning);
}

TEST_F(Progression, PlayerOfAnEarlierVersionStartsWithFullLives)
{
    Preferences::SetInteger("NUM_LIVES", 1);
    // This key marks the earlier version. Finding it fills up the lives, and it is then removed.
    Preferences::SetText("LIVES_REGEN_END_TIME", "05/17/2030 13:00:00");
    Restart();
    EXPECT_EQ(Player().GetNumLives(), 5);
    EXPECT_FALSE(Preferences::Has("LIVES_REGEN_END_TIME"));
}

TEST_F(Progression, WonLevelCountsAndReturnsTheLifeLostOneKeepsIt)
{
    Player().SetLevelsCompleted("Match3", 11);
    EnterLevel();
    Finish(true);
    EXPECT_EQ(Player().GetLevelsCompleted("Match3"), 12);
    EXPECT_EQ(Player().GetNumStars(), 1);
    EXPECT_EQ(Player().GetNumLives(), 5);
    EXPECT_EQ(Player().GetTotalWinStreak(), 1);

    EnterLevel();
    // The loss puts nothing in the tally, so the life taken on entering stays spent and both
    // streaks drop to 0.
    Finish(false);
    EXPECT_EQ(Player().GetLevelsCompleted("Match3"), 12);
    EXPECT_EQ(Player().GetNumStars(), 1);
    EXPECT_EQ(Player().GetNumLives(), 4);
    EXPECT_EQ(Player().GetTotalWinStreak(), 0);
    EXPECT_EQ(Player().GetBonusWinStreak(), 0);
}

// What was bought comes on top of what the player has, whenever he bought it.
TEST_F(Progression, AWinCostsNoLifeThatWasBought)
{
    // Entering takes one life and a win returns it, unless it has grown back to the full or
    // endless lives have filled it up. For 4, 31 minutes and 1 bought: 3 after entering, 4 with
    // the bought one, 5 after the wait, 6 after the win. For 5 and 31 minutes: 4, then 5 again,
    // and the win adds none.
    const struct
    {
        const char* What;
        int Before, MinutesInLevel, BoughtInLevel, After;
        bool IsInfiniteInLevel = false;
    } levels[] = {
        {"bought before", 9, 0, 0, 9},
        {"bought during a full life", 5, 0, 5, 10},
        {"bought above the maximum", 9, 0, 5, 14},
        {"bought below it", 2, 0, 1, 3},
        {"grown back to the full", 5, 31, 0, 5},
        {"grown back, and some bought", 5, 31, 5, 10},
        {"grown, but not to the full", 2, 31, 0, 3},
        {"bought, then grown to the full", 4, 31, 1, 6},
        {"endless since", 9, 0, 0, 9, true},
        {"filled up and endless since", 3, 0, 0, 5, true},
    };
    for (const auto& level : levels)
    {
        SCOPED_TRACE(level.What);
        Preferences::SetInteger("NUM_LIVES", level.Before);
        // Clears the countdown and the endless timer that the row before may have left running.
        Player().ExpireLivesRegen();
        Preferences::Delete("INFINITE_LIVES_END_TIME");
        EnterLevel();
        Player().UpdateLives("shop", level.BoughtInLevel);
        if (level.IsInfiniteInLevel)
            Player().SetInfiniteEndTime("INFINITE_LIVES_END_TIME", 30);
        Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromMinutes(level.MinutesInLevel));
        // The timer has to see the new time before the level ends, or lives that grew meanwhile
        // would not be counted yet.
        Timer().UpdateState();
        Step();
        Finish(true);
        EXPECT_EQ(Player().GetNumLives(), level.After);
    }
}

TEST_F(Progression, EveryWonLevelCountsInThePrizeDraws)
{
    Object::Create("Sweepstakes").Add<SweepstakesRegistrar>();
    SweepstakesData draw;
    draw.id = "picnic";
    draw.active = true;
    draw.plays_per_submit = 1;
    SweepstakesRegistrar::CurrentSweepstakesConfig.emplace().sweepstakes = {draw};
    SweepstakesRegistrar::RegisterEmail("ann@example.com");
    int wins = 0;
    // Each mode is lost once and then won once; the count must stand still after the loss and rise
    // by one after the win, to 5 in the end.
    for (const char* mode : {"Match3", "BlockBlast", "BubblePop", "Bingo", "Solitaire"})
        for (const bool won : {false, true})
        {
            EnterLevel(mode);
            Finish(won, mode);
            wins += won;
            EXPECT_EQ(Preferences::GetInteger("SWTEEC_picnic"), wins) << mode;
        }
    // The configuration is static and would otherwise reach the tests that follow in this process.
    SweepstakesRegistrar::CurrentSweepstakesConfig.reset();
}

TEST_F(Progression, EveryModeKeepsItsOwnCount)
{
    Player().SetLevelsCompleted("Match3", 11);
    EnterLevel("Bingo");
    Finish(true, "Bingo");
    EXPECT_EQ(Player().GetLevelsCompleted("Bingo"), 1);
    EXPECT_EQ(Player().GetLevelsCompleted("Match3"), 11);
    // The total adds up the modes: 11 and 1.
    EXPECT_EQ(Player().GetTotalLevelsCompleted(), 12);
}

TEST_F(Progression, LevelThatIsNeverFinishedEndsTheStreaksAndTheLifeStaysSpent)
{
    Preferences::SetInteger("WIN_STREAK", 3);
    Preferences::SetInteger("TOTAL_WIN_STREAK", 5);
    EnterLevel();
    // Ends the session in the middle of the level, so SetWinStreaks never comes to bring the
    // cached streaks back.
    Restart();
    EXPECT_EQ(Player().GetBonusWinStreak(), 0);
    EXPECT_EQ(Player().GetTotalWinStreak(), 0);
    EXPECT_EQ(Player().GetNumLives(), 4);
}

TEST_F(Progression, BonusStreakIsLockedUntilItsLevel)
{
    // The first level at which the bonus streak counts. With first - 2 levels completed the player
    // is still on the one before it.
    const int first = Common::GameModeSettings::GetSettings<Match3::Match3GameSettings>("Match3")->MinWinStreakLevel;
    struct Case
    {
        int Completed;
        bool Won;
        int Bonus, Total;
    };
    // Below that level the bonus reads 1 whether won or lost. From it on, a win makes 3 into 4 and
    // a loss makes it 0. The total streak has no such lock: 5 becomes 6 or 0.
    for (const Case& level : {Case{first - 2, true, 1, 6}, Case{first - 2, false, 1, 0}, Case{first - 1, true, 4, 6},
                              Case{first - 1, false, 0, 0}})
    {
        Player().SetLevelsCompleted("Match3", level.Completed);
        Preferences::SetInteger("WIN_STREAK", 3);
        Preferences::SetInteger("TOTAL_WIN_STREAK", 5);
        Player().SetAndCacheWinStreaks();
        Player().SetWinStreaks(level.Won);
        EXPECT_EQ(Player().GetBonusWinStreak(), level.Bonus) << level.Completed << level.Won;
        EXPECT_EQ(Player().GetTotalWinStreak(), level.Total) << level.Completed << level.Won;
    }
}

TEST_F(Progression, CoinsAreSpentOnlyWhenTheySuffice)
{
    // One coin too many: the purchase is refused whole, and nothing is noted as spent. Exactly
    // 1,000 is allowed and leaves 0.
    Player().SpendCoins("hat", 1001);
    EXPECT_EQ(Player().GetNumCoins(), 1000);
    EXPECT_EQ(Tally().Get("NUM_COINS_SPENT", 0), 0);
    Player().SpendCoins("hat", 1000);
    EXPECT_EQ(Player().GetNumCoins(), 0);
    EXPECT_EQ(Tally().Get("NUM_COINS_SPENT", 0), 1000);
}

TEST_F(Progression, BoosterIsFreeWhileItsTimerRuns)
{
    Player().UpdateBoost(1, 3);
    Player().UseBoost(1, 1);
    EXPECT_EQ(Player().GetBoostCount(1), 2);
    EXPECT_EQ(Tally().Get("NUM_BOOST1", 0), 1);

    Player().UpdateBoost(2, 3);
    // While this runs, using booster 2 leaves its stock at 3, but the tally counts the use just as
    // it did for booster 1.
    Player().SetInfiniteEndTime("INFINITE_BOOST_END_TIME2", 10);
    Player().UseBoost(2, 1);
    EXPECT_EQ(Player().GetBoostCount(2), 3);
    EXPECT_EQ(Tally().Get("NUM_BOOST2", 0), 1);

    // Taking 5 from 2 stops at 0.
    Player().UpdateBoost(1, -5);
    EXPECT_EQ(Player().GetBoostCount(1), 0);
}

TEST_F(Progression, UnlockAwardComesOnce)
{
    Player().UnlockPowerup(3, 2);
    Player().UnlockPowerup(3, 2);
    // The award must be remembered in the saved preferences, so that the call after the restart
    // gives nothing either.
    Restart();
    Player().UnlockPowerup(3, 2);
    EXPECT_EQ(Player().GetPowerupCount(3), 2);
}

TEST_F(Progression, ItemsAreNamedByTheLastMode)
{
    // Before a mode has been entered the match-3 names apply.
    EXPECT_EQ(Player().BoostNumberToItemID(2), "match3_bomb");
    Player().PrepareToEnterLevel("BubblePop", "level");
    EXPECT_EQ(Player().BoostNumberToItemID(2), "bubblepop_full_line");
    // Where there is no name for a number, the key of its count is returned.
    EXPECT_EQ(Player().PowerupNumberToItemID(9), "NUM_POWERUP9");
}

TEST_F(Progression, JamSessionFollowsTheLastLevel)
{
    const int last = Player().GetMaxLevel("Match3");
    Player().SetLevelsCompleted("Match3", last - 1);
    EXPECT_FALSE(Player().IsInRandomMode("Match3"));
    // Progress from before the last level, which must be gone once that level is won.
    Player().SetJamSessionLevelsCompleted(3);

    EnterLevel();
    Finish(true);
    EXPECT_TRUE(Player().IsInRandomMode("Match3"));
    EXPECT_EQ(Player().GetJamSessionLevelsCompleted(), 0);

    // Ten wins in random mode: the box stops at 8 while the total of wins goes on to 10. Random
    // levels are drawn from 6 up to the last one.
    for (int level = 1; level <= 10; ++level)
    {
        EnterLevel();
        Finish(true);
        EXPECT_EQ(Player().GetJamSessionLevelsCompleted(), std::min(level, 8));
        EXPECT_EQ(Player().GetJamSessionTotalLevelsWon(), level);
        EXPECT_GT(Player().GetRandomLevel(), 5);
        EXPECT_LE(Player().GetRandomLevel(), last);
    }
    EXPECT_EQ(Player().GetLevelsCompleted("Match3"), last);
    // The star of the last regular level; the ten random wins added none.
    EXPECT_EQ(Player().GetNumStars(), 1);

    Player().SetLevelsCompleted("Match3", last - 1); // an update brought a level
    EnterLevel();
    Finish(true);
    EXPECT_TRUE(Player().IsJamSessionComplete()); // and the full box still waits
}

TEST_F(Progression, RefusedScoreStopsNeitherTheJamSessionNorTheSave)
{
    auto& server = Object::Create("Server").Add<ServerOfTest>();
    server.RefusesScores = true;
    Player().SetLevelsCompleted("Match3", Player().GetMaxLevel("Match3") - 1);
    EnterLevel();
    Finish(true);
    Tally().Clear(); // as the main menu does while the server still answers
    // Gives the refusal time to arrive. What follows the score, the first random level and a
    // single save, must happen all the same.
    Step(5);
    EXPECT_EQ(server.Scores, std::vector<std::int64_t>{Player().GetMaxLevel("Match3") + 1});
    EXPECT_TRUE(Preferences::Has("RANDOM_LEVEL"));
    EXPECT_EQ(server.Saves, 1);
}
REGISTER_COMPONENT(ServerOfTest)

// Each mode tells of its win once; should two parts of one ever do so, the player has no more of it.
TEST_F(Progression, AWinCountsOnce)
{
    EnterLevel("BlockBlast");
    const std::string key = Player().GetProgressKey("BlockBlast");
    // A lost attempt that is then continued brings nothing, though 50 coins are passed along.
    Player().FinishLevel(key, false, 50); // continued after all
    EXPECT_EQ(Player().GetNumCoins(), 1000);
    // The second round repeats the same win and must leave all the numbers where the first one put
    // them.
    for (int times = 0; times < 2; ++times)
    {
        Player().FinishLevel(key, true, 50);
        Player().HandleProgression();
        EXPECT_EQ(Player().GetNumCoins(), 1050);
        EXPECT_EQ(Player().GetNumStars(), 1);
        EXPECT_EQ(Player().GetNumLives(), 5);
        EXPECT_EQ(Player().GetLevelsCompleted("BlockBlast"), 1);
    }
}
