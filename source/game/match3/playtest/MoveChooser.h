#pragma once

#include "game/common/modes/PuzzleMode.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/board/Match.h"
#include "game/match3/pieces/PieceType.h"

#include <optional>
#include <set>
#include <vector>

namespace Match3
{
class Obstacle;
class Piece;
using CoreKit::Skill;

// A swipe from one cell to its neighbour; a tap when both are the same.
struct Move
{
    BoardPos From;
    BoardPos To;
};

// Takes what serves the goals best now, and likes to make powerups on the way. A newcomer takes any match
// or powerup every other time, and fires none on purpose.
class MoveChooser
{
public:
    static std::optional<Move> Choose(Skill skill);

    // Measured in wanted pieces.
    static float ValuePowerup(PieceType type, const Tile& tile, PieceType swappedColor);
    static float ValueMatch(const Match& match, bool bringsJelly);

private:
    Skill _skill = Skill::PLAIN;
    bool _takesAny = false; // one match is as good as another
    float _best = 0;
    std::optional<Move> _move;

    static std::optional<Move> ChooseFor(Skill skill);
    void Consider(Move move, float worth);
    void ConsiderTap(Tile& tile);
    void ConsiderSwap(Tile& from, Tile& to);

    static float ValuePiece(const Tile& tile);
    static float ValueSpecialPiece(const Tile& tile, PieceType hitBy);
    using Obstacles = std::set<const Obstacle*>;
    // Of several tiles, an obstacle is hit once.
    static float ValueObstacles(const Tile& tile, std::optional<PieceType> colorBeside, Obstacles& counted);
};
}
