/*
 * Declares the short timed pause between setting up the coins goal and spawning powerups.
 */
#pragma once

#include "EndGameState.h"

namespace Match3
{
// The goals make room for the coins.
class ShowRewardEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    void OnMouseClick() override;

private:
    float _timeToProgress = 0.5f;
    // Refilled from _timeToProgress on each entry.
    float _timeUntilNextState = 0;

    void ProgressWhenDue();

    FIELDS(_timeToProgress)
};
}
