#pragma once

#include "TileMarks.h"

#include "game/match3/board/Match.h"

namespace BlockBlast
{
using Match3::MatchType;

// What groups of these sizes become.
struct MatchCodex
{
    static constexpr int ANY = -1;
    struct Sizes
    {
        int Smallest = ANY;
        int Largest = ANY;
        FIELDS_AS_LIST(Smallest, Largest)
    };

    MatchType MyMatchType = MatchType::NONE;
    Sizes _minMaxCells;
    FIELDS(MyMatchType, _minMaxCells)
};

// Finds the group of a piece: all of its colour that touch each other. A powerup's group is all powerups that touch.
class MatchCalculator : public Component
{
public:
    static inline Ref<MatchCalculator> Instance;

    void CalcMatch(Match3::Tile& tile); // the player taps it; a group too small for anything costs no move
    // The tile of the search comes first. Good until the next search.
    const Match3::Match& Search(Match3::Tile& start);
    MatchType CalcMatchType(const std::vector<Ref<Match3::Tile>>& tiles) const;

    static bool DoTilesMatch(const Match3::Tile* tile, Match3::PieceType pieceType);
    static bool CanBeTapped(const Match3::Tile& tile);

    void OnCreated() override { Instance = this; }

private:
    static constexpr Match3::BoardPos cardinalDirs[] = {Match3::Up, Match3::Down, Match3::Right, Match3::Left};

    std::vector<MatchCodex> _codex;
    Match3::Match _group;
    TileMarks _found;

    FIELDS(_codex)
};
}
