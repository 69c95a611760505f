// The device's clock was wrong for a while. Once it is right, the player has what he had, and what runs today runs.

#include "EventsTest.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/events/leaderboard/LeaderboardEventOrganizer.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <regex>

using namespace Common;

namespace
{
// One kind of event for the tests to run through. Fields is a piece of JSON that Write puts after
// the type, with NAME in it replaced by the event's own name. An empty Product means that
// MakeProgress buys nothing.
struct TimedEvent
{
    std::string Name;
    std::string Fields;
    std::string Product; // what is bought of it
};

// A test plays out several sessions by calling StartAndVisit with different errors of the clock,
// in days, around one fixed right time. Write has to come first: it sets Name and IsOffer, by
// which Get, GetState and GetPossessions find and read the event.
class WrongClockTest : public EventsTest
{
protected:
    // Read day first, a run lasts seven days and the next follows at once. Noon on 2 January 2030
    // is 2193 days after the first start, that is 313 weeks and two days, so the present run is
    // two and a half days old and has four and a half left.
    const std::string Weeks = R"("_startTimeUTC": "01/01/2024 12:00 AM", "_endTimeUTC": "08/01/2024 12:00 AM",
                                 "_repeatCooldown": "0.00:00:00", "_repeatAmount": -1, )";
    // The goals fit the numbers played: Play(5) leaves the first step open, while Play(12)
    // completes it and puts two into the second.
    const std::string Steps = R"("_eventSteps": [
        { "ProductID": "first", "_stepGoal": 10, "_stepRewards": [{ "RewardQuantity": 100 }] },
        { "ProductID": "second", "_stepGoal": 10, "_stepRewards": [{ "RewardQuantity": 100 }] }])";
    // The order counts at both ends: tests take the plain collection event with Kinds.front() and
    // the season pass with Kinds.back(). New kinds belong in between.
    const std::vector<TimedEvent> Kinds = {
        {"CollectionEventDataScriptableObject", R"("_eventGoal": "RedGems", )" + Weeks + Steps, ""},
        {"CollectionEventDataScriptableObject",
         R"("_eventGoal": "RedGems", "_leaderboardModeEventId": "NAME_LeaderboardMode", )" + Weeks + Steps, ""},
        {"LeaderboardEventDataScriptableObject",
         Weeks + R"("_modeType": "WIN_STREAK", "_leaderboardModeEventId": "NAME_LeaderboardMode")", ""},
        {"IAPSaleEventDataScriptableObject", Weeks + R"("_numStepsForCompletion": 2, )" + Steps, "first"},
        {"IAPInitialOfferEventDataScriptableObject",
         Weeks + R"("_eventDuration": "3.00:00:00", "_numStepsForCompletion": 2, )" + Steps, "first"},
        {"IAPTreasureEventDataScriptableObject", Weeks + Steps, "first"},
        {"WatchAdsEventDataScriptableObject", Weeks + Steps, ""},
        {"ReferAFriendScriptableObject", Weeks + Steps, ""},
        {"SeasonPassEventScriptableObject",
         R"("_startingDate": "01/2024", "_startingTimeUTC": "12:00 AM", "_repeatMonthlyIndefinitely": true,
            "_gameMode": "Match3", "_eventGoal": "RedGems", "_eventSubType": "SeasonPass1", )" +
             Steps,
         "seasonpass"},
    };
    std::string Name;
    bool IsOffer = false; // to new players, for three days from when they see it first

    WrongClockTest() { StartCloud(); }
    // Each call makes a new name, Event1, Event2 and so on, so that no case in a loop meets what
    // an earlier one saved under its name. A leaderboard id follows along: NAME_LeaderboardMode
    // becomes Event3_LeaderboardMode.
    void Write(const TimedEvent& kind)
    {
        Files.Names.clear();
        IsOffer = kind.Name == "IAPInitialOfferEventDataScriptableObject";
        Name = "Event" + std::to_string(++_count);
        Files.WriteText(Name, "{ \"_eventDataType\": \"" + kind.Name + "\", " +
                                  std::regex_replace(kind.Fields, std::regex("NAME"), Name) + " }");
    }
    void StartAndVisit(double clockAhead = 0)
    {
        // The clock is set before Start, so that the session already begins with the wrong time. A
        // negative value puts it behind: -1 gives noon on 1 January 2030.
        Clock::SetUtc(DateTime::At(2030, 1, 2, 12) + TimeSpan::FromDays(clockAhead));
        Start();
        Visit();
    }
    // Kinds advance in different ways, by play, by a manual report, by a race result or by a
    // purchase, so each is given what applies to it.
    void MakeProgress(const TimedEvent& kind) const
    {
        Play(5);
        Visit();
        if (kind.Name == "WatchAdsEventDataScriptableObject")
            Get()->UpdateEventProgress_Manual();
        // The cast gives null for an organizer of another type, and also for a missing one, so
        // other kinds pass by.
        if (auto* race = dynamic_cast<LeaderboardEventOrganizer*>(Get()))
            race->LeaderboardMode()->UpdateEventProgress(4, true);
        if (!kind.Product.empty())
            Events().SaveIAPResults(Name, true, kind.Product);
        Step(60);
    }
    BaseEventOrganizer* Get() const { return Events().GetEventOrganizerFromAll(Name); }
    // All that the player has in it. When an offer was shown last doesn't matter, nor which three days are its own.
    std::string GetPossessions() const
    {
        // What is cut out runs from the key's end through the value, so two texts that differ just
        // in such a date become equal. The raw string needs its own delimiter because the pattern
        // for offers contains a bracket followed by a quote, which would end a plain one.
        const std::string run = Get() ? Get()->BaseEventInstance().GetRun() + Get()->GetSecondData() : "none";
        return std::regex_replace(
            run, std::regex(IsOffer ? R"re((PopupDate|TimeUTC)":"[^"]*)re" : R"re(PopupDate":"[^"]*)re"), "");
    }
    // The shift is how wrong the clock was before; by now it is right again. With four and a half
    // days left in the run, a clock 8 days ahead has seen the race end, while one that was a day
    // ahead has not. For a finished race the possessions are not compared.
    void ExpectToGoOn(const TimedEvent& kind, double shift, const std::string& possessions) const
    {
        // Its board has closed, and the prize was paid.
        const bool isRaceOver = kind.Name == "LeaderboardEventDataScriptableObject" && shift > 5;
        EXPECT_EQ(GetState(), isRaceOver ? "Completed" : "Running");
        EXPECT_TRUE(isRaceOver || GetPossessions() == possessions) << GetPossessions() << '\n' << possessions;
    }
    // Tells a missing organizer from one that exists but has no run at the present time. The
    // state's own name is given just while the event is running.
    std::string GetState() const
    {
        return !Get() ? "gone" : Get()->IsRunning() ? std::string(NameOf(Get()->CurrentState())) : "at another time";
    }

