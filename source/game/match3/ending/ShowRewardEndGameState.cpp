/*
 * Pauses briefly after setting up the coins goal, then goes on to spawning powerups. A tap asks
 * the manager to skip the fanfare instead, and once DoSkip is set this state no longer counts
 * down.
 */
#include "ShowRewardEndGameState.h"

#include "EndGameManager.h"
#include "SpawnPowerupsEndGameState.h"

#include "engine/world/Clock.h"

REGISTER_COMPONENT(Match3::ShowRewardEndGameState)

namespace Match3
{
void ShowRewardEndGameState::OnEnter()
{
    _timeUntilNextState = _timeToProgress;
    _endGameManager->SetUpCoinsGoal();
    // Checked on entry too, so a pause of zero moves on without waiting for an update.
    ProgressWhenDue();
}

void ShowRewardEndGameState::OnStateUpdate()
{
    if (_endGameManager->DoSkip)
        return;
    if (WasTapped())
        return OnMouseClick();
    _timeUntilNextState -= Clock::GetFrameTime();
    ProgressWhenDue();
}

void ShowRewardEndGameState::ProgressWhenDue()
{
    if (_timeUntilNextState <= 0)
        _stateMachine->SetState<SpawnPowerupsEndGameState>();
}

void ShowRewardEndGameState::OnMouseClick()
{
    _endGameManager->SkipFanfare();
}
}
