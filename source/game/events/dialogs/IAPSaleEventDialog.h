#pragma once

#include "BaseEventDialog.h"
#include "IAPSaleEventItemPanel.h"

#include "engine/interface/TextName.h"

class Text;

namespace Common
{
class IAPSaleEventOrganizer;

// All offers of a sale, side by side.
class IAPSaleEventDialog : public BaseEventDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void OpenDialog() override;
    void Update() override;

private:
    std::vector<IAPSaleEventItemPanel> _saleItems; // one for each step
    TextName<"events"> _freeText;
    TextName<"events"> _valuePricePrefix;
    Ref<Text> _valuePriceText; // what the first offer is worth:
    int _valueMultiplier = 1;  // its price that many times
    Ref<Text> _eventTitleText;

    const IAPSaleEventOrganizer* GetSale() const;
    void ShowValue();

    FIELDS_OF(BaseEventDialog, _saleItems, _freeText, _valuePricePrefix, _valuePriceText, _valueMultiplier,
              _eventTitleText)
};
}