private:
    int _count = 0;
};

// A day either way stays within the weekly run, 8 days reach another week. For the monthly season
// 8 days ahead is still January, but 8 days behind is 25 December and so another season.
constexpr double Shifts[] = {1, 8, 365, -1, -8, -365}; // days
}

TEST_F(WrongClockTest, WhatThePlayerHadComesBack)
{
    for (const TimedEvent& kind : Kinds)
        for (const double shift : Shifts)
        {
            SCOPED_TRACE(fmt::format("{} with {}, {} days", kind.Name, kind.Product, shift));
            Write(kind);
            StartAndVisit();
            // A failed ASSERT leaves the whole test, not just this round of the loop, and the
            // trace above tells which case it was.
            ASSERT_EQ(GetState(), "Running");
            MakeProgress(kind);
            const std::string before = GetPossessions();
            StartAndVisit(shift);
            // Right twice in a row: the second start shows that what the first brought back was
            // also saved.
            StartAndVisit();
            StartAndVisit();
            ExpectToGoOn(kind, shift, before);
        }
}

TEST_F(WrongClockTest, WhatRunsTodayRuns)
{
    // The other way round from the test above: the progress is made under the wrong clock, and the
    // run of the right time must be open all the same.
    for (const TimedEvent& kind : Kinds)
        for (const double shift : Shifts)
        {
            SCOPED_TRACE(fmt::format("{} with {}, {} days", kind.Name, kind.Product, shift));
            Write(kind);
            // Write has to run before this check, since it sets IsOffer. An offer first seen a day
            // early still has two of its three days left, so the shift of -1 is tested too.
            if (IsOffer && shift < -3)
                continue; // it has had its days
            StartAndVisit(shift);
            ASSERT_EQ(GetState(), "Running");
            MakeProgress(kind);
            StartAndVisit();
            EXPECT_EQ(GetState(), "Running");
        }
}

// The time server answers while the menu is open.
TEST_F(WrongClockTest, AClockPutRightInTheMenuChangesTheRunsAtOnce)
{
    for (const TimedEvent& kind : Kinds)
        for (const double shift : Shifts)
        {
            SCOPED_TRACE(fmt::format("{} with {}, {} days", kind.Name, kind.Product, shift));
            Write(kind);
            StartAndVisit();
            MakeProgress(kind);
            const std::string before = GetPossessions();
            StartAndVisit(shift);
            // Undoes the shift without a new start, so the running session itself has to change
            // back within the steps that follow.
            Wait(-shift);
            Step(300);
            ExpectToGoOn(kind, shift, before);
        }
}

