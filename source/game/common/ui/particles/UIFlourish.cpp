/*
 * Plays a movement, a sound and a particle burst in one call. The burst goes through
 * UIParticleFactory, either from the pool kept for the parent or as a single instance that is
 * destroyed when done.
 */
#include "UIFlourish.h"

#include "QuorvUIParticle.h"
#include "UIParticleFactory.h"

#include "engine/animation/Animator.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Common::UIFlourish)

namespace Common
{
void UIFlourish::OnCreated()
{
    if (!_animator)
        _animator = Get<Animator>();
}

void UIFlourish::Play(bool isPooled, bool playAnimation)
{
    if (playAnimation)
        PlayAnimation();
    if (!_soundId.GetName().empty())
        SoundManager::SoundManager::TryPlay(_soundId.GetName());
    // Movement and sound have been handled by now, so a missing prefab, parent or factory costs
    // only the burst.
    if (!_uiParticlePrefab || !_particlesParent || !UIParticleFactory::Instance)
        return;
    if (isPooled)
        UIParticleFactory::Instance->CreatePooledAndPlay(*_particlesParent, _uiParticlePrefab, _poolLimit,
                                                         _restartForRepeat);
    else
        _activeParticle = UIParticleFactory::Instance->CreateSingleInstance(*_particlesParent, _uiParticlePrefab);
}

void UIFlourish::PlayAnimation()
{
    if (_animator)
        _animator->SetTrigger(_animationPlayName);
}

void UIFlourish::SetParticleParent(Object* target)
{
    if (target)
        _particlesParent = target;
}

void UIFlourish::HideAllParticles()
{
    if (_particlesParent)
        _particlesParent->SetActive(false);
}

void UIFlourish::OnDestroyed()
{
    // The factory keys its pools by parent, so without this the entry would stay in its map after
    // the flourish is gone.
    if (_particlesParent && UIParticleFactory::Instance)
        UIParticleFactory::Instance->RemoveParent(*_particlesParent);
}
}
