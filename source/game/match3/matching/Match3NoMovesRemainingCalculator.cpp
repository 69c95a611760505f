#include "Match3NoMovesRemainingCalculator.h"

#include "MatchCalculator.h"
#include "MoveSearch.h"
#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/obstacles/GemSpawnObstacleManager.h"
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

// A magic hat deals purple pieces and collects them: these are not for changing.
bool IsExcluded(PieceType type)
{
    return type == PieceType::COIN ||
           (type == PieceType::PURPLE && GemSpawnObstacleManager::IsActive(ObstacleType::MAGICHAT));
}
}

bool Match3NoMovesRemainingCalculator::HasMovesRemaining()
{
    return std::ranges::any_of(Board::Instance->GetAllTiles(),
                               [](const Ref<Tile>& tile)
                               {
                                   if (tile->ObstacleBlocksMatching())
                                       return false;
                                   return (MoveSearch::IsInPlay(*tile) && tile->Piece->IsPowerup()) ||
                                          FindShape(tile->BoardPos,
                                                    [](const MoveSearch& shape) { return shape.HasMove(); });
                               });
}

bool Match3NoMovesRemainingCalculator::NeedsReshuffle()
{
    if (!IsEverythingAtRest() || !HandlePlayerClicks::Instance->IsAtRest() || HasMovesRemaining())
        return false;
    return _hopelessBoard == 0 || _hopelessBoard != DescribeBoard();
}

// --- Dealing anew ---------------------------------------------------------------------------------------------------

bool Match3NoMovesRemainingCalculator::IsAcceptable(bool allowAutomatches)
{
    return NoMovesRemainingCalculator::Instance->HasMovesRemaining() &&
           (allowAutomatches || MatchCalculator::Instance->CalcAutoMatches(false).empty());
}

void Match3NoMovesRemainingCalculator::Shuffle(int maxShuffles, bool allowAutomatches, bool allowSpecialPieces,
                                               bool didReplacement)
{
    HandlePlayerClicks::Instance->OnShuffle();
    _hopelessBoard = 0;
    for (int attempt = 0; attempt < maxShuffles; ++attempt)
    {
        NoMovesRemainingCalculator::Shuffle(allowSpecialPieces);
        if (IsAcceptable(allowAutomatches))
            return OnValidShuffleFound();
    }
    if (!didReplacement)
    {
        Log::Info("Cannot find valid shuffle configuration. Replacing pieces and trying again");
        std::vector<std::pair<Piece*, PieceInfo>> before;
        for (const Ref<Tile>& tile : GetTilesToDeal(allowSpecialPieces))
            before.emplace_back(tile->Piece, tile->Piece->GetPieceInfo());
        ReplacePieces(allowSpecialPieces);
        Shuffle(maxShuffles, allowAutomatches, allowSpecialPieces, true);
        if (_hopelessBoard != 0) // three of a colour would only match, and all begin again
            for (const auto& [piece, info] : before)
                piece->SetPieceInfo(info);
        return;
    }
    if (!BuildMove(allowAutomatches, allowSpecialPieces))
    {
        Log::Error("Cannot find valid shuffle configuration even after replacing pieces.");
        _hopelessBoard = DescribeBoard();
    }
    OnValidShuffleFound(); // whatever came of it, the pieces go where they were dealt
}

// Makes three of one colour out of what is there.
void Match3NoMovesRemainingCalculator::ReplacePieces(bool allowSpecialPieces)
{
    std::vector<std::pair<PieceType, std::vector<Piece*>>> kinds; // in the order of the board
    for (const Ref<Tile>& tile : GetTilesToDeal(allowSpecialPieces))
    {
        Piece* piece = tile->Piece;
        auto kind = std::ranges::find(kinds, piece->GetPieceType(), &decltype(kinds)::value_type::first);
        if (kind == kinds.end())
            kind = kinds.insert(kinds.end(), {piece->GetPieceType(), {}});
        kind->second.push_back(piece);
    }

    const auto canBeTarget = [](const auto& kind) { return !IsExcluded(kind.first); };
    auto target =
        std::ranges::find_if(kinds, [&](const auto& kind) { return canBeTarget(kind) && kind.second.size() >= 2; });
    int needed = target == kinds.end() ? 2 : 1;
    if (target == kinds.end())
        target = std::ranges::find_if(kinds, canBeTarget);
    if (target == kinds.end())
        return;

    const PieceType color = target->first;
    for (const auto& [type, pieces] : kinds)
        if (needed > 0 && type != color && !IsExcluded(type))
        {
            pieces.front()->SetPieceType(color);
            --needed;
        }
    if (const auto coins = std::ranges::find(kinds, PieceType::COIN, &decltype(kinds)::value_type::first);
        coins != kinds.end())
        for (Piece* coin : coins->second)
            if (needed-- > 0)
                coin->SetPieceType(color);
}

// The last resort: colours one shape so that a single swap completes it.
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
    if (!shape.GetSwapTile() || !std::ranges::all_of(painted, canBePainted))
        return false;

    painted.emplace_back();
    for (const BoardPos offset : Board::AdjacentOffsets)
    {
        painted.back() = Board::Instance->GetTile(shape.GetPlace() + offset);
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
            if (IsAcceptable(allowAutomatches))
                return true;
        }
        for (std::size_t index = 0; index < painted.size(); ++index)
            painted[index]->Piece->SetPieceInfo(before[index]);
    }
    return false;
}

std::size_t Match3NoMovesRemainingCalculator::DescribeBoard()
{
    std::size_t description = 1;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        description = description * 31 + tile->Piece.Id() * 64 + tile->GetObstacles().size() * 8 +
                      tile->ObstacleBlocksMatching() * 4 + tile->ObstacleBlocksFalling();
    return description;
}
}
