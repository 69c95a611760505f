#pragma once

#include "PieceState.h"

namespace Match3
{
// Stands on its tile, and falls once the way has been free for a moment.
class RestingPieceState : public PieceState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float TIME_TO_FALL = 0.5f;
    float _timeUntilFall = 0;

    FIELDS(TIME_TO_FALL)
};
}
