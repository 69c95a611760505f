#pragma once

#include "engine/world/Component.h"

class Animator;
class Canvas;

namespace Common
{
class AnimatorStateHandler;

// A bar that slides in, in front of others when wanted, and out again.
class SlideAnimatedCanvas : public Component
{
public:
    enum class AnimationState
    {
        IDLE,
        SLIDE_IN,
        SLIDE_OUT
    };

    // Both are ignored while it slides.
    void SlideIn(bool bringToFront, int sortingOrder);
    void SlideOut(bool resetSortingOrder); // once it is out
    void ResetSortingOrder();
    bool IsAnimating() const { return _animationState != AnimationState::IDLE; }

    void OnCreated() override;

private:
    Ref<Canvas> _canvas;
    Ref<Animator> _animator;
    Ref<AnimatorStateHandler> _animatorStateHandler;
    int _defaultSortingOrder = 0;
    AnimationState _animationState = AnimationState::IDLE;

    void ResetAnimationState() { _animationState = AnimationState::IDLE; }
    void FinishSlideOut();

    FIELDS()
};
}
