#pragma once

#include "game/common/rewards/EventRewardParameter.h"
#include "services/Store.h"

#include <vector>

namespace Common
{
// What a product holds, as the player gets to see it.
std::vector<EventRewardParameter> GetRewards(const StoreProductDefinition& product);
}