// Visits at many other times, as by a clock whose battery is empty.
TEST_F(WrongClockTest, AClockThatJumpsTakesNothing)
{
    for (const TimedEvent& kind : Kinds)
    {
        SCOPED_TRACE(kind.Name);
        Write(kind);
        StartAndVisit();
        MakeProgress(kind);
        const std::string before = GetPossessions();
        // Not in order, so the clock jumps back as well as ahead. 31, 62, 93 and 124 days fall
        // into February, March, April and May, each with a season of its own.
        for (const double shift : {800, 31, 365, 62, 93, 700, 124, 400})
            StartAndVisit(shift);
        StartAndVisit();
        // One shift stands for all eight here, as it matters just whether it is above 5.
        ExpectToGoOn(kind, 800, before);
    }
}

TEST_F(WrongClockTest, AnOfferThatComesOnceIsBoughtOnce)
{
    const auto offer = std::ranges::find(Kinds, "IAPInitialOfferEventDataScriptableObject", &TimedEvent::Name);
    Write(*offer);
    StartAndVisit();
    StartAndVisit(-365);
    // Bought while the clock is a year behind, so the purchase has to be carried over to the offer
    // at the right time.
    MakeProgress(*offer);
    StartAndVisit();
    EXPECT_TRUE(Get()->IsStepCompleted(0));
}

TEST_F(WrongClockTest, ASeasonThatSeemedOverIsPaidOnce)
{
    const TimedEvent& season = Kinds.back();
    Write(season);
    StartAndVisit();
    const int coins = Player().GetNumCoins();
    Play(12);
    Visit();
    Events().SaveIAPResults(Name, true, season.Product);
    Step(60);
    // A year ahead the season is over, and its completed first step is paid out: 100 coins. Back
    // in the present, collecting everything must add nothing to that.
    StartAndVisit(365);
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
    StartAndVisit();
    auto& organizer = dynamic_cast<SeasonPassEventOrganizer&>(*Get());
    organizer.CollectAllRewards();
    EXPECT_TRUE(organizer.IsVipActive());
    // 12 played less the 10 of the first step leaves the player in the second one, whose index is
    // 1.
    EXPECT_EQ(organizer.GetCurrentStepIndex(), 1);
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
}

TEST_F(WrongClockTest, ASeasonThatWaitsForItsLastRewardsGoesOn)
{
    const TimedEvent& season = Kinds.back();
    Write(season);
    StartAndVisit();
    Play(12);
    Visit();
    // This is 2 February. The January season is kept for its unclaimed reward, but it isn't
    // running.
    StartAndVisit(31);
    EXPECT_EQ(GetState(), "at another time");
    Wait(-31);
    Step(30);
    EXPECT_EQ(GetState(), "Running");
    EXPECT_TRUE(Get()->HasRewardsToClaim());
}

// An ended season waits for its rewards to be taken, but not before one that was begun and paid for.
TEST_F(WrongClockTest, APassIsBackAtOnce)
{
    const TimedEvent& season = Kinds.back();
    Write(season);
    StartAndVisit();
    MakeProgress(season);
    const int coins = Player().GetNumCoins();
    // In the December season 12 are played, so it ends with 100 coins to give. They must be paid
    // without holding up the January season, whose pass was bought before.
    StartAndVisit(-8);
    Play(12);
    Visit();
    StartAndVisit();
    EXPECT_TRUE(dynamic_cast<SeasonPassEventOrganizer&>(*Get()).IsVipActive());
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
}

TEST_F(WrongClockTest, AFriendWasToldNowIfTheClockWasAhead)
{
    Write(*std::ranges::find(Kinds, "ReferAFriendScriptableObject", &TimedEvent::Name));
    StartAndVisit(365);
    Get()->UpdateEventProgress_Manual();
    StartAndVisit();
    EXPECT_FALSE(Get()->IsStepCompleted(0));
    // The wait counts from the return to the right time: at once the step is still open, and
    // little more than a day later the event is complete, not a year later.
    StartAndVisit(1.1);
    EXPECT_TRUE(Get()->IsCompleted());
}

TEST_F(WrongClockTest, TheServersCopyOfAnotherRunIsSetAside)
{
    Write(Kinds.front());
    StartAndVisit(365);
    Play(7);
    Visit();
    // This text plays the server's copy further down. Deleting the record makes the next start
    // begin without the seven.
    const std::string ahead = Preferences::GetText(Name);
    Preferences::Delete(Name);
    StartAndVisit();
    Play(3);
    Visit();
    // The rewards of the present run went with the player's former record, and so does what was marked in it.
    Events().UpdateLocalSaveData(Name, ahead, true);
    Visit();
    EXPECT_EQ(Find(Name)->CurrentState(), State::Running);
    // Neither the 3 of this run nor the 7 of the other one.
    EXPECT_EQ(Find(Name)->CollectionEventInstance().GetCumulativeStepProgress(1), 0);
    StartAndVisit(365);
    // The seven were kept for their own run and are there again when the clock reaches it.
    EXPECT_EQ(Find(Name)->CollectionEventInstance().GetCumulativeStepProgress(1), 7);
}
