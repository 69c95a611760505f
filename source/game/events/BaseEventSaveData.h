#pragma once

#include "ItemView.h"

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"

#include <optional>
#include <string>
#include <vector>

namespace Common
{
// The progress in one step, as far as all kinds of events have it.
struct BaseEventStepSaveData
{
    bool StepRewardGiven = false;
    FIELDS(StepRewardGiven)
};

struct EventGoalParameter
{
    int GoalRequirement = 1;
    FIELDS(GoalRequirement)

    bool operator==(const EventGoalParameter&) const = default;
};

// A run that lies at another time than the present one.
struct EventRun
{
    std::string Progress; // its record
    std::string Race;     // and that of its leaderboard
    FIELDS(Progress, Race)
};

// How far the player is in one run of an event. Kept under the event's id, and on the server.
class BaseEventSaveData
{
public:
    virtual ~BaseEventSaveData() = default;

    bool Started = false;
    bool Completed = false;
    std::string StartTimeUTC; // 2025-12-24 18:30:00Z
    std::string EndTimeUTC;
    bool HasEnded = false; // its rewards are paid, and its icon is gone
    // The last ended ones, and those begun while the clock was ahead: their time may come again, or yet.
    std::vector<EventRun> OtherRuns;
    FIELDS(Started, Completed, StartTimeUTC, EndTimeUTC, HasEnded, OtherRuns)

    virtual ItemView<BaseEventStepSaveData> BaseEventGoalProgress() = 0;
    // Makes the list as long as the event's, with nothing done; steps that it has stay as they are, also those that the event
    // no longer has. It may have them again tomorrow.
    virtual void CreateSaveDataInternal(int numSteps) = 0;
    // Whatever differs from a fresh record is the player's gain. Clears what changes without him.
    virtual void KeepOnlyGains() {}
    void CreateSaveData(const std::string& startTime, const std::string& endTime, int numSteps);

    // What to store instead, when the first text is no date.
    static std::optional<std::string> TryFixEventDateTimes(const std::string& dateTimeToCheck,
                                                           const std::string& defaultStringFromSO);
    DateTime GetStartTime() const;
    DateTime GetEndTime() const;
    bool IsOn() const;
    bool IsOver() const;
    bool IsSaveDataExpired() const { return Started && IsOver(); }
};

template <class Step = BaseEventStepSaveData>
class SaveDataWithSteps : public BaseEventSaveData
{
public:
    std::vector<Step> EventGoalProgress;
    FIELDS_OF(BaseEventSaveData, EventGoalProgress)

    ItemView<BaseEventStepSaveData> BaseEventGoalProgress() override
    {
        return ItemView<BaseEventStepSaveData>(EventGoalProgress);
    }
    void CreateSaveDataInternal(int numSteps) override
    {
        EventGoalProgress.resize(std::max(EventGoalProgress.size(), static_cast<std::size_t>(numSteps)));
    }
};
}
