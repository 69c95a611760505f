/*
 * Declares the organizer of a race that has no steps before it. It is in leaderboard mode as soon
 * as it has a mode, no step counts as completed, and only games of the mode "Match3" can move it
 * on.
 */
#pragma once

#include "LeaderboardEvent.h"
#include "LeaderboardEventDataScriptableObject.h"
#include "LeaderboardOrganizer.h"

namespace Common
{
class LeaderboardEventOrganizer
    : public EventOrganizerOf<LeaderboardEventDataScriptableObject, LeaderboardEvent, LeaderboardOrganizer>
{
public:
    bool IsInLeaderboardMode() const override { return HasLeaderboardMode(); }
    bool OpensDialogAutomaticallyAtStart() const override { return false; }
    bool IsStepCompleted(int) const override { return false; }
    std::optional<EventGoalSubTypePair> GetCollectedGoal() const override;
    bool CanUpdateGameEventProgress(const std::string& lastGameMode) const override { return lastGameMode == "Match3"; }
    bool UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData) override;
    void PopulateEvent() override;

protected:
    std::shared_ptr<EventLeaderboardMode> MakeLeaderboardMode() const override;
};
}
