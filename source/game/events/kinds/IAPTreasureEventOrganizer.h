#pragma once

#include "IAPTreasureEventDataScriptableObject.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
class IAPTreasureEventSaveData : public BaseEventSaveData
{
public:
    int LastCompletedStepIndex = -1;
    std::vector<BaseEventStepSaveData> EventGoalProgress;
    FIELDS_OF(BaseEventSaveData, LastCompletedStepIndex, EventGoalProgress)

    ItemView<BaseEventStepSaveData> BaseEventGoalProgress() override
    {
        return ItemView<BaseEventStepSaveData>(EventGoalProgress);
    }
    void CreateSaveDataInternal(int numSteps) override { EventGoalProgress.resize(static_cast<std::size_t>(numSteps)); }
};

class IAPTreasureEvent : public EventWithRecord<IAPTreasureEventSaveData>
{
public:
    IAPTreasureEventSaveData& IAPTreasureEventProgress() { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return false; }
    bool FinishesEndingAutomatically() const override { return true; }
};

class IAPTreasureEventOrganizer : public EventOrganizerOf<IAPTreasureEventDataScriptableObject, IAPTreasureEvent>
{
public:
    const IAPTreasureEventDataScriptableObject& IAPTreasureEventData() const { return *_eventData; }
    IAPTreasureEvent& IAPTreasureEventInstance() const { return *_eventInstance; }

    void CompleteStep(); // takes the next one, and what it pays

    bool OpensDialogAutomaticallyAtStart() const override { return true; }
    bool ShouldShowStartingDialog() const override { return false; }
    bool IsStepCompleted(int stepIndex) const override;
    bool UpdateEventProgress_Automatic(EventLastGameProgressData*) override { return false; }
    bool UpdateEventProgress_Manual() override;
    void UpdateRunningEvent() override;
    bool TakesPurchase(const std::string& productID) const override;
    void OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene) override;

protected:
    void PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive) override;

private:
    bool _iapReturnedOnValidDialogTargetScene = false;
};
}
