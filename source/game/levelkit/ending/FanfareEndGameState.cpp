/*
 * Plays the win banner and, once it reports that it is done, moves on to the coin award where an
 * AwardCoins exists, or else straight to the level complete dialog.
 */
#include "FanfareEndGameState.h"

#include "AwardCoinsEndGameState.h"
#include "ShowLevelCompleteDialogEndGameState.h"

#include "game/levelframe/EndGameAnimation.h"
#include "game/levelkit/coins/AwardCoins.h"

REGISTER_COMPONENT(FanfareEndGameState)

void FanfareEndGameState::OnEnter()
{
    _animation = CreateBanner(_endGameAnimationPrefab);
    _animation->ShowWin(To(this, &FanfareEndGameState::OnFanfareDone));
}

void FanfareEndGameState::OnFanfareDone()
{
    if (AwardCoins::Instance)
        _stateMachine->SetState<AwardCoinsEndGameState>();
    else
        _stateMachine->SetState<ShowLevelCompleteDialogEndGameState>();
}

void FanfareEndGameState::OnExit()
{
    // The state may be left before the banner is done, so it is ended here.
    if (_animation)
        _animation->ForceEnd();
}
