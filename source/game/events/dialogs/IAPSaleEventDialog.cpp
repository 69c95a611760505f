/*
 * Shows the offers of a sale side by side, with a text on what the first one is worth. SetUpDialog
 * pairs steps and item panels by index, and ShowValue writes the worth at once and again when a
 * store that was still starting is ready. Update keeps the panels in line with the organizer,
 * which knows what has been taken. GetSale gives null for a missing organizer or one of another
 * kind, and the offers, the value and the analytics are then left out.
 */
#include "IAPSaleEventDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/purchases/IAPManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/kinds/IAPSaleEventOrganizer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::IAPSaleEventDialog)

namespace Common
{
const IAPSaleEventOrganizer* IAPSaleEventDialog::GetSale() const
{
    return dynamic_cast<const IAPSaleEventOrganizer*>(GetOrganizer());
}

void IAPSaleEventDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    const IAPSaleEventOrganizer* sale = GetSale();
    if (!sale)
        return;
    Write(_eventTitleText, sale->BaseEventData().EventTitleText().Get());
    Action<> close;
    close.Add(this, &IAPSaleEventDialog::CloseDialog);
    const std::vector<IAPEventStepData>& steps = sale->IAPSaleEventData().IAPSaleEventSteps();
    // The shorter list decides: with four steps and three panels, the first three steps are shown.
    for (std::size_t index = 0; index < std::min(steps.size(), _saleItems.size()); ++index)
        _saleItems[index].SetUpIAPSaleItemPanel(eventID, static_cast<int>(index), Texts::Get("events", _freeText),
                                                close);
    if (IAPManager::Instance && !IAPManager::Instance->IsInitialized())
        IAPManager::Instance->OnInitialize.Add(this, &IAPSaleEventDialog::ShowValue);
    ShowValue();
}

void IAPSaleEventDialog::ShowValue()
{
    const IAPSaleEventOrganizer* sale = GetSale();
    if (_valuePricePrefix.empty() || !sale)
        return;
    const IAPManager* store = IAPManager::Instance;
    const StoreProduct* product =
        store ? store->GetProduct(sale->IAPSaleEventData().IAPSaleEventSteps().front().ProductID) : nullptr;
    std::string value;
    // A price of 4.99 with a multiplier of 3 is shown as 14.97, in the currency of the product.
    // Without a store the value stays empty and the prefix stands alone.
    if (product)
        value = Texts::Price(product->Metadata.LocalizedPrice * _valueMultiplier, product->Metadata.IsoCurrencyCode);
    else if (store)
        value = IAPManager::GetNoPriceString();
    Write(_valuePriceText, Texts::Get("events", _valuePricePrefix) + " " + value);
}

void IAPSaleEventDialog::OpenDialog()
{
    BaseEventDialog::OpenDialog();
    const IAPSaleEventOrganizer* sale = GetSale();
    if (!sale || !AnalyticsManager::Instance)
        return;
    const bool isFirstView = sale->CurrentState() == BaseEventOrganizer::EventState::Starting;
    // Reports each step of the sale, even one that found no panel in SetUpDialog.
    for (const IAPEventStepData& step : sale->IAPSaleEventData().IAPSaleEventSteps())
        AnalyticsManager::Instance->SendPromoEventSeen(step.ProductID, _eventID, isFirstView, "");
}

// A payment may be approved long after it was asked for, in another dialog.
void IAPSaleEventDialog::Update()
{
    BaseEventDialog::Update();
    for (IAPSaleEventItemPanel& item : _saleItems)
    {
        item.ShowWhetherTaken();
        if (IsOver())
            item.Withdraw();
    }
}
}
