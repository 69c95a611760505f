#pragma once

#include "game/common/rewards/EventRewardParameter.h"

namespace Common
{
// Hands a reward to the player.
class GiveReward
{
public:
    // By their numbers in the inventory.
    static constexpr int ROCKET_INDEX = 1;
    static constexpr int BOMB_INDEX = 2;
    static constexpr int DISCOBALL_INDEX = 3;
    static constexpr int HAMMER_INDEX = 1;
    static constexpr int HSWEEPER_INDEX = 2;
    static constexpr int VSWEEPER_INDEX = 3;
    static constexpr int SHUFFLER_INDEX = 4;

    static void Give(const EventRewardParameter& reward, const std::string& source, const std::string& subsource);
};
}
