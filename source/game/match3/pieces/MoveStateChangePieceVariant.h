#pragma once

#include "PieceVariant.h"

namespace Match3
{
// Does something after each move of the player, once the pieces of the move have settled and no powerup fires.
class MoveStateChangePieceVariant : public PieceVariant
{
public:
    void OnStarted() override;

protected:
    enum class TransitionState
    {
        NONE,
        CAN_TRANSITION, // as soon as all is quiet
        IS_TRANSITIONING
    };

    TransitionState _transitionState = TransitionState::NONE;
    Ref<Match3::Piece> _movedPiece;
    Ref<Match3::Piece> _swappedPiece;
    bool _movedPieceWasForming = false; // a powerup, when the move was complete

    virtual void OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece,
                                Match3::PieceType swappedPieceType) = 0;
    virtual bool CanInitiateTransition() const;
    void Remember(Match3::Piece* movedPiece, Match3::Piece* swappedPiece);
    void OnTransition(); // forgets them
    // Not while it is chained, behind a curtain, or still at the last change.
    bool MayTransition() const;

    FIELDS_OF(PieceVariant)
};
}
