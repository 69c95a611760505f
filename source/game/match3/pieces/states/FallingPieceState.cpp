/*
 * Lets PieceMover::Fall move the piece each frame until it reports the end, then raises
 * STOP_FALLING in the animator, takes off the clip and settles the piece. The animator's
 * STOPPED_FALLING state lowers the flag again, so that the next landing can raise it anew.
 */
#include "FallingPieceState.h"

#include "engine/animation/Animator.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"

REGISTER_COMPONENT(Match3::FallingPieceState)

namespace Match3
{
void FallingPieceState::OnStarted()
{
    if (Piece->Animator)
        Piece->Animator->StateEntered.Add(this, &FallingPieceState::OnStateEntered);
}

void FallingPieceState::OnStateEntered(int state)
{
    if (state == Match3::Piece::STOPPED_FALLING)
        Piece->Animator->SetBool(Match3::Piece::AnimatorParams::STOP_FALLING, false);
}

void FallingPieceState::OnEnter()
{
    if (ResetFallSpeed)
        Piece->PieceMover->PrepareToFall();
}

void FallingPieceState::OnStateUpdate()
{
    if (!Piece->PieceMover->Fall(false))
        return;
    if (Piece->Animator)
        Piece->Animator->SetBool(Match3::Piece::AnimatorParams::STOP_FALLING, true);
    Piece->SetClip(nullptr);
    Piece->OnReachedRest();
}
}
