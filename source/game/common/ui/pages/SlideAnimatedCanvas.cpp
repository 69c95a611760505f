/*
 * Slides a canvas in and out through animator triggers, with one state field as the guard. A slide
 * sets the field before its trigger, and calls made while it isn't IDLE are dropped, not queued.
 * The field goes back to IDLE only when the animator state handler reports that state.
 */
#include "SlideAnimatedCanvas.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Common::SlideAnimatedCanvas)

namespace Common
{
AT_START(AnimatorStateHandler::Await<SlideAnimatedCanvas>(SlideAnimatedCanvas::AnimationState::IDLE,
                                                          SlideAnimatedCanvas::AnimationState::SLIDE_OUT));

void SlideAnimatedCanvas::OnCreated()
{
    _canvas = Get<Canvas>();
    _animator = Get<Animator>();
    _animatorStateHandler = Get<AnimatorStateHandler>();
    // Without this listener the first slide would leave IsAnimating() true and block each later
    // one.
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::IDLE), this,
                                       &SlideAnimatedCanvas::ResetAnimationState);
    // ResetSortingOrder() goes back to this value, whatever SlideIn() sets later.
    _defaultSortingOrder = _canvas->Order;
}

void SlideAnimatedCanvas::SlideIn(bool bringToFront, int sortingOrder)
{
    if (IsAnimating())
        return;
    _animationState = AnimationState::SLIDE_IN;
    _animator->SetTrigger("SLIDE_IN");
    if (bringToFront)
        _canvas->Order = sortingOrder;
}

void SlideAnimatedCanvas::SlideOut(bool resetSortingOrder)
{
    if (IsAnimating())
        return;
    // The order is reset only when the SLIDE_OUT state ends, so the canvas keeps its place among
    // the others while it still moves.
    if (resetSortingOrder)
        _animatorStateHandler->AddListenerExit(static_cast<int>(AnimationState::SLIDE_OUT), this,
                                               &SlideAnimatedCanvas::FinishSlideOut);
    _animationState = AnimationState::SLIDE_OUT;
    _animator->SetTrigger("SLIDE_OUT");
}

void SlideAnimatedCanvas::FinishSlideOut()
{
    ResetSortingOrder();
    // Takes itself off again, so that a later SlideOut(false) doesn't reset the order.
    _animatorStateHandler->RemoveListenerExit(static_cast<int>(AnimationState::SLIDE_OUT), this,
                                              &SlideAnimatedCanvas::FinishSlideOut);
}

void SlideAnimatedCanvas::ResetSortingOrder()
{
    if (_canvas)
        _canvas->Order = _defaultSortingOrder;
}
}
