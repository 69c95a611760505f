/*
 * Shows the banner of a lost level and then leads to the dialog that offers to go on. A tap ends
 * the banner and moves on at once.
 */
#include "OutOfMovesEndGameState.h"

#include "ShowContinueDialogEndGameState.h"

#include "game/levelframe/EndGameAnimation.h"

REGISTER_COMPONENT(Match3::OutOfMovesEndGameState)

namespace Match3
{
void OutOfMovesEndGameState::OnEnter()
{
    _banner = CreateBanner(_endGameAniamtions);
    _banner->ShowLoss(To(this, &OutOfMovesEndGameState::OnMoMoreMovesDone));
}

void OutOfMovesEndGameState::OnMouseClick()
{
    if (_banner)
        _banner->ForceEnd();
    OnMoMoreMovesDone();
}

void OutOfMovesEndGameState::OnMoMoreMovesDone()
{
    _stateMachine->SetState<ShowContinueDialogEndGameState>();
}
}
