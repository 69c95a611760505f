#pragma once

#include "game/events/BaseEventDataScriptableObject.h"

namespace Common
{
// A step that is bought, or free to take.
class IAPEventStepData : public BaseEventStepData
{
public:
    static inline const std::string FREEPRODUCTID = "FREE";

    std::string ProductID = FREEPRODUCTID;
    bool IsVideoAd = false; // free for those who watch an advert
    std::string AnalyticsItemType;
    std::string AnalyticsItemName;
    FIELDS_OF(BaseEventStepData, ProductID, IsVideoAd, AnalyticsItemType, AnalyticsItemName)

    bool IsFreeReward() const override { return ProductID == FREEPRODUCTID; }
    std::string Validate(const std::string& childIndex) const override;
    static void CheckProducts(const std::vector<IAPEventStepData>& steps, const std::string& buyer, EventRules& rules);
};
}
