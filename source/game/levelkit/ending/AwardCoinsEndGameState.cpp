/*
 * Starts the coins and, once the last has set off, waits out a delay before the level-complete
 * dialog. EndGameManager::Init must have supplied the images and the mode before it is entered.
 */
#include "AwardCoinsEndGameState.h"

#include "ShowLevelCompleteDialogEndGameState.h"

#include "engine/world/Clock.h"
#include "game/levelkit/coins/AwardCoins.h"

REGISTER_COMPONENT(AwardCoinsEndGameState)

void AwardCoinsEndGameState::OnEnter()
{
    AwardCoins::Instance->Run(GoalImages, GameMode);
}

void AwardCoinsEndGameState::OnStateUpdate()
{
    if (AwardCoins::Instance && !AwardCoins::Instance->IsDone())
        return;
    _delayBeforeLeavingState -= Clock::GetFrameTime();
    if (_delayBeforeLeavingState <= 0)
        _stateMachine->SetState<ShowLevelCompleteDialogEndGameState>();
}
