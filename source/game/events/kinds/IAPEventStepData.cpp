#include "IAPEventStepData.h"

#include "services/ProductName.h"

namespace Common
{
std::string IAPEventStepData::Validate(const std::string& childIndex) const
{
    const std::string fault = BaseEventStepData::Validate(childIndex);
    if (ProductID.empty())
        return fault + "\nThe event step at index [" + childIndex + "] has an empty Product ID!";
    if (IsFreeReward())
        return fault;
    return AssetSource<StoreProduct>::Exists(ProductID)
               ? fault
               : fault + "\nThe event step at index [" + childIndex + "] has an invalid Product ID!";
}

std::vector<std::string> IAPEventStepData::GetProductIDs(const std::vector<IAPEventStepData>& steps)
{
    std::vector<std::string> products;
    for (const IAPEventStepData& step : steps)
        if (!step.IsFreeReward())
            products.push_back(step.ProductID);
    return products;
}
}
