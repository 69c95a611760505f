#pragma once

#include "game/levelframe/ending/LevelEndState.h"

// The banner of a level that is about to be lost.
class OutOfMovesEndGameState : public Common::LevelEndState
{
public:
    void OnEnter() override;
    void OnBannerDone();

private:
    Asset<Template> _endGameAnimationPrefab;

    FIELDS(_endGameAnimationPrefab)
};
