/*
 * Holds the settings of a collection event. The goal named here feeds the counting of points in
 * EventDataWithGoal, and the steps set the amounts that the event's ladder is filled to. The
 * remaining settings decide how rewards are given, when the dialog opens by itself and which event
 * the leaderboard belongs to.
 */
#pragma once

#include "EventDataWithGoal.h"

namespace Common
{
// An event for which the player collects something in levels.
class CollectionEventDataScriptableObject : public EventDataWithSteps<CollectionEventStepData, EventDataWithGoal>
{
public:
    // Replaces the base's default of Meta, which would count the levels of every mode.
    CollectionEventDataScriptableObject() { _gameMode = EventGameModeTypes::Match3; }

    bool AutomaticallyGiveRewards() const { return _automaticallyGiveRewards; }
    bool RepeatOpensDialogAutomaticallyAtStart() const { return _repeatOpensDialogAutomaticallyAtStart; }
    std::string LeaderboardModeEventId() const override { return _leaderboardModeEventId; }
    const std::vector<CollectionEventStepData>& CollectionEventSteps() const { return _eventSteps; }

    std::string EventGoal() const override { return _eventGoal; }
    std::string GetEventDataTypeFromChild() const override { return "CollectionEventDataScriptableObject"; }
    bool RemoteConfigIsValid(EventRules& rules) const override;

private:
    bool _automaticallyGiveRewards = true;
    // When false, the dialog opens by itself only in the first run.
    bool _repeatOpensDialogAutomaticallyAtStart = false;
    std::string _eventGoal;
    std::string _leaderboardModeEventId;

    FIELDS_OF(EventDataWithSteps, _automaticallyGiveRewards, _repeatOpensDialogAutomaticallyAtStart, _eventGoal,
              _leaderboardModeEventId)
};
}
