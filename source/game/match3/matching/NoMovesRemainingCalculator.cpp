/*
 * Notices when a resting board has no move left and deals its pieces anew. Shuffle goes through
 * three stages: plain shuffles, then shuffles after ReplacePieces has made three of a colour, then
 * BuildMove. IsAcceptable judges each deal. If all stages fail, _hopelessBoard remembers the
 * board, so that NeedsReshuffle does not ask for the same useless work again.
 */
#include "NoMovesRemainingCalculator.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/match3/board/Board.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/obstacles/GemSpawnObstacleManager.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
namespace
{
// What still waits above the board, or is on its way out, stays where it is.
bool IsInPlay(const Tile& tile)
{
    return !tile.IsMissingTile && tile.Piece && tile.Piece->IsValidPowerupTarget();
}

// A magic hat or cauldron brews no more than its goal needs: these pieces are not for changing.
bool IsExcluded(PieceType type)
{
    return type == PieceType::COIN || GemSpawnObstacleManager::Brews(type);
}
}

bool NoMovesRemainingCalculator::IsEverythingAtRest()
{
    return Board::Instance->IsBoardAtRest(true);
}

std::vector<Ref<Tile>> NoMovesRemainingCalculator::GetTilesToDeal(bool allowSpecialPieces)
{
    // Obstacle pieces stay where they are, apart from coins when special pieces are allowed.
    std::vector<Ref<Tile>> tiles;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (IsInPlay(*tile) && !tile->ObstacleBlocksMatching() &&
            (!tile->Piece->IsObstaclePiece() || (allowSpecialPieces && tile->Piece->GetPieceType() == PieceType::COIN)))
            tiles.push_back(tile);
    return tiles;
}

void NoMovesRemainingCalculator::Shuffle(bool allowSpecialPieces)
{
    const std::vector<Ref<Tile>> tiles = GetTilesToDeal(allowSpecialPieces);
    std::vector<Ref<Piece>> pieces;
    for (const Ref<Tile>& tile : tiles)
        pieces.push_back(tile->Piece);
    Random::Play().Shuffle(pieces);
    for (std::size_t index = 0; index < tiles.size(); ++index)
    {
        // Tile and piece refer to each other, so both sides are set. OnShuffled waits until the
        // dealing is over, as many deals may be tried.
        tiles[index]->Piece = pieces[index];
        pieces[index]->SetTile(tiles[index], false);
    }
}

void NoMovesRemainingCalculator::OnValidShuffleFound()
{
    // Also reaches pieces that were not dealt, such as those under an obstacle that blocks
    // matching.
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (IsInPlay(*tile))
            tile->Piece->OnShuffled();
}

bool NoMovesRemainingCalculator::NeedsReshuffle()
{
    if (!IsEverythingAtRest() || !HandlePlayerClicks::Instance->IsAtRest() || HasMovesRemaining())
        return false;
    // A board that could not be helped is left alone until its description changes; 0 means that
    // there is none.
    return _hopelessBoard == 0 || _hopelessBoard != DescribeBoard();
}

// --- Dealing anew ---------------------------------------------------------------------------------------------------

void NoMovesRemainingCalculator::Reshuffle(int maxShuffles)
{
    if (_notice)
        Object::Create(*_notice);
    Shuffle(maxShuffles, false, true, false);
}

void NoMovesRemainingCalculator::Shuffle(int maxShuffles, bool allowAutomatches, bool allowSpecialPieces,
                                         bool didReplacement)
{
    _hopelessBoard = 0;
    for (int attempt = 0; attempt < maxShuffles; ++attempt)
    {
        Shuffle(allowSpecialPieces);
        if (IsAcceptable(allowAutomatches))
            return OnValidShuffleFound();
    }
    if (!didReplacement)
    {
        Log::Info("Cannot find valid shuffle configuration. Replacing pieces and trying again");
        // Kept by piece and not by tile, because the shuffles that follow move the pieces about.
        std::vector<std::pair<Piece*, PieceInfo>> before;
        for (const Ref<Tile>& tile : GetTilesToDeal(allowSpecialPieces))
            before.emplace_back(tile->Piece, tile->Piece->GetPieceInfo());
        ReplacePieces(allowSpecialPieces);
        // The last argument stops a second replacement, so this call goes only one level deep.
        Shuffle(maxShuffles, allowAutomatches, allowSpecialPieces, true);
        // The inner call set this to 0 first, so another value means that it failed too.
        // DescribeBoard leaves piece types out, so putting them back does not change the
        // description.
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
void NoMovesRemainingCalculator::ReplacePieces(bool allowSpecialPieces)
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
    // Two alike need one more, a single piece needs two. With BLUE, RED, RED the blue piece turns
    // red; with BLUE, RED, GREEN the other two turn blue.
    auto target =
        std::ranges::find_if(kinds, [&](const auto& kind) { return canBeTarget(kind) && kind.second.size() >= 2; });
    int needed = target == kinds.end() ? 2 : 1;
    if (target == kinds.end())
        target = std::ranges::find_if(kinds, canBeTarget);
    if (target == kinds.end())
        return;

    const PieceType color = target->first;
    // Each other kind gives up one piece at most. No kind is empty, as it is added together with
    // its first piece.
    for (const auto& [type, pieces] : kinds)
        if (needed > 0 && type != color && !IsExcluded(type))
        {
            pieces.front()->SetPieceType(color);
            --needed;
        }
    // Coins were passed over above and are used only when the other kinds could not fill the need.
    if (const auto coins = std::ranges::find(kinds, PieceType::COIN, &decltype(kinds)::value_type::first);
        coins != kinds.end())
        for (Piece* coin : coins->second)
            if (needed-- > 0)
                coin->SetPieceType(color);
}

std::size_t NoMovesRemainingCalculator::DescribeBoard()
{
    // Multiplying by 31 makes the order count, so pieces that change places normally change the
    // result. Overflow just wraps, as the type is unsigned.
    std::size_t description = 1;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        description = description * 31 + tile->Piece.Id() * 64 + tile->GetObstacles().size() * 8 +
                      tile->ObstacleBlocksMatching() * 4 + tile->ObstacleBlocksFalling();
    return description;
}
}
