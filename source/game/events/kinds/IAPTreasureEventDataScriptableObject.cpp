#include "IAPTreasureEventDataScriptableObject.h"

#include <algorithm>

namespace Common
{
IAPTreasureEventDataScriptableObject::IAPTreasureEventDataScriptableObject()
{
    _iconLocation = Common::IconLocation::RIGHT;
    _preferredIconSlot = 1;
}

std::vector<EventRewardParameter> IAPTreasureEventDataScriptableObject::GetGoods(const std::string& productID) const
{
    const auto step = std::ranges::find(_eventSteps, productID, &IAPEventStepData::ProductID);
    return step == _eventSteps.end() ? std::vector<EventRewardParameter>() : step->StepRewards();
}
}
