/*
 * Flies a collected thing to its counter, counts it and destroys it. Grow waits for the animator's
 * grown state, OnGrown lays out the curve, Update follows it frame by frame and Arrive ends it. A
 * derived class begins by calling Grow, and supplies the counter and the counting.
 */
#include "FlyToCounterUI.h"

#include "AnimatorStateHandler.h"

#include "engine/interface/Rectangle.h"
#include "engine/world/Clock.h"

#include <algorithm>

namespace Common
{
void FlyToCounterUI::Grow(bool controlScale)
{
    _controlScale = controlScale;
    _currentState = AnimationState::GROWING;
    // The enum's value is the state number: the animator's grown state must carry 2, or this
    // callback doesn't come.
    Get<AnimatorStateHandler>()->AddListener(static_cast<int>(AnimationState::GROWN), this, &FlyToCounterUI::OnGrown);
}

void FlyToCounterUI::OnGrown()
{
    const std::optional<Counter> counter = FindCounter();
    if (!counter)
        return Arrive(); // nowhere to fly to, but it was collected

    // Growing may have moved the picture: the flight starts where it is seen.
    if (_image)
    {
        GetObject().SetPosition(_image->GetObject().GetPosition());
        _image->GetObject().SetLocalPosition({});
    }
    const Vector2 start = GetObject().GetPosition();
    _bezier = {start, {(start.X + counter->Place.X) / 2, start.Y - _dipAmount}, counter->Place};
    _runTime = Distance(start, counter->Place) / _moveSpeed;
    _sourceScale = GetObject().GetRectangle()->GetSize();
    _destScale = counter->Size;
    _currentState = AnimationState::MOVING;
}

void FlyToCounterUI::Update()
{
    if (_currentState == AnimationState::MOVING && MoveToUI())
        Arrive();
}

bool FlyToCounterUI::MoveToUI()
{
    // A moving counter shifts the end but not the duration. If it vanishes, the flight goes on to
    // its last known place.
    if (const std::optional<Counter> counter = FindCounter())
        _bezier.SetEndPoint(counter->Place);
    _timeElapsed += Clock::GetFrameTime();
    // With no distance to go, this avoids a division by zero and arrives in the first frame.
    const float share = _runTime > 0 ? std::min(_timeElapsed / _runTime, 1.0f) : 1.0f;
    GetObject().SetPosition(_bezier.GetPosition(share));
    if (_controlScale)
        GetObject().GetRectangle()->SetSize(Lerp(_sourceScale, _destScale, share));
    return share >= 1;
}

void FlyToCounterUI::Arrive()
{
    _currentState = AnimationState::NONE;
    Count();
    GetObject().Destroy();
}
}
