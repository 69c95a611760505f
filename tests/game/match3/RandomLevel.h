#pragma once

#include "game/match3/goals/GoalType.h"

#include <string>

namespace Match3
{
// A level of random size that mixes all kinds of obstacles and pieces. The play stream decides.
class RandomLevel
{
public:
    // Goals that ask for much too much, or for what the level holds.
    enum class Goals
    {
        ENDLESS,
        REACHABLE
    };
    static std::string Make(Goals goals);
};
}
