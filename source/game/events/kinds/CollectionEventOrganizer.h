#pragma once

#include "CollectionEvent.h"
#include "EventOrganizerWithLadder.h"

#include "game/events/leaderboard/LeaderboardOrganizer.h"

namespace Common
{
class CollectionEventOrganizer
    : public EventOrganizerWithLadder<CollectionEventDataScriptableObject, CollectionEvent, LeaderboardOrganizer>
{
public:
    const CollectionEventDataScriptableObject& CollectionEventData() const { return *_eventData; }
    CollectionEvent& CollectionEventInstance() const { return *_eventInstance; }

    // What the last level brings to this event.
    int CalcLastGameProgressForGoal(const EventLastGameProgressData& lastGameProgressData) const
    {
        return _eventData->GetPoints(lastGameProgressData);
    }
    bool WillProgressCompleteStep(int progressMade) const; // with what the level has collected so far
    std::vector<EventRewardParameter> GetChasePrizeRewardParameters(bool unobtainedOnly) const;

    std::optional<EventGoalSubTypePair> GetCollectedGoal() const override { return _eventData->GetCollectedGoal(); }
    bool CanUpdateGameEventProgress(const std::string& lastGameMode) const override
    {
        return _eventData->CountsLevelsOf(lastGameMode);
    }
    bool UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData) override;
    void UpdateRunningEvent() override;
    void PayPassedSteps(); // all but the last that is full, without a show

    // After the last step the event goes on as a race.
    bool IsInLeaderboardMode() const override;
    void PopulateEvent() override;
    void AcceptEventRewards() override;
    bool HasPostUpdateTask() const override;
    void RunPostUpdateTask() override;

protected:
    void SetUpStatePrerequisites() override;
    std::string GetLeaderboardModeEventId() const override;
    std::shared_ptr<EventLeaderboardMode> MakeLeaderboardMode() const override;

private:
    void MakeUpForSwitch();
    void SwitchToRace();
    void ActivateLeaderboardMode();
    void ShowTeaserDialog();
};
}
