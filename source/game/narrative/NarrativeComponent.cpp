/*
 * Switches a part's object on or off and tracks whether its animation still runs. Show and Hide
 * clear that flag, Animate sets it, and the animation clears it again through DoneAnimating.
 */
#include "NarrativeComponent.h"

#include "engine/animation/Animator.h"

namespace Common::NarrativeKit
{
void NarrativeComponent::Show()
{
    GetObject().SetActive(true);
    _onShowAction();
}

void NarrativeAnimatedComponent::OnCreated()
{
    _animator = Get<Animator>();
}

void NarrativeAnimatedComponent::Show()
{
    NarrativeComponent::Show();
    _isAnimating = false;
}

void NarrativeAnimatedComponent::Hide()
{
    NarrativeComponent::Hide();
    _isAnimating = false;
}

// Without an animator nobody would ever say that it is done.
void NarrativeAnimatedComponent::Animate(const std::string& triggerName)
{
    // Show clears _isAnimating, so it has to come before the flag is set.
    Show();
    if (!_animator)
        return;
    _isAnimating = true;
    _animator->SetTrigger(triggerName);
}

void NarrativeAnimatedComponent::ResetDoneAnimating()
{
    _isAnimating = static_cast<bool>(_animator);
}
}
