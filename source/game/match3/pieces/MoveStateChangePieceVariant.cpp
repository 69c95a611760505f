/*
 * Lets a piece react to the end of a move, but not before the board has calmed down. OnStarted
 * subscribes OnMoveComplete, derived classes call Remember there and poll CanInitiateTransition,
 * and OnTransition drops the remembered pieces.
 */
#include "MoveStateChangePieceVariant.h"

#include "Piece.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/PieceCollectionManager.h"

namespace Match3
{
void MoveStateChangePieceVariant::OnStarted()
{
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->AddOnMoveCompleteListener(this, &MoveStateChangePieceVariant::OnMoveComplete);
}

bool MoveStateChangePieceVariant::CanInitiateTransition() const
{
    // A piece that is gone does not hold up the transition.
    const auto isBusy = [](const Ref<Match3::Piece>& piece) { return piece && !piece->IsAtRest(); };
    return !isBusy(_movedPiece) && !isBusy(_swappedPiece) && !Board::Instance->BoardView->HasFiringPowerups();
}

void MoveStateChangePieceVariant::Remember(Match3::Piece* movedPiece, Match3::Piece* swappedPiece)
{
    _movedPiece = movedPiece;
    // Taken down now, because the piece may have left that state by the time the transition runs.
    _movedPieceWasForming = movedPiece && movedPiece->IsFormingPowerup();
    _swappedPiece = swappedPiece;
}

void MoveStateChangePieceVariant::OnTransition()
{
    Remember(nullptr, nullptr);
}

bool MoveStateChangePieceVariant::MayTransition() const
{
    return _transitionState == TransitionState::NONE && GetObject().IsActive() && !Piece->IsLocked() &&
           !(Piece->Tile && Piece->Tile->IsPieceCovered());
}
}
