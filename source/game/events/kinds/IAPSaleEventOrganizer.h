/*
 * Declares the organizers for sales and for the initial offer. The sale answers the purchase,
 * update and presentation calls of its base, with the data giving the rules and the instance
 * holding the progress. The initial offer changes just how its instance is created and what
 * happens when it is queued.
 */
#pragma once

#include "IAPSaleEvent.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
class IAPSaleEventOrganizer : public EventOrganizerOf<IAPSaleEventDataScriptableObject, IAPSaleEvent>
{
public:
    const IAPSaleEventDataScriptableObject& IAPSaleEventData() const { return *_eventData; }
    // Gives write access from a const method. The instance must exist by then, as the pointer
    // isn't tested.
    IAPSaleEvent& IAPSaleEventInstance() const { return *_eventInstance; }

    bool ShouldShowPopup() const; // an interval has passed since the last showing
    // The event's own end, or an earlier one if the data sets a separate active duration.
    DateTime GetIconActiveEndTime() const;

    TimeSpan GetRemainingTime() const override;
    bool OpensDialogAutomaticallyAtStart() const override { return true; }
    bool IsStepCompleted(int stepIndex) const override;
    void PopulateEvent() override;
    bool CanUpdateMetaEventProgress() const override { return true; }
    bool UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData) override;
    bool UpdateEventProgress_Manual() override; // takes all that is free
    void UpdateRunningEvent() override;
    // Pays the steps that this product stands for.
    void GiveRewards(bool excludeCurrentIndex, const std::string& productID = "",
                     const std::string& sourceOverride = "", const std::string& subsourceOverride = "") override;
    bool TakesPurchase(const std::string& productID) const override;
    void OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene) override;

protected:
    void GiveRewardsForStepIdle(const EventRewardParameter& rewardParameter, const std::string& analyticsSource,
                                const std::string& analyticsSubsource) override;
    void PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive) override;
    // Compares idle skins that were already given with the number of steps needed.
    void CheckIdleRewardsGiven() override;
    void UpdateQueuedEvent() override;

private:
    // Set when a purchase or a free step comes in, read when its rewards are presented; not part
    // of the saved record.
    bool _iapReturnedOnMainMenuScene = false;
};

class IAPInitialOfferEventOrganizer : public IAPSaleEventOrganizer
{
protected:
    void CreateOrganizerInternal() override;
    void UpdateQueuedEvent() override;
};
}
