#pragma once

#include "BezierCurve.h"

#include "engine/interface/Image.h"

#include <optional>

namespace Common
{
// Something collected: it grows where it was found, flies to its counter and counts there. The counter may move
// meanwhile.
class FlyToCounterUI : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        GROWING,
        GROWN,
        MOVING
    };

    void OnGrown();
    bool MoveToUI(); // one frame of the flight; true when it has arrived

    void Update() override;

protected:
    struct Counter
    {
        Vector2 Place;
        Vector2 Size;
    };
    virtual std::optional<Counter> FindCounter() const = 0; // none: it counts at once
    virtual void Count() = 0;

    void Grow(bool controlScale);

    bool _controlScale = false; // takes on the counter's size on its way
    float _dipAmount = 10;
    float _moveSpeed = 10;

private:
    Ref<Image> _image;
    BezierCurve _bezier;
    float _runTime = 0;
    float _timeElapsed = 0;
    Vector2 _sourceScale{1, 1};
    Vector2 _destScale{1, 1};
    AnimationState _currentState = AnimationState::NONE;

    void Arrive();

protected:
    FIELDS(_dipAmount, _moveSpeed, _image)
    WATCH(_currentState)
};
NAMES(FlyToCounterUI::AnimationState, NONE, GROWING, GROWN, MOVING)
}
