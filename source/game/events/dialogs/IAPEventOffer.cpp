/*
 * Puts one step of an event on a button, either free or for money. SetUpOffer comes first, since a
 * purchase needs its product and analytics; OfferForFree or OfferForMoney then fills in the price
 * and the click. After Withdraw the price text stays as it is and enabling the button has no
 * effect, until the next SetUpOffer.
 */
#include "IAPEventOffer.h"

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/common/ui/Parts.h"
#include "game/events/kinds/IAPEventStepData.h"

namespace Common
{
void IAPEventOffer::SetUpOffer(const std::string& eventID, const IAPEventStepData& step,
                               const std::string& analyticsSubsource)
{
    _eventID = eventID;
    _productID = step.ProductID;
    _analyticsItemType = step.AnalyticsItemType;
    _analyticsItemName = step.AnalyticsItemName;
    _analyticsSubsource = analyticsSubsource;
    _isWithdrawn = false;
}

void IAPEventOffer::OfferForFree(const std::string& freeText, Action<> onClick)
{
    Write(_priceText, freeText);
    _purchaseButton->OnClick = std::move(onClick);
    _purchaseButton->Costs = Cost::Little;
}

void IAPEventOffer::OfferForMoney(Action<> onPurchased)
{
    _onPurchased = std::move(onPurchased);
    // A store that is still starting may have no price yet, so the text is written again when it
    // is ready. The handler is tied to the button but holds a bare this, so the offer must not
    // move in memory after its setup.
    if (IAPManager::Instance && !IAPManager::Instance->IsInitialized())
        IAPManager::Instance->OnInitialize.Add(_purchaseButton.Get(), [this] { UpdateText_Paid(); });
    IAPManager::AskAgain();
    UpdateText_Paid();
    _purchaseButton->Costs = Cost::Much;
    // Cleared first, so that a repeated setup does not buy twice on one click.
    _purchaseButton->OnClick.Clear();
    _purchaseButton->OnClick.Add(_purchaseButton.Get(), [this] { PurchaseProduct(); });
}

void IAPEventOffer::UpdateText_Paid()
{
    if (_isWithdrawn)
        return;
    const IAPManager* store = IAPManager::Instance;
    const StoreProduct* product = store ? store->GetProduct(_productID) : nullptr;
    if (product)
        Write(_priceText, product->Metadata.LocalizedPriceString);
    else
        Write(_priceText, store ? IAPManager::GetNoPriceString() : "");
}

// The answer may come after the dialog has gone, and then finds nobody.
void IAPEventOffer::PurchaseProduct()
{
    DisablePurchaseButton();
    IAPManager* store = IAPManager::Instance;
    if (!store)
        return EnablePurchaseButton();
    const auto enable = [this]
    {
        Action<> action;
        action.Add(_purchaseButton.Get(), [this] { EnablePurchaseButton(); });
        return action;
    };
    store->SetIAPAnalytics(_analyticsItemType, _analyticsItemName, "", _analyticsSubsource);
    // On false the button comes back at once; otherwise that is left to the two callbacks.
    if (!store->PurchaseProduct(_productID, _onPurchased, enable(), enable()))
        EnablePurchaseButton();
}

void IAPEventOffer::AllowButtonInteractivity(bool allow)
{
    SetUsable(_purchaseButton, allow && !_isWithdrawn);
}

void IAPEventOffer::Withdraw()
{
    // The dialogs call this in every frame once the event is over, but the text and the button
    // need changing only once.
    if (_isWithdrawn)
        return;
    _isWithdrawn = true;
    Write(_priceText, Texts::Get("events", "Finished"));
    DisablePurchaseButton();
}
}
