#pragma once

#include "BaseEventOrganizer.h"
#include "CollectionEvent.h"

namespace Common
{
class CollectionEventOrganizer : public EventOrganizerOf<CollectionEventDataScriptableObject, CollectionEvent>
{
public:
    bool CeaseIconCollecting = false; // the icon has nothing left to collect

    const CollectionEventDataScriptableObject& CollectionEventData() const { return *_eventData; }
    CollectionEvent& CollectionEventInstance() const { return *_eventInstance; }
    bool HasLeaderboardMode() const { return false; } // no event has a leaderboard yet
    bool IsInLeaderboardMode() const
    {
        return HasLeaderboardMode() && _eventInstance->CollectionEventProgress().LeaderboardMode;
    }

    StepLadder GetLadder() const { return _eventInstance->GetLadder(*_eventData); }

    int GetMultiplier(const EventLastGameProgressData& lastGameProgressData) const; // 2 while events count double
    // What the last level brings to this event.
    int CalcLastGameProgressForGoal(const EventLastGameProgressData& lastGameProgressData) const;
    bool WillProgressCompleteStep(int progressMade) const;      // with what the level has collected so far
    int GetCumulativeStepProgressRequired(int stepIndex) const; // -1 for a step that doesn't exist
    int GetTotalCumulativeStepProgressRequired() const;
    std::vector<EventRewardParameter> GetChasePrizeRewardParameters(bool unobtainedOnly) const;

    bool OpensDialogAutomaticallyAtStart() const override;
    bool ShouldShowStartingDialog() const override;
    bool IsStepCompleted(int stepIndex) const override;
    std::optional<EventGoalSubTypePair> GetCollectedGoal() const override;
    bool CanUpdateGameEventProgress(const std::string& lastGameMode) const override;
    bool UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData) override;
    bool UpdateEventProgress_Manual() override;
    void UpdateRunningEvent() override;

protected:
    void CreateOrganizerInternal() override;
    EventRewardPresentationType GetUsualPresentation() const override { return _eventData->RewardPresentationType(); }
};
}
