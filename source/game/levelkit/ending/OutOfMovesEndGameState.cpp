/*
 * Shows the loss banner and, once it reports that it is done, hands over to the dialog that offers
 * more moves.
 */
#include "OutOfMovesEndGameState.h"

#include "ShowContinueDialogEndGameState.h"

#include "game/levelframe/EndGameAnimation.h"

REGISTER_COMPONENT(OutOfMovesEndGameState)

void OutOfMovesEndGameState::OnEnter()
{
    CreateBanner(_endGameAnimationPrefab)->ShowLoss(To(this, &OutOfMovesEndGameState::OnBannerDone));
}

void OutOfMovesEndGameState::OnBannerDone()
{
    _stateMachine->SetState<ShowContinueDialogEndGameState>();
}
