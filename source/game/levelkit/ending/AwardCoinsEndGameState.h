#pragma once

#include "game/levelframe/ending/LevelEndState.h"
#include "game/common/modes/GameModeInterface.h"
#include "game/levelkit/goals/LevelGoals.h"

// The moves that are left turn into coins.
class AwardCoinsEndGameState : public Common::LevelEndState
{
public:
    ::GoalImages GoalImages;
    Ref<CoreKit::GameModeInterface> GameMode;

    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float _delayBeforeLeavingState = 1.5f; // the last coins still fly

    FIELDS(_delayBeforeLeavingState)
};
