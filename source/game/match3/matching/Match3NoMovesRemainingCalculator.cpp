/*
 * Tells whether a player can still move, and paints a move into the board when dealing did not
 * give one. Both go through FindShape, which lays the smallest patterns at an anchor with one cell
 * left out and hands each MoveSearch to a callback until one is accepted. HasMovesRemaining only
 * reads, while BuildMove recolours pieces, tests them with IsAcceptable and undoes what failed.
 */
#include "Match3NoMovesRemainingCalculator.h"

#include "MatchCalculator.h"
#include "MoveSearch.h"
#include "game/match3/board/Board.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::Match3NoMovesRemainingCalculator)

namespace Match3
{
namespace
{
// All larger shapes hold one of these.
bool IsSmallest(const MatchPattern& pattern)
{
    return pattern._matchType == MatchType::NORMAL || pattern._matchType == MatchType::HELICOPTER;
}

// Calls for each way in which a shape could lack one cell at this anchor, until one will do.
template <class WillDo>
bool FindShape(BoardPos anchor, const WillDo& willDo)
{
    for (const MatchPattern& pattern : MatchCalculator::Instance->GetAllPatterns())
        if (IsSmallest(pattern))
            for (std::size_t cell = 0; cell < pattern._matchingCells.size(); ++cell)
                if (willDo(MoveSearch(pattern, anchor, cell)))
                    return true;
    return false;
}
}

bool Match3NoMovesRemainingCalculator::HasMovesRemaining()
{
    return std::ranges::any_of(Board::Instance->GetAllTiles(),
                               [](const Ref<Tile>& tile)
                               {
                                   // A powerup on such a tile does not count as a move, and no
                                   // shape is tried from it.
                                   if (tile->ObstacleBlocksMatching())
                                       return false;
                                   return (MoveSearch::IsInPlay(*tile) && tile->Piece->IsPowerup()) ||
                                          FindShape(tile->BoardPos,
                                                    [](const MoveSearch& shape) { return shape.HasMove(); });
                               });
}

// --- Dealing anew ---------------------------------------------------------------------------------------------------

bool Match3NoMovesRemainingCalculator::IsAcceptable(bool allowAutomatches)
{
    return HasMovesRemaining() && (allowAutomatches || MatchCalculator::Instance->CalcAutoMatches(false).empty());
}

// Colours one shape so that a single swap completes it.
bool Match3NoMovesRemainingCalculator::BuildMove(bool allowAutomatches, bool allowSpecialPieces)
{
    const std::vector<Ref<Tile>> tiles = GetTilesToDeal(allowSpecialPieces);
    return std::ranges::any_of(tiles,
                               [&](const Ref<Tile>& tile)
                               {
                                   return FindShape(tile->BoardPos, [&](const MoveSearch& shape)
                                                    { return BuildMove(shape, tiles, allowAutomatches); });
                               });
}

bool Match3NoMovesRemainingCalculator::BuildMove(const MoveSearch& shape, const std::vector<Ref<Tile>>& tiles,
                                                 bool allowAutomatches)
{
    std::vector<Ref<Tile>> painted = shape.GetOtherTiles();
    const auto canBePainted = [&](const Ref<Tile>& tile)
    { return tile && std::ranges::find(tiles, tile) != tiles.end(); };
    // A cell off the board comes as null and rules the shape out, as does a place that no piece
    // can move to.
    if (!shape.GetSwapTile() || !std::ranges::all_of(painted, canBePainted))
        return false;

    // The last slot is for the piece to swap in. For a row lacking its middle, the two ends and a
    // tile above or below the middle get one colour.
    painted.emplace_back();
    for (const BoardPos offset : Board::AdjacentOffsets)
    {
        painted.back() = Board::Instance->GetTile(shape.GetPlace() + offset);
        // The slot counts itself once, so a count of two means that the neighbour is already a
        // cell of the shape.
        if (!canBePainted(painted.back()) || std::ranges::count(painted, painted.back()) > 1)
            continue;
        std::vector<PieceInfo> before;
        for (const Ref<Tile>& tile : painted)
            before.push_back(tile->Piece->GetPieceInfo());
        for (const PieceType color :
             {PieceType::BLUE, PieceType::GREEN, PieceType::YELLOW, PieceType::RED, PieceType::PURPLE})
        {
            for (const Ref<Tile>& tile : painted)
                tile->Piece->SetPieceType(color);
            // On success the paint stays. A colour can fail by also lining up with pieces around
            // it.
            if (IsAcceptable(allowAutomatches))
                return true;
        }
        // Each colour overwrites the one before, so restoring once after the last is enough for
        // the next neighbour.
        for (std::size_t index = 0; index < painted.size(); ++index)
            painted[index]->Piece->SetPieceInfo(before[index]);
    }
    return false;
}
}
