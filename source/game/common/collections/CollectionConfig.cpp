/*
 * Counts the collected rewards of one set, or the sum over several, anew on each call by asking
 * the rewards. At start it also registers two classes by name with SubclassConverter.
 */
#include "CollectionConfig.h"

#include <algorithm>

namespace Collection
{
namespace
{
AT_START(Common::SubclassConverter<RewardSource>::Add<UnavailableRewardSource>("UnavailableRewardSource") &&
         Common::SubclassConverter<CollectionItemConfig>::Add<CollectionItemConfig>("CollectionItemConfig"));
}

int CollectionConfig::CalculateCollectedCount() const
{
    // An item without a reward counts as not collected, but the item pointer itself must not be
    // null.
    return static_cast<int>(
        std::ranges::count_if(Items, [](const auto& item) { return item->Reward && item->Reward->IsCollected(); }));
}

int NestedCollectionConfig::CalculateCollectedCount() const
{
    int count = 0;
    for (const CollectionConfig& collection : Collections)
        count += collection.CalculateCollectedCount();
    return count;
}
}
