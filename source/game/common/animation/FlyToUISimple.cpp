/*
 * Moves its object along a dipping curve to where the destination stood when PrepareToMove last
 * ran, then calls the given callback once.
 */
#include "FlyToUISimple.h"

#include "engine/world/Clock.h"
#include "engine/world/Object.h"

REGISTER_COMPONENT(FlyToUISimple)

void FlyToUISimple::Init(Object& dest, std::function<void()> onComplete)
{
    _destination = &dest;
    _onComplete = std::move(onComplete);
    PrepareToMove();
    // Update returns at once for a way of no length, so it is completed here.
    if (RunTime <= 0)
        Complete();
}

void FlyToUISimple::PrepareToMove()
{
    const Vector2 from = GetObject().GetPosition();
    const Vector2 to = _destination ? _destination->GetPosition() : from;
    // From (0, 0) to (30, 40) with the defaults, the curve bends towards (15, -10) and RunTime is
    // 50 / 10 = 5 seconds, by the straight distance.
    _bezier = {from, {(from.X + to.X) / 2, from.Y - _dipAmount}, to};
    RunTime = Distance(from, to) / _moveSpeed;
    _timeElapsed = 0;
}

void FlyToUISimple::Update()
{
    if (_timeElapsed >= RunTime)
        return;
    _timeElapsed += Clock::GetFrameTime();
    ShowFraction(_timeElapsed / RunTime);
    if (_timeElapsed >= RunTime)
        Complete();
}

void FlyToUISimple::ShowFraction(float fraction)
{
    GetObject().SetPosition(_bezier.GetPosition(fraction));
}

void FlyToUISimple::Complete()
{
    // Emptied before the call, so a callback that calls Init again keeps its new one.
    if (const auto onComplete = std::exchange(_onComplete, nullptr))
        onComplete();
}
