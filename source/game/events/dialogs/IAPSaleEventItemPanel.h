#pragma once

#include "IAPEventOffer.h"

#include "engine/core/Fields.h"

#include <vector>

class Object;

namespace Common
{
// One offer of the IAPSaleEventDialog.
class IAPSaleEventItemPanel : public IAPEventOffer
{
public:
    void SetUpIAPSaleItemPanel(const std::string& eventID, int stepIndex, const std::string& freeText,
                               const Action<>& closeDialogCallback);
    void ShowWhetherTaken();
    void ClaimReward(); // with all others that are free

private:
    std::vector<Ref<Object>> _rewardParents; // a place for each reward
    Ref<Object> _boughtMark;                 // instead of the button, for what the player has
    Action<> _closeDialogCallback;
    int _step = 0;

    void ShowRewards(const IAPEventStepData& step);

    FIELDS(_rewardParents, _purchaseButton, _priceText, _boughtMark)
};
}
