#pragma once

#include "engine/animation/Animator.h"

#include <optional>

class SpriteRenderer;

namespace Match3
{
// Plays the ways in which a powerup appears. One that a booster places lies on top of the board while it does.
class PowerupFormAnimationController : public Component
{
public:
    void SelectAnimations(int index); // of the powerup's type
    void AnimatePowerupForm();
    void AnimateBoosterSpawn(const std::vector<SpriteRenderer*>& renderers, int indexer);
    void AnimateWinStreakSpawn();
    void AnimatePouchReveal();
    void CreateBoosterParticles(); // at a marked time of the booster animation

    void OnCreated() override;

private:
    struct LiftedSprite
    {
        Ref<SpriteRenderer> Renderer;
        int Order = 0; // before
    };

    Ref<Animator> _animator;
    std::vector<LiftedSprite> _lifted;
    std::optional<int> _effectOverrideLayer;

    void OnStateEntered(int state);
    void OnComplete();

    FIELDS()
    OPERATIONS(CreateBoosterParticles)
};
}
