#pragma once

#include "engine/core/Action.h"

#include <string>

class Button;
class Text;

namespace Common
{
class IAPEventStepData;

// A step of an event that can be bought or is free: its price on its button, and the way to the store. The button works
// again whenever nothing came of it, until the event ends.
class IAPEventOffer
{
public:
    void UpdateText_Paid(); // the price, as far as the store is known
    void PurchaseProduct();
    void EnablePurchaseButton() { AllowButtonInteractivity(true); }
    void DisablePurchaseButton() { AllowButtonInteractivity(false); }
    void AllowButtonInteractivity(bool allow);
    void Withdraw(); // its event is over

protected:
    Ref<Button> _purchaseButton;
    Ref<Text> _priceText;
    std::string _eventID;
    std::string _productID;
    std::string _analyticsItemType;
    std::string _analyticsItemName;
    std::string _analyticsSubsource;

    void SetUpOffer(const std::string& eventID, const IAPEventStepData& step, const std::string& analyticsSubsource);
    void OfferForFree(const std::string& freeText, Action<> onClick);
    void OfferForMoney(Action<> onPurchased);

private:
    Action<> _onPurchased;
    bool _isWithdrawn = false;
};
}
