#pragma once

#include "engine/Component.h"

class SpriteRenderer;

namespace Match3
{
// Plays the ways in which a powerup appears.
class PowerupFormAnimationController : public Component
{
public:
    void SelectAnimations(int /*index*/) {} // of the powerup's type
    void AnimatePowerupForm() {}
    void AnimateBoosterSpawn(const std::vector<SpriteRenderer*>& /*renderers*/, int /*indexer*/) {}
    void AnimateWinStreakSpawn() {}
    void AnimatePouchReveal() {}
};
}
