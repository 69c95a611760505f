/*
 * Finds the group of touching pieces around a tile, decides from its size what it becomes, and
 * carries out a tap on it. CalcMatch runs Search, which spreads outward through the shared _group
 * and _found and asks CalcMatchType for the result; the match then goes to the MatchHandler and
 * the move ends. Each Search overwrites the group of the last.
 */
#include "MatchCalculator.h"

#include "GameModeBlockBlast.h"

#include "engine/core/Log.h"
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(BlockBlast::MatchCalculator)

namespace BlockBlast
{
using Match3::Piece;
using Match3::Tile;

namespace
{
bool IsRocket(MatchType type)
{
    return type == MatchType::ROCKET_VERTICAL || type == MatchType::ROCKET_HORIZONTAL;
}

// It shakes its head.
void Refuse(const Piece& piece)
{
    piece.Animator->SetTrigger(Piece::AnimatorParams::REFUSED);
    SoundManager::SoundManager::TryPlay(Match3::SoundDictionary::SWAP_BACK_ID);
}

bool IsValid(int size, const char* which)
{
    if (size >= MatchCodex::ANY)
        return true;
    Log::Warning("The {} number of cells must be greater than or equal to -1, with -1 representing Int32.MaxValue. "
                 "Defaulting to MatchType.NONE",
                 which);
    return false;
}
}

void MatchCalculator::CalcMatch(Tile& tile)
{
    const auto match = std::make_shared<Match3::Match>();
    // The match gets its own copy of the tiles, because _group is reused by the next Search.
    match->Tiles = Search(tile).Tiles;
    match->MyMatchType = _group.MyMatchType;
    if (match->MyMatchType == MatchType::NONE)
        return Refuse(*tile.Piece);
    // Whichever rocket the codex names, its direction is drawn anew.
    if (IsRocket(match->MyMatchType))
        match->MyMatchType =
            Random::Play().Integer(0, 1) == 0 ? MatchType::ROCKET_HORIZONTAL : MatchType::ROCKET_VERTICAL;
    Match3::MatchHandler::Instance->HandleMatches({match}, {}, false);
    GameModeBlockBlast::Instance->OnMoveComplete();
}

const Match3::Match& MatchCalculator::Search(Tile& start)
{
    const Match3::Board& board = *Match3::Board::Instance;
    const Match3::PieceType type = start.Piece->GetPieceType();
    _found.Clear();
    _found.Add(start);
    _group.Tiles.clear();
    _group.Tiles.emplace_back(&start);
    // The list is also the queue and grows inside the loop, so it is walked by index: a range-for
    // would be left with invalid iterators. Add marks a tile before the match test, so a tile
    // reached from several sides is tested once.
    for (std::size_t next = 0; next < _group.Tiles.size(); ++next)
        for (const Match3::BoardPos step : cardinalDirs)
            if (Tile* tile = board.GetTile(_group.Tiles[next]->BoardPos + step);
                tile && _found.Add(*tile) && DoTilesMatch(tile, type))
                _group.Tiles.emplace_back(tile);
    _group.MyMatchType = CalcMatchType(_group.Tiles);
    return _group;
}

bool MatchCalculator::DoTilesMatch(const Tile* tile, Match3::PieceType pieceType)
{
    const Piece* piece = tile ? tile->Piece.Get() : nullptr;
    if (!piece || !piece->IsInteractable())
        return false;
    // From a powerup, any other powerup matches, whatever its kind; otherwise the types must be
    // equal.
    return Piece::IsPowerup(pieceType) ? piece->IsPowerup() : piece->GetPieceType() == pieceType;
}

bool MatchCalculator::CanBeTapped(const Tile& tile)
{
    return tile.Piece && !tile.Piece->IsObstaclePiece() && tile.Piece->IsInteractable() &&
           !tile.ObstacleBlocksMatching();
}

MatchType MatchCalculator::CalcMatchType(const std::vector<Ref<Tile>>& tiles) const
{
    if (tiles.empty())
        return MatchType::NONE;
    // Powerups skip the size table, so a single one is enough.
    if (tiles.front()->Piece->IsPowerup())
        return MatchType::POWERUP_USED;
    const int size = static_cast<int>(tiles.size());
    // The first fitting entry wins. With entries 2 to 4 and 5 to ANY, a group of 6 fails the first
    // and takes the second. An invalid entry ends the lookup with NONE, even if a later one would
    // fit.
    for (const MatchCodex& codex : _codex)
    {
        const auto [smallest, largest] = codex._minMaxCells;
        if (!IsValid(smallest, "minimum") || !IsValid(largest, "maximum"))
            return MatchType::NONE;
        if (size >= smallest && (size <= largest || largest == MatchCodex::ANY))
            return codex.MyMatchType;
    }
    return MatchType::NONE;
}
}
