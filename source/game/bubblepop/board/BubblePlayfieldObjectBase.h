#pragma once

#include "engine/world/Component.h"

namespace BubblePop
{
// Whatever lives on the playfield: bubbles, treats, fireflies.
class BubblePlayfieldObjectBase : public Component
{
public:
    bool CanBeCountedTowardsTheCurrentGoal = true;

    virtual bool IsStable() const = 0; // has it come to rest?
    bool CanBeCounted() const { return CanBeCountedTowardsTheCurrentGoal; }

private:
    FIELDS(CanBeCountedTowardsTheCurrentGoal)
};
}
