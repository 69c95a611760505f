/*
 * Plays the banner of a won level and goes on to the reward when it is done. A tap ends the banner
 * and skips to the completed level instead.
 */
#include "FanfareEndGameState.h"

#include "EndGameManager.h"
#include "ShowRewardEndGameState.h"

#include "game/levelframe/EndGameAnimation.h"

REGISTER_COMPONENT(Match3::FanfareEndGameState)

namespace Match3
{
void FanfareEndGameState::OnEnter()
{
    _endGameAnimations = CreateBanner(_endGameAnimationsPrefab);
    _endGameAnimations->ShowWin(To(this, &FanfareEndGameState::OnFanfareDone));
}

void FanfareEndGameState::OnStateUpdate()
{
    // After a skip, further taps are ignored so that SkipFanfare doesn't run again.
    if (!_endGameManager->DoSkip)
        EndGameState::OnStateUpdate();
}

void FanfareEndGameState::OnMouseClick()
{
    if (_endGameAnimations)
        _endGameAnimations->ForceEnd();
    _endGameManager->SkipFanfare();
}

void FanfareEndGameState::OnFanfareDone()
{
    _stateMachine->SetState<ShowRewardEndGameState>();
}
}
