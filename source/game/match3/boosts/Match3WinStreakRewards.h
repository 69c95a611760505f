#pragma once

#include "engine/core/Named.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
// The powerups that a streak of one length gives, by the names of their pieces.
struct Match3WinStreakRewards
{
    std::vector<Named<PieceType>> reward_list;
    std::vector<std::string> metagame_reward_list;
    FIELDS(reward_list, metagame_reward_list)
};
}
