#pragma once

#include "Match3Swiping.h"

namespace Match3
{
// The finger has moved a little over half a tile.
class GameDistanceMatch3Swiping : public Match3Swiping
{
public:
    static inline float DISTANCE_FOR_SWIPE = 0.53f;

    static Directions ToSwipe(Vector2 offset); // sideways when both ways are equally long

    void StartSwiping() override;
    Directions CheckForSwipe() override;
    void StopSwiping() override {}

private:
    Vector2 _startPos;
};
}
