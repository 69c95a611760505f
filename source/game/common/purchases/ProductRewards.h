#pragma once

#include "game/common/rewards/EventRewardParameter.h"
#include "services/Store.h"

#include <optional>
#include <vector>

namespace Common
{
// What else than IAPProductSubtypes a product may hold: every reward of settings/EventRewardIcons.json, by its RewardType.
std::optional<EventRewardType> FindReward(const std::string& subtype);

// What a product holds, as the player gets to see it.
std::vector<EventRewardParameter> GetRewards(const StoreProductDefinition& product);
}
