/*
 * Checks the steps of a sale: Validate describes the faults of one step as text, and CheckProducts
 * reports those of a whole list to the rules.
 */
#include "IAPEventStepData.h"

#include "game/events/EventRules.h"
#include "services/ProductName.h"

#include <fmt/format.h>

namespace Common
{
std::string IAPEventStepData::Validate(const std::string& childIndex) const
{
    const std::string fault = BaseEventStepData::Validate(childIndex);
    // Leaves before the store is asked, and keeps what the base class found in front.
    if (ProductID.empty())
        return fault + "\nThe event step at index [" + childIndex + "] has an empty Product ID!";
    // The free mark is no product of the store, so looking it up would report a false fault.
    if (IsFreeReward())
        return fault;
    return AssetSource<StoreProduct>::Exists(ProductID)
               ? fault
               : fault + "\nThe event step at index [" + childIndex + "] has an invalid Product ID!";
}

void IAPEventStepData::CheckProducts(const std::vector<IAPEventStepData>& steps, const std::string& buyer,
                                     EventRules& rules)
{
    for (std::size_t index = 0; index < steps.size(); ++index)
    {
        if (steps[index].IsFreeReward())
            continue;
        // The path names the step by its index, such as "/_eventSteps/2/ProductID" for the third.
        rules.NeedProduct(fmt::format("/_eventSteps/{}/ProductID", index), steps[index].ProductID, buyer);
        rules.Need(!steps[index].StepRewards().empty(), fmt::format("/_eventSteps/{}/_stepRewards", index),
                   "it costs money and brings nothing");
    }
}
}
