#pragma once

#include "PieceState.h"

namespace Match3
{
// Glides to the tile that a reshuffle dealt it.
class ShufflingPieceState : public PieceState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float _moveTime = 1;
    float _timeRemaining = 0;
    Vector2 _startPos;
    Vector2 _destPos;

    FIELDS(_moveTime)
};
}
