/*
 * Moves a group of elements together between their on-screen and off-screen positions, which are
 * worked out once at creation. Both kinds of request go through Handle, which starts the Slide
 * routine, and Slide awaits Move for each leg of the way. _isUIShowing changes only when a slide
 * ends; a request held back meanwhile waits in _queued until Update finds no slide running.
 */
#include "UISlideAnimateRunner.h"

#include "Curve.h"

#include "engine/world/Clock.h"

REGISTER_COMPONENT(Common::UISlideAnimateRunner)

namespace Common
{
void UISlideAnimateItem::Init()
{
    // The elements must stand in their on-screen places now. X = 0 with translations of -300 and
    // 20 gives -300 off screen and 20 for the windup.
    OnScreenPosition = Element->GetAnchoredPosition();
    OffScreenPosition = OnScreenPosition + OffscreenTranslation;
    WindupPosition = OnScreenPosition + WindupTranslation;
}

void UISlideAnimateRunner::OnCreated()
{
    for (UISlideAnimateItem& item : _itemsToAnimate)
        item.Init();
}

void UISlideAnimateRunner::SlideOutUI(Step beforeAnimationAction, Step afterAnimationAction)
{
    Handle({false, std::move(beforeAnimationAction), std::move(afterAnimationAction)});
}

void UISlideAnimateRunner::SlideInUI(Step beforeAnimationAction, Step afterAnimationAction)
{
    Handle({true, std::move(beforeAnimationAction), std::move(afterAnimationAction)});
}

void UISlideAnimateRunner::Update()
{
    if (_isAnimating || !_queued)
        return;
    Request request = std::move(*_queued);
    // Emptied before Handle, whose Before step may itself make a request that needs the place.
    _queued.reset();
    Handle(std::move(request));
}

void UISlideAnimateRunner::Handle(Request request)
{
    // Before the first slide has ended, _isUIShowing is empty and equals neither direction, so
    // either request starts.
    if (_isUIShowing == request.SlidesIn)
    {
        if (_isAnimating && !_queued)
            _queued = std::move(request);
        return;
    }
    _isAnimating = true;
    if (request.Before)
        request.Before();
    StartRoutine(Slide(request.SlidesIn, std::move(request.After)));
}

Routine UISlideAnimateRunner::Slide(bool slidesIn, Step after)
{
    const Position near = _useWindup ? &UISlideAnimateItem::WindupPosition : &UISlideAnimateItem::OnScreenPosition;
    const Position far = &UISlideAnimateItem::OffScreenPosition;
    if (slidesIn)
        co_await Move(far, near, _uiInOutCurve, _slideTime);
    if (_useWindup && slidesIn)
        co_await Move(near, &UISlideAnimateItem::OnScreenPosition, _windupCurve, _windupTime);
    if (_useWindup && !slidesIn)
        co_await Move(&UISlideAnimateItem::OnScreenPosition, near, _windupCurve, _windupTime);
    if (!slidesIn)
        co_await Move(near, far, _uiInOutCurve, _slideTime);
    // Runs while _isAnimating is still true, so a callback that asks for the way back is queued
    // rather than dropped.
    if (after)
        after();
    _isAnimating = false;
    _isUIShowing = slidesIn;
}

// The curve's name is taken by value because the routine outlives the call.
Routine UISlideAnimateRunner::Move(Position from, Position to, std::string curve, float seconds)
{
    for (float elapsed = 0; elapsed < seconds;)
    {
        elapsed += Clock::GetFrameTime();
        const float share = EaseBy(curve, elapsed / seconds);
        for (const UISlideAnimateItem& item : _itemsToAnimate)
            if (item.Element)
                item.Element->SetAnchoredPosition(Lerp(item.*from, item.*to, share));
        co_await NextFrame{};
    }
}
}
