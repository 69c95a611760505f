/*
 * Checks the parts beneath the events without playing levels: dates and spans, the schedule of
 * runs, validation, the record of each run, goal names and the ladder of steps. No test waits for
 * time to pass; those that depend on it set the clock and ask again. Most events are built from
 * JSON on top of one small step, and a kind of event made up here shows that a counter of its own
 * is kept for each run.
 */
#include "WorldTest.h"

#include "game/events/EventDates.h"
#include "game/events/EventKinds.h"
#include "game/events/EventRuns.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/kinds/StepLadder.h"

using namespace Common;

namespace
{
// Takes a date down to the minute and adds the seconds and the Z that the stored form demands. A
// mistyped date throws in value().
DateTime Read(const std::string& text)
{
    return EventDates::FromStored(text + ":00Z").value();
}

// Applies the fields as a change to a fresh event. One small step comes with them, since an event
// without steps counts as faulty; if the change is refused, the reason is shown from fault.
EventKinds::Data MakeEvent(const std::string& fields)
{
    std::string fault;
    const EventKinds::Data made = EventKinds::MakeData("CollectionEventDataScriptableObject", "Test");
    const EventKinds::Data event = EventKinds::Change(
        *made, R"({"_eventSteps": [{"_stepGoal": 1, "_stepRewards": [{}]}], )" + fields + "}", fault);
    EXPECT_TRUE(event) << fault;
    return event;
}

struct ShellsSaveData : SaveDataWithSteps<>
{
    int Shells = 0;
    FIELDS_OF(SaveDataWithSteps, Shells)
};

// A new kind of event, which counts in a field of its own.
class ShellsEvent : public EventWithRecord<ShellsSaveData>
{
public:
    int& Shells() { return _eventProgress.Shells; }
    bool AutomaticallyGiveRewards() const override { return true; }
};

class EventDataTest : public WorldTest
{
};
}

TEST_F(EventDataTest, RunsComeAndGoByTheirSchedule)
{
    struct Case
    {
        // Counts the runs after the first: 2 means three runs, on 4, 11 and 18 March, and -1 means
        // no end.
        int Repeats;
        const char* Now;
        bool IsRunning;
        bool IsPending;
        const char* Start;
        const char* End;
    };
    // Every Monday for a day.
    for (const Case& one :
         std::vector<Case>{{0, "2024-03-03 23:00", false, true, "2024-03-04 00:00", "2024-03-05 00:00"},
                           {0, "2024-03-04 00:00", true, false, "2024-03-04 00:00", "2024-03-05 00:00"},
                           {0, "2024-03-05 00:00", true, false, "2024-03-04 00:00", "2024-03-05 00:00"},
                           {0, "2024-03-06 00:00", false, false, "2024-03-04 00:00", "2024-03-05 00:00"},
                           {2, "2024-03-03 23:00", false, true, "2024-03-04 00:00", "2024-03-05 00:00"},
                           {2, "2024-03-06 00:00", false, true, "2024-03-11 00:00", "2024-03-12 00:00"},
                           {2, "2024-03-18 12:00", true, false, "2024-03-18 00:00", "2024-03-19 00:00"},
                           {2, "2024-03-20 00:00", false, false, "2024-03-18 00:00", "2024-03-19 00:00"},
                           {2, "2024-04-15 12:00", false, false, "2024-03-18 00:00", "2024-03-19 00:00"},
                           {-1, "2034-03-06 12:00", true, false, "2034-03-06 00:00", "2034-03-07 00:00"},
                           {-1, "2034-03-08 12:00", false, true, "2034-03-13 00:00", "2034-03-14 00:00"}})
    {
        // One day and 6 days of cooldown make a period of 7. The moment of the end still belongs
        // to the run. During a cooldown the times are those of the next run, and after the last
        // run they stay at its dates. 6 March 2034 is 3654 days, or 522 periods, after the first
        // start.
        Clock::SetUtc(Read(one.Now));
        const auto event = MakeEvent(R"("_startTimeUTC": "04/03/2024 12:00 AM", "_endTimeUTC": "05/03/2024 12:00 AM",
                                        "_repeatCooldown": "6.00:00:00", "_repeatAmount": )" +
                                     std::to_string(one.Repeats));
        EXPECT_EQ(event->IsEventRunning(), one.IsRunning) << one.Repeats << " " << one.Now;
        EXPECT_EQ(event->IsEventPending(), one.IsPending) << one.Repeats << " " << one.Now;
        EXPECT_EQ(event->GetCurrentStartTime(), Read(one.Start)) << one.Repeats << " " << one.Now;
        EXPECT_EQ(event->GetCurrentEndTime(), Read(one.End)) << one.Repeats << " " << one.Now;
    }
}

