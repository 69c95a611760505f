#pragma once

#include "Directions.h"

#include "engine/world/Component.h"

namespace Match3
{
// How a finger's way becomes a swipe.
class Match3Swiping : public Component
{
public:
    virtual void StartSwiping() = 0;
    virtual Directions CheckForSwipe() = 0;
    virtual void StopSwiping() = 0;
};
}
