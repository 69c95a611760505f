#pragma once

#include "game/match3/board/BoardPos.h"
#include "game/match3/board/Match.h"

namespace Match3
{
// A shape that pieces of one colour match in, as steps from its anchor. The scene lists all that a mode knows.
struct MatchPattern
{
    MatchType _matchType = MatchType::NONE;
    std::vector<BoardPos> _matchingCells;
    FIELDS(_matchType, _matchingCells)
};
}
