/*
 * Defines the record of an event without steps: there is no step progress to create or list, and
 * rewards are given automatically.
 */
#pragma once

#include "game/events/BaseEvent.h"

namespace Common
{
class LeaderboardEventSaveData : public BaseEventSaveData
{
public:
    ItemView<BaseEventStepSaveData> BaseEventGoalProgress() override { return {}; }
    void CreateSaveDataInternal(int) override {}
};

class LeaderboardEvent : public EventWithRecord<LeaderboardEventSaveData>
{
public:
    bool AutomaticallyGiveRewards() const override { return true; }
};
}
