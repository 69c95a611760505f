#pragma once

#include "game/levelframe/ending/LevelEndState.h"

// The banner of a won level.
class FanfareEndGameState : public Common::LevelEndState
{
public:
    void OnEnter() override;
    void OnExit() override; // also when the player wants no more of it
    void OnFanfareDone();

private:
    Asset<Template> _endGameAnimationPrefab;
    Ref<Common::EndGameAnimation> _animation;

    FIELDS(_endGameAnimationPrefab)
};
