#pragma once

#include "game/match3/board/Match.h"

namespace Match3
{
enum class HintCategories
{
    NONE,
    NORMAL,
    FORMATION,       // makes a powerup
    COMBO,           // two powerups side by side
    STANDALONE_BURST // a powerup to tap
};
NAMES(HintCategories, NONE, NORMAL, FORMATION, COMBO, STANDALONE_BURST)

// A move worth showing.
struct HintInfo
{
    std::vector<Ref<Tile>> Tiles;
    HintCategories HintCategory = HintCategories::NONE;
    bool ContainsDisco = false;
    Ref<Tile> MatchingTile; // the piece to move
    Ref<Tile> SwapTile;     // and where to
    Match3::MatchType MatchType = Match3::MatchType::NONE;
};
}
