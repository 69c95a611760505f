/*
 * Moves the player up a ladder of offers, one step at a time. A purchase and a free step both end
 * in CompleteStep, which raises the saved index, pays that step and sets the state for presenting.
 * UpdateRunningEvent presents the rewards once the purchase dialog is gone.
 */
#include "IAPTreasureEventOrganizer.h"

#include "game/shop/purchases/IAPDialogsController.h"
#include "game/events/EventKinds.h"

namespace Common
{
namespace
{
AT_START(EventKinds::Add<IAPTreasureEventDataScriptableObject, IAPTreasureEventOrganizer>());
}

// One index covers all steps: at 2, steps 0, 1 and 2 are completed and 3 is not.
bool IAPTreasureEventOrganizer::IsStepCompleted(int stepIndex) const
{
    return _eventInstance->IAPTreasureEventProgress().LastCompletedStepIndex >= stepIndex;
}

void IAPTreasureEventOrganizer::CompleteStep()
{
    // Raised before paying: from -1 it becomes 0, and step 0 is the one to pay. A next step must
    // exist, as at() throws beyond the last.
    ++_eventInstance->IAPTreasureEventProgress().LastCompletedStepIndex;
    const int taken = GetLastCompletedEventStepIndex();
    GiveRewards(false, _eventData->IAPTreasureEventSteps().at(static_cast<std::size_t>(taken)).ProductID);
    if (!IsRunning() && !IsExpired())
        return;
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
}

// What was paid for is the next step, unless it was approved late.
bool IAPTreasureEventOrganizer::TakesPurchase(const std::string& productID) const
{
    if (!IsStarted() || IsFinalStepCompleted())
        return false;
    const IAPEventStepData& next = _eventData->IAPTreasureEventSteps()[GetCurrentEventStepIndex()];
    // An ID without goods in the data is taken for the next step if that one costs money. A
    // product that has goods at another step is not.
    const bool isReplaced = !next.IsFreeReward() && _eventData->GetGoods(productID).empty(); // from afar, since
    return next.ProductID == productID || isReplaced;
}

// A trail may sell the same product more than once.
std::vector<EventRewardParameter> IAPTreasureEventOrganizer::GetGoods(const std::string& productID) const
{
    // The next step is asked first, because the data finds only the first match. If steps 0 and 3
    // sell the same product and 3 is next, the goods of 3 are returned.
    const IAPEventStepData& next = _eventData->IAPTreasureEventSteps()[GetCurrentEventStepIndex()];
    return next.ProductID == productID ? next.StepRewards() : _eventData->GetGoods(productID);
}

// Whatever was bought, it is the next step that the player sees and pays for.
void IAPTreasureEventOrganizer::OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene)
{
    _iapReturnedOnValidDialogTargetScene = onValidDialogTargetScene;
    EventOrganizerOf::OnIAPSuccess(productID, onValidDialogTargetScene);
    CompleteStep();
}

bool IAPTreasureEventOrganizer::UpdateEventProgress_Manual()
{
    _iapReturnedOnValidDialogTargetScene = true;
    CompleteStep();
    return true;
}

void IAPTreasureEventOrganizer::UpdateRunningEvent()
{
    // While the purchase dialog is open the state stays as it is, so a later update tries again.
    const IAPDialogsController* dialogs = IAPDialogsController::Instance;
    if (_currentState == EventState::PresentingRewards && !(dialogs && dialogs->IsShowingIAPDialog()))
        PresentEventRewards();
}

// The offer's own panel has shown them.
void IAPTreasureEventOrganizer::PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive)
{
    if (_iapReturnedOnValidDialogTargetScene)
        RewardPresentation::RefreshCounters(rewardsToGive);
    AcceptEventRewards();
    OnUpdateComplete();
}
}
