/*
 * Declares a component whose movement and effects are set up through its fields and can be played
 * separately or together.
 */
#pragma once

#include "engine/animation/ParameterName.h"
#include "engine/world/Template.h"

class Animator;

namespace Common
{
// A movement, and effects made anew each time.
class AnimateAndParticleFlourishUI : public Component
{
public:
    void Play();
    void SetParticleParent(Object* target);

    void OnCreated() override;

private:
    Asset<Template> _effectsPrefab;
    // While this is unset Play() creates no effects, but the movement still runs.
    Ref<Object> _particlesParent;
    Ref<Animator> _animator;
    ParameterName _animationStartTriggerName;

    FIELDS(_effectsPrefab, _particlesParent, _animator, _animationStartTriggerName)
    OPERATIONS(Play)
};
}
