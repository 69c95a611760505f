/*
 * Plays the win banner and keeps hold of it, so that a tap can end it before its callback leads
 * on.
 */
#pragma once

#include "EndGameState.h"

namespace Match3
{
// The banner of a won level.
class FanfareEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    void OnMouseClick() override;
    void OnFanfareDone();

private:
    Asset<Template> _endGameAnimationsPrefab;
    Ref<Common::EndGameAnimation> _endGameAnimations;

    FIELDS(_endGameAnimationsPrefab)
};
}
