#pragma once

#include "PieceState.h"

namespace Match3
{
// Swings back to its own tile after a swap that matched nothing.
class ErrorMatchState : public PieceState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float _swapSpeed = 5; // units per second

    FIELDS(_swapSpeed)
};
}
