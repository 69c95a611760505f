#pragma once

#include "engine/animation/Animator.h"

namespace Match3
{
// Lets one animator play several sets of animations, one at a time.
class AnimatorOverrider : public Component
{
public:
    void Set(int index);

private:
    std::vector<Asset<AnimatorData>> _overrideControllers;

    FIELDS(_overrideControllers)
};
}
