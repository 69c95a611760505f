/*
 * Moves two pieces towards each other's tiles and lets the master finish the swap for both. Each
 * piece runs its own copy of the state, and the copies point at each other through _partner until
 * LeavePartner cuts both links. On arrival the tiles exchange their pieces. A forced swap settles
 * them as they are, a match goes to MatchHandler, and without a match the exchange is undone and
 * both swing back. DestTile and the flags must be set before entry.
 */
#include "SwappingPieceState.h"

#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/matching/MatchCalculator.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"
#include "game/match3/session/BoardGameMode.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Match3::SwappingPieceState)

namespace Match3
{
namespace
{
constexpr int SwapDone = 2; // what tutorials wait for

// Keeps both directions in step: the tile knows its piece and the piece its tile. An empty tile
// may be swapped too.
void PlaceOn(Tile& tile, Piece* piece)
{
    tile.Piece = piece;
    if (piece)
        piece->SetTile(&tile, false);
}

// A match may refuse a piece that something has covered on its way. The second of two powerups is none any more, and goes
// with the first.
bool IsLeftOver(const Tile& tile)
{
    const Piece* piece = tile.Piece;
    return piece && piece->IsSwapping() && piece->GetPieceType() != PieceType::NONE;
}

void Settle(const Tile& tile)
{
    Piece* piece = tile.Piece;
    if (!piece)
        return;
    piece->AlignWithTile();
    // What fell into the swap's way may have matched there: then it breaks here.
    if (!piece->IsBeingConsumed() && !piece->IsBeingMatched())
        piece->OnReachedRest();
}
}

void SwappingPieceState::OnEnter()
{
    // Taken now, as the tile may hold something else by the time the pieces arrive.
    _partner = DestTile ? DestTile->Piece : nullptr;
    // Only the master plays it, so a pair makes one sound.
    if (IsMasterPiece && !ForceSwap)
        SoundManager::SoundManager::TryPlay(SoundDictionary::SWAP_ID);
}

// Whatever takes a piece out of the swap sends the other one back. A piece that jumps still comes to where its partner was.
void SwappingPieceState::OnExit()
{
    // In a forced swap only the master's leaving sends the other back. After Arrive has cut the
    // links there is no partner here, and nothing is sent back.
    if (Match3::Piece* partner = LeavePartner(); partner && (IsMasterPiece || !ForceSwap))
        partner->OnErrorMatch();
    if (UsedMove && BoardGameMode::Instance)
        BoardGameMode::Instance->OnInProgressMoveComplete();
}

Piece* SwappingPieceState::LeavePartner()
{
    Match3::Piece* partner = std::exchange(_partner, nullptr);
    // Both links go before OnErrorMatch is called. Otherwise the partner's own OnExit would find
    // this piece and send it back in turn.
    if (partner)
        partner->States.Swapping->_partner = nullptr;
    return partner;
}

void SwappingPieceState::OnStateUpdate()
{
    if (!DestTile)
        return Piece->OnReachedRest();
    const Vector2 dest = Board::Instance->BoardView->GetTileRestPos(DestTile->BoardPos);
    const float step = _swapSpeed * Clock::GetFrameTime();
    // Both pieces move, but only the master acts on arrival, so the tiles are exchanged once.
    if (Piece->PieceMover->MoveTowards(Piece->GetObject().GetLocalPosition(), dest, step) && IsMasterPiece)
        Arrive();
}

void SwappingPieceState::Arrive()
{
    // Both tiles are held by reference, since the exchange gives the piece a new Tile.
    Tile& origin = *Piece->Tile;
    Tile& dest = *DestTile;
    // Read before the matches are handled, which can change or remove the swapped piece.
    const PieceType swappedType = dest.Piece ? dest.Piece->GetPieceType() : PieceType::NONE;
    const bool triggersMoveComplete = TriggerMoveComplete;

    // Must come first: settling and matching take the pieces out of this state, and OnExit would
    // treat that as a broken swap.
    LeavePartner();
    ExchangePieces(origin, dest);
    if (ForceSwap)
    {
        Settle(origin);
        Settle(dest);
    }
    else if (!HandleMatches(origin, dest))
        return;

    // Not reached by a swap that matched nothing, so such a swap does not complete a move.
    if (triggersMoveComplete && BoardGameMode::Instance)
        BoardGameMode::Instance->OnMoveComplete(dest.Piece, origin.Piece, swappedType);
    if (TutorialManager::Instance)
        TutorialManager::Instance->TriggerNextStage(SwapDone,
                                                    [] { return Board::Instance && Board::Instance->IsBoardAtRest(); });
}

void SwappingPieceState::ExchangePieces(Tile& origin, Tile& dest)
{
    // Both pointers are read before either tile is written. Calling this twice with the same tiles
    // restores the start.
    Match3::Piece* moved = origin.Piece;
    Match3::Piece* swapped = dest.Piece;
    PlaceOn(origin, swapped);
    PlaceOn(dest, moved);
}

bool SwappingPieceState::HandleMatches(Tile& origin, Tile& dest)
{
    const std::vector<Ref<Tile>> swappedTiles{&dest, &origin};
    std::vector<SharedMatch> matches;
    // Without a calculator the list stays empty, and the swap is undone.
    if (MatchCalculator::Instance)
        matches = MatchCalculator::Instance->CalcMatchesIncluding(swappedTiles);
    if (matches.empty())
    {
        // The pieces get their old tiles back before OnErrorMatch, because ErrorMatchState heads
        // for the tile that the piece has.
        ExchangePieces(origin, dest);
        Match3::Piece* other = dest.Piece;
        Piece->OnErrorMatch();
        if (other)
            other->OnErrorMatch();
        return false;
    }

    MatchHandler::Instance->HandleMatches(matches, swappedTiles, false);
    // Settles what the matches did not take. If the piece on dest completes a row and the one on
    // origin is in no match, origin is settled here; a piece within a match is settled only if it
    // is still swapping.
    for (const Tile* tile : {&origin, &dest})
        if (IsLeftOver(*tile) ||
            std::ranges::none_of(matches, [&](const SharedMatch& match) { return match->Contains(*tile); }))
            Settle(*tile);
    return true;
}
}
