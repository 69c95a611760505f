/*
 * Declares the organizer of the offer ladder. It takes purchases for the next step, moves the
 * saved index on and presents what the step paid, without a flight of its own.
 */
#pragma once

#include "IAPTreasureEvent.h"
#include "IAPTreasureEventDataScriptableObject.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
class IAPTreasureEventOrganizer : public EventOrganizerOf<IAPTreasureEventDataScriptableObject, IAPTreasureEvent>
{
public:
    const IAPTreasureEventDataScriptableObject& IAPTreasureEventData() const { return *_eventData; }
    IAPTreasureEvent& IAPTreasureEventInstance() const { return *_eventInstance; }

    // Used for bought and free steps alike; call it only while a step is left.
    void CompleteStep(); // takes the next one, and what it pays

    bool OpensDialogAutomaticallyAtStart() const override { return true; }
    bool IsStepCompleted(int stepIndex) const override;
    bool UpdateEventProgress_Manual() override;
    void UpdateRunningEvent() override;
    bool TakesPurchase(const std::string& productID) const override;
    // Looks at the next step before the data, so the answer can change as the player climbs.
    std::vector<EventRewardParameter> GetGoods(const std::string& productID) const override;
    void OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene) override;

protected:
    void PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive) override;

private:
    // Whether the counters are refreshed when the rewards are presented. A free step sets it to
    // true.
    bool _iapReturnedOnValidDialogTargetScene = false;
};
}
