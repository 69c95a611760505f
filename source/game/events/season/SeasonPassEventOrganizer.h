#pragma once

#include "SeasonPassEvent.h"
#include "game/events/BaseEventOrganizer.h"

#include "engine/core/Action.h"

namespace Common
{
// Leads a season. Its rewards are taken from its dialog, in any order; the pass is bought in the store.
class SeasonPassEventOrganizer : public EventOrganizerOf<SeasonPassEventScriptableObject, SeasonPassEvent>
{
public:
    enum class RewardTrack
    {
        NONE,
        STANDARD, // of a step, for everybody
        VIP,      // of a step, for those who own the pass
        LOOP
    };

    bool PassPurchasedWithExtraMoves = false; // then a life is in play
    Action<> OnNextAcceptEventRewards;        // once, when what was taken has been shown

    const SeasonPassEventScriptableObject& SeasonPassEventData() const { return *_eventData; }
    SeasonPassEvent& SeasonPassEventInstance() const { return *_eventInstance; }
    SeasonPassEventSaveData& SeasonPassProgress() const { return _eventInstance->SeasonPassEventProgress(); }
    bool IsVipActive() const { return SeasonPassProgress().IsVipActive; }
    bool CeaseIconCollecting() const { return IsExpired(); }
    int GetCurrentStepIndex() const { return SeasonPassProgress().LastCompletedStepIndex + 1; }
    int CalcLastGameProgressForGoal(const EventLastGameProgressData& lastGameProgressData) const
    {
        return _eventData->GetPoints(lastGameProgressData);
    }
    // In all steps, for everybody and for those who own the pass.
    std::pair<int, int> GetRewardCount(EventRewardType rewardType) const;

    // The player takes what he has earned. What is paid already is not paid again.
    void CollectRewardStep(RewardTrack rewardTrack, int stepIndex, EventRewardPresentationType rewardPresentationType,
                           Common::ChestRewardType chestType);
    void CollectAllLoopRewards();
    void CollectAllRewards();
    std::vector<EventRewardParameter> GetAllLoopRewards() const; // that CollectAllLoopRewards would pay, added up
    void GiveRewards(int index, RewardTrack rewardTrack);

    static bool IsTutorialRunning(); // then its dialog has other buttons
    // The tutorial's gift; stored when the player takes it, so that a lesson cut short comes again.
    void CompleteFirstStep();
    void OnIntroduced(); // he has seen the starting dialog, and the lesson to its end
    void OnVIPUnlock();  // the dialog has shown it
    bool ShouldRemindVipPurchase() const
    {
        return !IsExpired() && _eventInstance->ShouldRemindVipPurchase(*_eventData);
    }

    bool OpensDialogAutomaticallyAtStart() const override { return ShouldShowStartingDialog(); }
    bool ShouldShowStartingDialog() const override { return SeasonPassProgress().ShowStartingDialog && !IsExpired(); }
    bool IsOrganizerValid() const override { return IsRunning() || IsExpired(); }
    bool IsStepCompleted(int stepIndex) const override;
    bool HasRewardsToClaim() const override { return _eventInstance->HasRewardsToClaim(); }
    std::optional<EventGoalSubTypePair> GetCollectedGoal() const override { return _eventData->GetCollectedGoal(); }
    int GetExtraMaxLives() const override { return IsVipActive() ? _eventData->ExtraMaxLives() : 0; }
    bool IsWaitingForOther() const override; // the last season has to end
    bool CanUpdateGameEventProgress(const std::string& lastGameMode) const override
    {
        return _eventData->CountsLevelsOf(lastGameMode);
    }
    bool UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData) override;
    bool UpdateEventProgress_Manual() override;
    void UpdateRunningEvent() override;
    std::vector<EventRewardParameter> GetRewardsForPresentation() override
    {
        return std::exchange(_rewardsToPresent, {});
    }
    void OnDoneWithRewardDialog(EventRewardPresentationType presentationType,
                                const std::vector<EventRewardParameter>& rewards,
                                EventRewardDialogDoneStatus doneStatus) override;
    void AcceptEventRewards() override;
    // A second pass, or one that was agreed to after the season's end, is for the next season.
    bool TakesPurchase(const std::string&) const override { return !IsVipActive() && !IsExpired(); }
    void OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene) override;
    void ExpireEvent() override;

protected:
    void GiveAllRewards() override;
    bool CreateEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive) override;
    void SetUpStatePrerequisites() override { _eventInstance->FitLoops(*_eventData, Runs().IsPresentAside()); }

private:
    std::vector<EventRewardParameter> _rewardsToPresent; // paid, and still to be shown
    bool _showedEndingDialog = false;

    const std::vector<EventRewardParameter>& GetRewards(int index, RewardTrack rewardTrack) const;
    int GetNextLoop(int after) const;
    void GiveLoopRewards();
    void ShowRewards();
    void OfferLastRewards(); // by a dialog that opens by itself
};
}
