#pragma once

#include "GoalType.h"

#include "game/match3/pieces/PieceType.h"

#include <string>

namespace Match3
{
// The name under which progress towards a goal is counted.
struct Goal
{
    Match3::GoalType GoalType = Match3::GoalType::NONE;
    PieceType ColorType = PieceType::NONE;

    std::string GetKeyString() const { return NameOf(GoalType) + "," + NameOf(ColorType); }
};
}
