/*
 * Swaps the animator's states for the set at an index; a bad index or a missing animator logs an
 * error and changes nothing.
 */
#include "AnimatorOverrider.h"

#include "engine/core/Log.h"

REGISTER_COMPONENT(Match3::AnimatorOverrider)

namespace Match3
{
void AnimatorOverrider::Set(int index)
{
    if (index < 0 || index >= std::ssize(_overrideControllers))
        Log::Error("Index is out of bounds to override controller");
    else if (Animator* animator = Get<Animator>())
        animator->States = _overrideControllers[static_cast<std::size_t>(index)];
    else
        Log::Error("Missing Animator Component");
}
}
