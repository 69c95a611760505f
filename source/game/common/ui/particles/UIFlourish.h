/*
 * Declares a component that joins an animator trigger, a sound and a particle burst, with the
 * pooling of the burst set by fields.
 */
#pragma once

#include "engine/animation/ParameterName.h"
#include "engine/world/Template.h"
#include "game/common/sound/SoundDescriptions.h"

class Animator;

namespace Common
{
class QuorvUIParticle;

// Celebrates a change on the interface: a movement, a sound and a burst.
class UIFlourish : public Component
{
public:
    void Play(bool isPooled, bool playAnimation);
    virtual void PlayAnimation();
    void SetParticleParent(Object* target);
    void HideAllParticles();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Ref<Animator> _animator;
    ParameterName _animationPlayName;
    Ref<Object> _particlesParent;
    Asset<Template> _uiParticlePrefab;
    // Below 0 the pool has no limit. The value counts only when the first pooled play makes the
    // parent's pool.
    int _poolLimit = -1;
    bool _restartForRepeat = false;
    Asset<SoundManager::SoundInfo> _soundId;
    // Set only by plays that aren't pooled.
    Ref<QuorvUIParticle> _activeParticle;

    FIELDS(_animator, _animationPlayName, _particlesParent, _uiParticlePrefab, _poolLimit, _restartForRepeat, _soundId)
};
}
