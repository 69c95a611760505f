#pragma once

#include "PieceState.h"

namespace Match3
{
// Falls from tile to tile until nothing below is free.
class FallingPieceState : public PieceState
{
public:
    bool ResetFallSpeed = false;

    void OnStarted() override;
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    void OnStateEntered(int state);
};
}
