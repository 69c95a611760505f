#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"
#include "game/common/animation/BezierCurve.h"
#include "game/common/ui/motion/Curve.h"

#include <optional>
#include <string>

class Animator;

namespace Common
{
class AnimatorStateHandler;

// Carries something across the interface. Its animator lets it appear; the state PREPTOMOVE of that animation starts
// the flight, which may also change its size and turn it. Lengths and speeds are in units of the canvas, so that a
// flight looks the same on every screen. Each makes one flight.
class FlyToTargetUI : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        START,
        PREMOVE,
        PREPTOMOVE,
        MOVING
    };

    void Init(Object* dest, bool controlSize, std::optional<float> newSpeed = {});
    void InitAndControlScale(Object* dest, Vector2 destScale, std::optional<float> newSpeed = {});
    // Ends with the destination's rotation and the given scale.
    void InitAndControlRotationAndScale(Object* dest, Vector2 destScale, std::optional<float> newSpeed = {});
    void AddListenerToPrepToMove(Action<> action);
    void StartAnimation();
    void SetCompleteCallback(Action<> callback) { _callback = std::move(callback); }
    void Land(); // it is there, however far it has come

    void OnCreated() override;
    void Update() override;

private:
    float _dipAmount = 10; // how far the way hangs through
    bool _dipRelativeToEnd = false;
    float _moveSpeed = 10;
    float _scaleDipAmount = -25; // below 0 it swells on its way
    bool _fixRunTime = false;
    float _fixedRunTimeAmount = 0.5f;
    Ref<Animator> _animator;
    Ref<AnimatorStateHandler> _animatorStateHandler;
    Ref<Object> _image;
    bool _destroyOnComplete = true;
    CurveName _tweenPosition = "linear"; // easings by name, as in animators
    CurveName _tweenScale = "linear";
    CurveName _tweenRotation = "linear";

    bool _controlSize = false;
    bool _controlScale = false;
    bool _controlRotation = false;
    Ref<Object> _destination;
    BezierCurve _bezier;
    BezierCurve _scaleBezier;
    float _runTime = 0;
    float _timeElapsed = 0;
    Vector2 _destScale;
    float _destRotation = 0;
    float _startRotation = 0;
    Action<> _callback;
    AnimationState _currentState = AnimationState::NONE;

    void PrepareToMove();
    void Move(float share);

    FIELDS(_dipAmount, _dipRelativeToEnd, _moveSpeed, _scaleDipAmount, _fixRunTime, _fixedRunTimeAmount, _animator,
           _animatorStateHandler, _image, _destroyOnComplete, _tweenPosition, _tweenScale, _tweenRotation)
    WATCH(_currentState, _timeElapsed)
};
NAMES(FlyToTargetUI::AnimationState, NONE, START, PREMOVE, PREPTOMOVE, MOVING)
}
