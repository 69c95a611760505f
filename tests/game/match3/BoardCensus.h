#pragma once

#include "game/match3/goals/GoalType.h"

#include <map>

namespace Match3
{
// What lay on the board when the level began, to compare with what the goals have counted since.
class BoardCensus
{
public:
    BoardCensus() : _before(CountObstacles()) {}

    // Tiles and obstacles name each other, nothing that ended is left, and each goal has counted what is gone.
    void ExpectAgreement() const;

private:
    std::map<GoalType, int> _before;

    static std::map<GoalType, int> CountObstacles();
};
}
