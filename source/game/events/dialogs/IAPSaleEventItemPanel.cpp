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
    if (!sale || _step > sale->GetFinalEventStepIndex())
        return;
    const bool isTaken = sale->IsStepCompleted(_step);
    Show(_purchaseButton, !isTaken);
    Show(_boughtMark, isTaken);
}

void IAPSaleEventItemPanel::ShowRewards(const IAPEventStepData& step)
{
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    for (std::size_t index = 0; index < _rewardParents.size(); ++index)
    {
        Object& place = *_rewardParents[index];
        const bool isUsed = index < step.StepRewards().size();
        place.SetActive(isUsed);
        if (!isUsed)
            continue;
        const EventRewardParameter& reward = step.StepRewards()[index];
        if (step.ChestType() != ChestRewardType::None && reward.IsInChest)
            icons.ShowChest(step.ChestType(), {reward}, place);
        else
            icons.ShowIcon(reward, true, place);
    }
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
