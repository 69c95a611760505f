/*
 * Moves an object along a curve to a destination, after an animation has let it appear. Init has
 * to come before StartAnimation, because it registers PrepareToMove for the animator state that
 * launches the flight. PrepareToMove fixes curve and run time and sets MOVING; from then on Update
 * advances the share of time from 0 to 1 and calls Land, which reports the arrival and may destroy
 * the object.
 */
#include "FlyToTargetUI.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Clock.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/motion/Curve.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Common::FlyToTargetUI)

namespace Common
{
void FlyToTargetUI::OnCreated()
{
    if (!_animator)
        _animator = Get<Animator>();
    if (!_animatorStateHandler)
        _animatorStateHandler = Get<AnimatorStateHandler>();
}

void FlyToTargetUI::Init(Object* dest, bool controlSize, std::optional<float> newSpeed)
{
    _destination = dest;
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::PREPTOMOVE), this,
                                       &FlyToTargetUI::PrepareToMove);
    _controlSize = controlSize;
    _moveSpeed = newSpeed.value_or(_moveSpeed);
}

// Here the target is a size for the rectangle, as `true` makes Init choose size over scale.
void FlyToTargetUI::InitAndControlScale(Object* dest, Vector2 destScale, std::optional<float> newSpeed)
{
    _destScale = destScale;
    Init(dest, true, newSpeed);
}

void FlyToTargetUI::InitAndControlRotationAndScale(Object* dest, Vector2 destScale, std::optional<float> newSpeed)
{
    _controlScale = true;
    _controlRotation = true;
    _destScale = destScale;
    // Read once: a destination that turns later isn't followed, whereas one that moves is.
    _destRotation = dest->GetRotation();
    _startRotation = GetObject().GetRotation();
    Init(dest, false, newSpeed);
}

void FlyToTargetUI::AddListenerToPrepToMove(Action<> action)
{
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::PREPTOMOVE), this,
                                       [action = std::move(action)] { action(); });
}

void FlyToTargetUI::StartAnimation()
{
    _animator->SetTrigger(NameOf(AnimationState::START));
}

void FlyToTargetUI::PrepareToMove()
{
    // Appearing may have moved the picture: the flight starts where it is seen.
    if (_image)
    {
        // Order matters: the object takes over the image's place before the image's own offset is
        // cleared, or that offset would be lost and the picture would jump.
        GetObject().SetPosition(_image->GetPosition());
        _image->SetLocalPosition({});
    }
    const Canvas* canvas = Canvas::Of(GetObject());
    const float unit = canvas ? canvas->GetScale() : 1;
    const Vector2 start = GetObject().GetPosition();
    const Vector2 end = _destination ? _destination->GetPosition() : start;
    // From (0, 100) to (200, 300) with a dip of 10 and a canvas scale of 2, the middle point is
    // (100, 80), or (100, 280) when the dip is relative to the end. Without a destination the
    // curve ends where it starts.
    _bezier = {start, {(start.X + end.X) / 2, (_dipRelativeToEnd ? end.Y : start.Y) - _dipAmount * unit}, end};
    // Uses the straight distance, not the curve's length: 400 at speed 10 and scale 2 gives 20.
    _runTime = _fixRunTime ? _fixedRunTimeAmount : Distance(start, end) / (_moveSpeed * unit);

    if (_controlSize || _controlScale)
    {
        const Vector2 from = _controlSize ? GetObject().GetRectangle()->GetSize() : GetObject().GetLocalScale();
        // The dip is subtracted, so -25 turns a size of 100 into a middle point of 125 before it
        // heads for the target.
        _scaleBezier = {from, from - Vector2{_scaleDipAmount, _scaleDipAmount}, _destScale};
    }
    _currentState = AnimationState::MOVING;
}

void FlyToTargetUI::Update()
{
    if (_currentState != AnimationState::MOVING)
        return;
    _timeElapsed += Clock::GetFrameTime();
    // A run time of 0 counts as arrived, which avoids the division; the cap at 1 keeps a long
    // frame from overshooting.
    const float share = _runTime > 0 ? std::min(_timeElapsed / _runTime, 1.0f) : 1.0f;
    Move(share);
    if (share >= 1)
        Land();
}

void FlyToTargetUI::Move(float share)
{
    if (_destination)
        _bezier.SetEndPoint(_destination->GetPosition()); // counters slide in while things fly to them
    const float way = EaseBy(_tweenPosition, share);
    GetObject().SetPosition(_bezier.GetPosition(way));
    if (_controlSize)
        GetObject().GetRectangle()->SetSize(_scaleBezier.GetPosition(EaseBy(_tweenScale, share)));
    else if (_controlScale)
        GetObject().SetLocalScale(_scaleBezier.GetPosition(way));
    if (_controlRotation)
    {
        // From 350 to 10 degrees the difference is -340, which becomes a turn of 20.
        const float turn = std::remainder(_destRotation - _startRotation, 360.0f); // the shorter way round
        GetObject().SetRotation(_startRotation + turn * EaseBy(_tweenRotation, share));
    }
}

void FlyToTargetUI::Land()
{
    // Stops Update from moving it further, even when the object is kept. The position isn't
    // touched, so an early landing ends wherever the object is.
    _currentState = AnimationState::NONE;
    _callback();
    if (_destroyOnComplete)
        GetObject().Destroy();
}
}
