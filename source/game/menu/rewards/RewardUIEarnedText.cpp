/*
 * Shows a text at a position and removes it once its animation is over. Init can start it at once
 * or leave that to a later Animate, as coin bursts do.
 */
#include "RewardUIEarnedText.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Text.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Common::RewardUIEarnedText)

namespace Common
{
namespace
{
constexpr int IdleState = 0; // where its animation ends
}

void RewardUIEarnedText::OnCreated()
{
    if (!_animator)
        _animator = Get<Animator>();
    // Reaching the idle state destroys the object; nobody else has to.
    Get<AnimatorStateHandler>()->AddListener(IdleState, this, &RewardUIEarnedText::Leave);
}

void RewardUIEarnedText::Init(Vector2 position, const std::string& text, bool animateImmediately)
{
    GetObject().SetPosition(position);
    _text->SetContent(text);
    if (animateImmediately)
        Animate();
}

void RewardUIEarnedText::Animate()
{
    _animator->SetTrigger(START_TRIGGER);
}
}
