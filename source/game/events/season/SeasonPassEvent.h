#pragma once

#include "SeasonPassEventScriptableObject.h"
#include "game/events/BaseEvent.h"
#include "game/events/kinds/EventWithLadder.h"

namespace Common
{
struct SeasonPassEventStepSaveData : CollectionEventStepSaveData
{
    bool VipStepRewardGiven = false;
    FIELDS_OF(CollectionEventStepSaveData, VipStepRewardGiven)
};

// One season of one player.
class SeasonPassEventSaveData : public SaveDataWithSteps<SeasonPassEventStepSaveData>
{
public:
    std::vector<SeasonPassEventStepSaveData> LoopingGoalProgress;
    int LastCompletedStepIndex = -1;
    int PreviousMeterProgress = 0;
    bool IsVipActive = false; // he owns the pass
    bool IsInLoopingRewards = false;
    int LoopIndex = 0; // the looping step that fills
    int LastLoopRewardClaimedIndex = -1;
    int LoopRewardsToClaim = 0;
    int TotalLoopProgress = 0; // points in the looping track whose rewards aren't paid
    bool ShowStartingDialog = true;
    int LastVipReminderIndex = -1; // the last completed step when he was reminded of the pass
    FIELDS_OF(SaveDataWithSteps, LoopingGoalProgress, LastCompletedStepIndex, PreviousMeterProgress, IsVipActive,
              IsInLoopingRewards, LoopIndex, LastLoopRewardClaimedIndex, LoopRewardsToClaim, TotalLoopProgress,
              ShowStartingDialog, LastVipReminderIndex)

    void KeepOnlyGains() override
    {
        ShowStartingDialog = true;
        LoopingGoalProgress.clear(); // nothing is in it before all steps are full
    }
    void CreateSpecialSaveData(int numSteps) { LoopingGoalProgress.resize(static_cast<std::size_t>(numSteps)); }
};

class SeasonPassEvent : public EventWithRecord<SeasonPassEventSaveData>
{
public:
    SeasonPassEventSaveData& SeasonPassEventProgress() { return _eventProgress; }
    const SeasonPassEventSaveData& SeasonPassEventProgress() const { return _eventProgress; }

    // Points for the steps in order; what they don't need goes to the looping track. Says what was completed.
    struct Poured
    {
        int Steps = 0;
        std::vector<int> LoopingSteps;
    };
    Poured Pour(const SeasonPassEventScriptableObject& eventData, int points);
    void RecalculateProgressForOverride(const BaseEventDataScriptableObject& eventData) override;
    // What the base class does for the steps. With the next season begun already, no reward waits to be taken.
    void FitLoops(const SeasonPassEventScriptableObject& eventData, bool isNextBegun);

    bool AutomaticallyGiveRewards() const override { return false; } // the player takes them when he likes
    bool HasRewardsToClaim() const;
    // An ended season stays until its rewards are taken, or until they are paid by themselves.
    bool FinishesEndingAutomatically() const override;
    DateTime GetAutoExpireTime() const { return _eventProgress.GetEndTime() + _autoExpireTime; }

    // The player has come to a step at which he is reminded of the pass.
    bool ShouldRemindVipPurchase(const SeasonPassEventScriptableObject& eventData) const;
    int GetReminderIndex(const SeasonPassEventScriptableObject& eventData) const; // 1 to 3

private:
    TimeSpan _autoExpireTime;

    StepLadder GetLadder(const SeasonPassEventScriptableObject& eventData) const;
    void SetLadder(const StepLadder& ladder);
    std::vector<int> PourLoops(const SeasonPassEventScriptableObject& eventData, int points);
};
}