TEST_F(EventDataTest, DatesAreReadStrictlyAndSpansKindly)
{
    EXPECT_EQ(EventDates::ToStored(*EventDates::FromConfigured("24/12/2025 6:30 PM")), "2025-12-24 18:30:00Z");
    EXPECT_EQ(EventDates::ToStored(*EventDates::FromConfigured("01/01/2025 12:05 AM")), "2025-01-01 00:05:00Z");
    // The day comes first and the clock has twelve hours, so 31 February, 13 PM and the hour 0 are
    // refused, and so is a blank at the end.
    for (const char* text : {"", "24/12/2025", "24.12.2025 6:30 PM", "31/02/2025 6:30 PM", "24/12/2025 13:30 PM",
                             "24/12/2025 0:30 AM", "24/12/2025 6:30 PM ", "24/12/2025 6:30"})
        EXPECT_FALSE(EventDates::FromConfigured(text)) << text;
    for (const char* text : {"", "2025-12-24", "2025-13-24 18:30:00Z", "2025-12-24T18:30:00Z", "2025-12-24 18:30:00"})
        EXPECT_FALSE(EventDates::FromStored(text)) << text;
    // A span may leave out its days, but 25 hours, a minus sign or a missing time are refused.
    EXPECT_EQ(EventDates::ToText(*EventDates::SpanFromText("2:30")), "0.02:30:00");
    EXPECT_EQ(EventDates::ToText(*EventDates::SpanFromText("12.01:02:03")), "12.01:02:03");
    for (const char* text : {"", "1.", "1 day", "1.25:00:00", "-1.00:00:00"})
        EXPECT_FALSE(EventDates::SpanFromText(text)) << text;
}

TEST_F(EventDataTest, ValidationRestoresTheLastGoodTimes)
{
    Clock::SetUtc(DateTime::At(2024, 3, 4));
    const auto event = EventKinds::MakeData("CollectionEventDataScriptableObject", "Test");
    // Reads straight into the fields instead of going through Change, so that Validate meets the
    // bad values itself.
    Json::Read(R"({"_startTimeUTC": "soon", "_endTimeUTC": "01/03/2024 12:00 AM", "_repeatCooldown": "7"})",
               static_cast<CollectionEventDataScriptableObject&>(*event));
    const std::string report = event->Validate();
    EXPECT_NE(report.find("The start time was invalid and has been reset to a previous value."), std::string::npos);
    EXPECT_NE(report.find("The repeat timespan was invalid"), std::string::npos);
    EXPECT_NE(report.find("An event icon is required, but none was provided!"), std::string::npos);
    EXPECT_NE(report.find("This event has no steps!"), std::string::npos);
    // A fresh event has no earlier start of its own to return to, so the time of the clock is
    // expected.
    EXPECT_EQ(event->GetStartTimeFormatted(), DateTime::At(2024, 3, 4));

    const auto good = MakeEvent(R"("_startTimeUTC": "04/03/2024 12:00 AM", "_endTimeUTC": "05/03/2024 12:00 AM",
                                   "_eventIconKey": "icon", "_eventDialogKey": "dialog")");
    EXPECT_TRUE(good->Validate().starts_with("The event \"Test\" is valid!\n\nUTC Stats:\n")) << good->Validate();
    EXPECT_TRUE(good->Validate().ends_with("\n\nDuration: 1.00:00:00\nThis event is currently running."));
}

