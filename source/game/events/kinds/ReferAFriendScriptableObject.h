#pragma once

#include "EventDataWithGoal.h"

namespace Common
{
// Thanks for a friend who was told of the game: it pays a day after that.
class ReferAFriendScriptableObject : public EventDataWithSteps<CollectionEventStepData, EventDataWithGoal>
{
public:
    std::string EventGoal() const override { return _eventGoal; }
    std::string GetEventDataTypeFromChild() const override { return "ReferAFriendScriptableObject"; }
    std::string GetFault() const override { return BaseEventDataScriptableObject::GetFault(); } // nothing is collected

private:
    // Events from afar carry these, and nothing depends on them.
    bool _automaticallyGiveRewards = true;
    bool _repeatOpensDialogAutomaticallyAtStart = false;
    std::string _eventGoal;
    std::string _leaderboardModeEventId;

    FIELDS_OF(EventDataWithSteps, _automaticallyGiveRewards, _repeatOpensDialogAutomaticallyAtStart, _eventGoal,
              _leaderboardModeEventId)
};
}
