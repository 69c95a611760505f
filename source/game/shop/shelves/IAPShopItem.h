#pragma once

#include "IAPShopItemBase.h"

class Button;
class Text;
struct StoreProductDefinition;

namespace Common
{
// A buy button with what the store says of its product. It waits until the store has answered, whatever the answer.
class IAPShopItem : public IAPShopItemBase
{
public:
    bool IsProductActive() const override;
    bool GetOneTimePurchase() const override;
    void SetOneTimePurchase(bool oneTimePurchase) override { _oneTimePurchase = oneTimePurchase; }

    void PurchaseProduct(); // a tap on the button
    virtual void UpdateText();

    void OnCreated() override;

private:
    bool _oneTimePurchase = false; // gone once it is bought, as is what the store sells only once
    Ref<Button> _purchaseButton;
    Ref<Text> _titleText;
    Ref<Text> _descriptionText;
    Ref<Text> _priceText;
    Ref<Object> _contents; // where what it holds is shown

    static const bool _isChecked;

    void ShowWithoutStore();
    void ShowContents(const StoreProductDefinition& product);
    void OnPurchaseSuccess();
    void OnPurchaseFailed();
    void OnPurchaseDeferred();

protected:
    FIELDS_OF(IAPShopItemBase, _oneTimePurchase, _purchaseButton, _titleText, _descriptionText, _priceText, _contents)
    OPERATIONS(PurchaseProduct)
};
}