TEST_F(EventDataTest, WhatANewKindCountsSurvivesAClockThatJumps)
{
    const auto data = MakeEvent(R"("_startTimeUTC": "04/03/2024 12:00 AM", "_endTimeUTC": "05/03/2024 12:00 AM",
                                   "_repeatCooldown": "0.00:00:00", "_repeatAmount": -1)");
    ShellsEvent event;
    // A run whose time is over is closed first, because TakeUpPresent then brings in the record of
    // the present run, and the mark would land on the wrong one.
    const auto visit = [&](const std::string& now)
    {
        Clock::SetUtc(Read(now));
        if (event.BaseEventProgress().IsSaveDataExpired())
            event.BaseEventProgress().HasEnded = true;
        EventRuns(event, *data, "").TakeUpPresent();
        event.BaseEventProgress().Started = true;
    };
    Clock::SetUtc(Read("2024-03-04 12:00"));
    event.Load(*data);
    visit("2024-03-04 12:00");
    event.Shells() = 3;
    for (const char* day : {"05", "06", "07", "08", "09", "10"})
    {
        visit(fmt::format("2024-03-{} 12:00", day));
        EXPECT_EQ(event.Shells(), 0) << day;
    }
    // Six later runs have begun since, yet the first day must find its own record again, with 3.
    visit("2024-03-04 13:00");
    EXPECT_EQ(event.Shells(), 3);
}

TEST(EventGoalIcons, AnEventShowsItsOwnGoalOrTheUsualOne)
{
    const auto& icons = *Asset<EventGoalIconDictionaryScriptableObject>("EventGoalIcons");
    const auto getName = [&](const std::string& subType)
    { return icons.GetGoalIconParameter("CompleteLevels", subType)->GetGoalName(2); };
    // A sub type without a name of its own falls back on the usual one for the goal.
    EXPECT_EQ(getName("SeasonPass1"), "feathers");
    EXPECT_EQ(getName("Shells"), "levels");
    EXPECT_EQ(getName(""), "levels");
}

TEST(StepLadder, FillsOneStepAfterAnother)
{
    // Each step has a goal and an amount. 4 + 5 = 9 is short of 10, and one more fills it. Of the
    // next 32, the other steps take 20 and 5, so 7 are left. The current step then stays at the
    // last one, and a step past the end has the goal -1.
    StepLadder ladder{{{10, 4}, {20, 0}, {5, 0}}};
    EXPECT_FALSE(ladder.Pour(5).ReachedStep);
    EXPECT_TRUE(ladder.Pour(1).ReachedStep);
    EXPECT_EQ(ladder.CurrentStep(), 1);
    EXPECT_EQ(ladder.Steps[1].Amount, 0);
    const StepLadder::Poured poured = ladder.Pour(32);
    EXPECT_EQ(poured.Left, 7);
    EXPECT_EQ(ladder.CumulativeAmount(2), 35);
    EXPECT_EQ(ladder.CurrentStep(), 2);
    EXPECT_EQ(ladder.CumulativeGoal(3), -1);
}

TEST(StepLadder, KeepsWhatWasCollectedWhenGoalsChange)
{
    const auto pourAgain = [](StepLadder ladder)
    {
        ladder.PourAgain();
        std::vector<int> amounts;
        for (const StepLadder::Step& step : ladder.Steps)
            amounts.push_back(step.Amount);
        return amounts;
    };
    using Amounts = std::vector<int>;
    // The amounts are added up and poured in from the first step on: 10 + 4 = 14 gives 5, 5 and 4.
    // A rewarded step is filled even if the sum falls short: 24 against goals of 20 leaves 4 for
    // the second, which still gets 20. What the last goal can't hold is dropped, as with 10
    // against 3.
    EXPECT_EQ(pourAgain({{{5, 10, true}, {5, 4}, {5, 0}}}), (Amounts{5, 5, 4}));
    EXPECT_EQ(pourAgain({{{10, 10, true}, {10, 4}, {10, 0}}}), (Amounts{10, 4, 0}));
    EXPECT_EQ(pourAgain({{{20, 10, true}, {20, 10, true}, {20, 4}}}), (Amounts{20, 20, 0}))
        << "rewarded steps stay full";
    EXPECT_EQ(pourAgain({{{3, 10, true}}}), (Amounts{3}));
}
