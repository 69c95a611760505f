/*
 * Judges a drag and moves the strip from page to page. ContinueDrag notes the last step of the
 * finger, the IsSwiped methods weigh it and the distance from the target, and StartGlide and Glide
 * then ease the content towards the target that a derived class has set.
 */
#include "PageSwipingScrollRect.h"

#include "engine/interface/Canvas.h"
#include "engine/world/Clock.h"
#include "game/common/ui/motion/Curve.h"

#include <cmath>

namespace Common
{
namespace
{
constexpr float Tolerance = 0.01f; // the finger's way is a sum of many steps
}

Control::Claim PageSwipingScrollRect::ClaimDrag(Vector2 way) const
{
    _dragWay = way;
    return ScrollView::ClaimDrag(way);
}

bool PageSwipingScrollRect::IsDragSideways() const
{
    return std::abs(_dragWay.X) >= std::abs(_dragWay.Y);
}

void PageSwipingScrollRect::ContinueDrag(Vector2 position, Vector2 movement)
{
    NoteFlick(movement);
    ScrollView::ContinueDrag(position, movement);
}

void PageSwipingScrollRect::NoteFlick(Vector2 movement)
{
    // Scaled to the screen pixels of the threshold: a step of 6 at scale 2 counts as 12 and passes
    // 10.
    _frameBeforeReleaseDeltaX = movement.X * Canvas::Of(GetObject())->GetScale();
}

float PageSwipingScrollRect::PageWidth() const
{
    return Content->GetObject().GetParent()->GetRectangle()->GetSize().X;
}

float PageSwipingScrollRect::OffsetFromPage() const
{
    return Content->GetAnchoredPosition().X - _targetPosition.X;
}

bool PageSwipingScrollRect::IsSwipedToNext() const
{
    // With a width of 1000, a slow drag must go beyond -500.01.
    return _frameBeforeReleaseDeltaX < -_dragDeltaThreshold || OffsetFromPage() < -PageWidth() / 2 - Tolerance;
}

bool PageSwipingScrollRect::IsSwipedToPrevious() const
{
    return _frameBeforeReleaseDeltaX > _dragDeltaThreshold || OffsetFromPage() > PageWidth() / 2 + Tolerance;
}

void PageSwipingScrollRect::StartGlide()
{
    _currentPosition.X = Content->GetAnchoredPosition().X;
    _timeInCurrentSwipe = 0;
    // The flick is used up, so it cannot turn another page.
    _frameBeforeReleaseDeltaX = 0;
}

float PageSwipingScrollRect::Glide()
{
    _timeInCurrentSwipe += Clock::GetFrameTime();
    const float share = EaseBy(_swipeCurve, _timeInCurrentSwipe / _swipeTime);
    Content->SetAnchoredPosition(Lerp(_currentPosition, _targetPosition, share));
    return share;
}
}
