#pragma once

#include "engine/interface/ScrollView.h"
#include "game/common/ui/motion/Curve.h"

#include <string>

namespace Common
{
// A strip of pages, each as wide as the view. A flick, or a drag past the middle, turns to the next one; after anything
// less the strip glides back. What lies on the strip, and what turning means, is up to those derived from it.
class PageSwipingScrollRect : public ScrollView
{
public:
    bool IsSwipeSettled() const { return _timeInCurrentSwipe >= _swipeTime; }

    Claim ClaimDrag(Vector2 way) const override;
    void ContinueDrag(Vector2 position, Vector2 movement) override;
    void LateUpdate() override {} // it moves by finger and by page only

protected:
    float _dragDeltaThreshold = 10; // screen pixels in the last step of a drag that make it a flick
    float _swipeTime = 0.25f;
    CurveName _swipeCurve = "linear";
    Vector2 _currentPosition; // of the content, at both ends of the glide
    Vector2 _targetPosition;
    float _timeInCurrentSwipe = NoSwipe;
    float _frameBeforeReleaseDeltaX = 0;
    bool _swipeWasHorizontal = false;
    mutable Vector2 _dragWay; // in which the finger set out

    float PageWidth() const;
    bool IsDragSideways() const;
    void NoteFlick(Vector2 movement);
    bool IsSwipedToNext() const;
    bool IsSwipedToPrevious() const;
    void StartGlide();
    float Glide(); // one frame further; how far that is, from 0 to 1
    void StopGlide() { _timeInCurrentSwipe = NoSwipe; }

    FIELDS_OF(ScrollView, _dragDeltaThreshold, _swipeTime, _swipeCurve)

private:
    static constexpr float NoSwipe = 2147483648.0f;

    float OffsetFromPage() const;
};
}
