/*
 * Plays a flourish by setting an animator trigger and creating a new effects object under a
 * parent; each half is skipped when a reference it needs is unset.
 */
#include "AnimateAndParticleFlourishUI.h"

#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Common::AnimateAndParticleFlourishUI)

namespace Common
{
void AnimateAndParticleFlourishUI::OnCreated()
{
    if (!_animator)
        _animator = Get<Animator>();
}

void AnimateAndParticleFlourishUI::Play()
{
    if (_animator)
        _animator->SetTrigger(_animationStartTriggerName);
    if (_effectsPrefab && _particlesParent)
        Object::Create(*_effectsPrefab, _particlesParent);
}

void AnimateAndParticleFlourishUI::SetParticleParent(Object* target)
{
    // Null keeps the parent set before.
    if (target)
        _particlesParent = target;
}
}
