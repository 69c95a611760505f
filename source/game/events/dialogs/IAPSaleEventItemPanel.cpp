/*
 * Fills one panel of a sale with the rewards of its step and makes its button claim or buy them.
 * Both the free and the paid way end in the callback that closes the dialog. Whether the button or
 * the bought mark shows is read from the organizer and not from the click, so ShowWhetherTaken can
 * be called as often as needed.
 */
#include "IAPSaleEventItemPanel.h"

#include "engine/interface/Button.h"
#include "game/common/ui/Parts.h"
#include "game/events/kinds/IAPSaleEventOrganizer.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

namespace Common
{
void IAPSaleEventItemPanel::SetUpIAPSaleItemPanel(const std::string& eventID, int stepIndex,
                                                  const std::string& freeText, const Action<>& closeDialogCallback)
{
    // The event has to exist and be a sale: the cast throws std::bad_cast for another kind, and
    // at() throws std::out_of_range for a step it does not have.
    const auto& sale = dynamic_cast<IAPSaleEventOrganizer&>(*EventManager::Instance->GetEventOrganizer(eventID));
    const IAPEventStepData& step = sale.IAPSaleEventData().IAPSaleEventSteps().at(static_cast<std::size_t>(stepIndex));
    SetUpOffer(eventID, step, sale.IAPSaleEventData().AnalyticsSubsource());
    _closeDialogCallback = closeDialogCallback;
    _step = stepIndex;
    ShowRewards(step);
    if (step.IsFreeReward())
    {
        Action<> claim;
        claim.Add(_purchaseButton.Get(), [this] { ClaimReward(); });
        OfferForFree(freeText, std::move(claim));
    }
    else
        OfferForMoney(closeDialogCallback);
    AllowButtonInteractivity(true);
    ShowWhetherTaken();
}

void IAPSaleEventItemPanel::ShowWhetherTaken()
{
    const BaseEventOrganizer* sale =
        EventManager::Instance ? EventManager::Instance->GetEventOrganizer(_eventID) : nullptr;
    // If the sale now has fewer steps than at setup, the panel keeps its last look.
    if (!sale || _step > sale->GetFinalEventStepIndex())
        return;
    const bool isTaken = sale->IsStepCompleted(_step);
    Show(_purchaseButton, !isTaken);
    Show(_boughtMark, isTaken);
}

// An offer from afar may hold more than there are places.
void IAPSaleEventItemPanel::ShowRewards(const IAPEventStepData& step)
{
    const std::vector<EventRewardParameter>& rewards = step.StepRewards();
    Object& row = *_rewardParents.front()->GetParent();
    // Copies the last place until there are enough: three places and five rewards make two copies,
    // while three places and two rewards hide the third below. One place must exist from the
    // start, to copy and to find the row.
    while (_rewardParents.size() < rewards.size())
        _rewardParents.emplace_back(&Object::Clone(*_rewardParents.back(), &row));
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    for (std::size_t index = 0; index < _rewardParents.size(); ++index)
    {
        Object& place = *_rewardParents[index];
        place.SetActive(index < rewards.size());
        if (index >= rewards.size())
            continue;
        // Each reward from a chest gets a chest icon of its own here.
        if (step.ChestType() != ChestRewardType::None && rewards[index].IsInChest)
            icons.ShowChest(step.ChestType(), {rewards[index]}, place);
        else
            icons.ShowIcon(rewards[index], true, place);
    }
    ShrinkToFit(row);
}

void IAPSaleEventItemPanel::ClaimReward()
{
    if (BaseEventOrganizer* sale =
            EventManager::Instance ? EventManager::Instance->GetEventOrganizer(_eventID) : nullptr)
        sale->UpdateEventProgress_Manual();
    DisablePurchaseButton();
    _closeDialogCallback();
}
}
