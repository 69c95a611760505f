#pragma once

#include "IAPEventStepData.h"

namespace Common
{
// A ladder of offers, some bought and some free, taken one after another.
class IAPTreasureEventDataScriptableObject : public BaseEventDataScriptableObject
{
public:
    IAPTreasureEventDataScriptableObject();

    const std::string& AnalyticsSubsource() const { return _analyticsSubsource; }
    const std::vector<IAPEventStepData>& IAPTreasureEventSteps() const { return _eventSteps; }

    ItemView<const BaseEventStepData> BaseEventSteps() const override
    {
        return ItemView<const BaseEventStepData>(_eventSteps);
    }
    std::vector<EventRewardParameter> GetGoods(const std::string& productID) const override;
    std::string GetEventDataTypeFromChild() const override { return "IAPTreasureEventDataScriptableObject"; }
    std::string ValidateChildItems() const override;

private:
    std::string _analyticsSubsource;
    std::vector<IAPEventStepData> _eventSteps;

    FIELDS_OF(BaseEventDataScriptableObject, _analyticsSubsource, _eventSteps)
};
}
