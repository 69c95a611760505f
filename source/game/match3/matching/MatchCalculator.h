#pragma once

#include "engine/Component.h"
#include "game/match3/board/Match.h"

namespace Match3
{
// Finds what matches on the board.
class MatchCalculator : public Component
{
public:
    static inline Ref<MatchCalculator> Instance;

    virtual std::vector<SharedMatch> CalcMatchesIncluding(const std::vector<Ref<Tile>>& /*swappedTiles*/) { return {}; }
    virtual std::vector<SharedMatch> CalcAutoMatches(bool /*waitForLargerMatches*/) { return {}; }
};
}
