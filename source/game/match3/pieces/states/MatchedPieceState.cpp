/*
 * Plays the match animation and breaks the piece when the animator enters EXPLODED. A powerup
 * skips the animation and goes straight to MatchHandler with the piece it was swapped with. The
 * animator listener is added once and stays on in other states, so it checks that the piece is
 * still being matched.
 */
#include "MatchedPieceState.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/Board.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/pieces/Piece.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Match3::MatchedPieceState)

namespace Match3
{
namespace
{
constexpr int PieceMatched = 1; // what tutorials wait for
}

void MatchedPieceState::OnStarted()
{
    Piece->Animator->StateEntered.Add(this, &MatchedPieceState::OnAnimatorStateEntered);
}

void MatchedPieceState::OnEnter()
{
    if (Piece->IsPowerup())
        return MatchHandler::Instance->CreatePowerup(*Piece->Tile, MatchedPiece);
    // A match can cut a landing short before the animator has lowered this flag.
    Piece->Animator->SetBool(Match3::Piece::AnimatorParams::STOP_FALLING, false);
    Piece->Animator->SetBool(Match3::Piece::AnimatorParams::MATCHED, true);
}

void MatchedPieceState::OnAnimatorStateEntered(int state)
{
    if (state == Match3::Piece::EXPLODED && Piece->IsBeingMatched())
        Break();
}

void MatchedPieceState::Break()
{
    Piece->OnBroken(true, PieceType::NONE, nullptr, nullptr);
    if (Piece->IsBeingMatched()) // something settled on it meanwhile and keeps it
    {
        // Lowered so that a later match can raise it and play the animation again.
        Piece->Animator->SetBool(Match3::Piece::AnimatorParams::MATCHED, false);
        Piece->OnReachedRest();
    }
    if (TutorialManager::Instance)
        TutorialManager::Instance->TriggerNextStage(PieceMatched,
                                                    [] { return Board::Instance && Board::Instance->IsBoardAtRest(); });
}
}
