#pragma once

#include "CollectionEvent.h"

#include "game/events/leaderboard/LeaderboardOrganizer.h"

namespace Common
{
class CollectionEventOrganizer
    : public EventOrganizerOf<CollectionEventDataScriptableObject, CollectionEvent, LeaderboardOrganizer>
{
public:
    bool CeaseIconCollecting = false; // the icon has nothing left to collect

    const CollectionEventDataScriptableObject& CollectionEventData() const { return *_eventData; }
    CollectionEvent& CollectionEventInstance() const { return *_eventInstance; }

    StepLadder GetLadder() const { return _eventInstance->GetLadder(*_eventData); }

    int GetMultiplier(const EventLastGameProgressData& lastGameProgressData) const; // 2 while events count double
    // What the last level brings to this event.
    int CalcLastGameProgressForGoal(const EventLastGameProgressData& lastGameProgressData) const;
    bool WillProgressCompleteStep(int progressMade) const; // with what the level has collected so far
    std::vector<EventRewardParameter> GetChasePrizeRewardParameters(bool unobtainedOnly) const;

    bool OpensDialogAutomaticallyAtStart() const override;
    bool ShouldShowStartingDialog() const override;
    bool IsStepCompleted(int stepIndex) const override;
    std::optional<EventGoalSubTypePair> GetCollectedGoal() const override;
    bool CanUpdateGameEventProgress(const std::string& lastGameMode) const override;
    bool UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData) override;
    void UpdateRunningEvent() override;

    // After the last step the event goes on as a race.
    bool IsInLeaderboardMode() const override;
    void PopulateEvent() override;
    void AcceptEventRewards() override;
    bool HasPostUpdateTask() const override;
    void RunPostUpdateTask() override;

protected:
    void SetUpStatePrerequisites() override;
    const std::string& GetLeaderboardModeEventId() const override { return _eventData->LeaderboardModeEventId(); }
    std::shared_ptr<EventLeaderboardMode> MakeLeaderboardMode() const override;

private:
    void MakeUpForSwitch();
    void ActivateLeaderboardMode();
    void ShowTeaserDialog();
};
}
