/*
 * Starts a piece's explode animation with a trigger and passes on the moment when the animator
 * enters the state numbered EXPLODE_STATE.
 */
#include "VariantExplodeAnimationSystem.h"

#include "engine/animation/Animator.h"
#include "game/common/animation/AnimatorStateHandler.h"

namespace Match3
{
void VariantExplodeAnimationSystem::OnCreated()
{
    // An object may lack either component, so each use checks first.
    _animator = Get<Animator>();
    _animatorStateHandler = Get<Common::AnimatorStateHandler>();
}

void VariantExplodeAnimationSystem::StartAnimator()
{
    if (_animator)
        _animator->SetTrigger(START_TRIGGER_NAME);
}

void VariantExplodeAnimationSystem::AddListenerToExplode(std::function<void()> action)
{
    if (_animatorStateHandler)
        _animatorStateHandler->AddListener(EXPLODE_STATE, this, std::move(action));
}
}
