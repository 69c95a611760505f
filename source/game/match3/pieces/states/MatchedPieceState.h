#pragma once

#include "PieceState.h"

namespace Match3
{
// Plays its match animation and then breaks.
class MatchedPieceState : public PieceState
{
public:
    Ref<Match3::Piece> MatchedPiece; // what a powerup was swapped with

    void OnStarted() override;
    void OnEnter() override;

private:
    void OnAnimatorStateEntered(int state);
    void Break();
};
}
