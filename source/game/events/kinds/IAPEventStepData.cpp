#include "IAPEventStepData.h"

#include "services/Store.h"

#include <algorithm>

namespace Common
{
std::string IAPEventStepData::Validate(const std::string& childIndex) const
{
    const std::string fault = BaseEventStepData::Validate(childIndex);
    if (ProductID.empty())
        return fault + "\nThe event step at index [" + childIndex + "] has an empty Product ID!";
    if (IsFreeReward())
        return fault;
    const std::vector<StoreCatalogueEntry> products = StoreCatalogue::Load().Products;
    const bool isSold = std::ranges::find(products, ProductID, &StoreCatalogueEntry::Id) != products.end();
    return isSold ? fault : fault + "\nThe event step at index [" + childIndex + "] has an invalid Product ID!";
}
}
