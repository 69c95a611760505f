/*
 * Describes the ladder's steps and the source name for analytics; which step is next is kept by
 * the event's record, not here.
 */
#pragma once

#include "IAPEventStepData.h"

namespace Common
{
// A ladder of offers, some bought and some free, taken one after another.
class IAPTreasureEventDataScriptableObject : public EventDataWithSteps<IAPEventStepData>
{
public:
    IAPTreasureEventDataScriptableObject();

    const std::string& AnalyticsSubsource() const { return _analyticsSubsource; }
    const std::vector<IAPEventStepData>& IAPTreasureEventSteps() const { return _eventSteps; }

    // Knows nothing of progress: a product sold twice gives the goods of its first step.
    std::vector<EventRewardParameter> GetGoods(const std::string& productID) const override;
    bool RemoteConfigIsValid(EventRules& rules) const override;
    std::string GetEventDataTypeFromChild() const override { return "IAPTreasureEventDataScriptableObject"; }

private:
    std::string _analyticsSubsource;

    FIELDS_OF(EventDataWithSteps, _analyticsSubsource)
};
}
