/*
 * Jolts an object about its place for a short time. Begin starts a routine that moves it frame by
 * frame and at the end returns it to the place kept from before the shaking.
 */
#include "ShakeTransformEffect.h"

#include "engine/core/Random.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(Match3::ShakeTransformEffect)

namespace Match3
{
namespace
{
Vector2 PickInUnitCircle()
{
    Random& chance = Random::Looks();
    // The square root spreads points evenly over the area: 0.25 gives a radius of 0.5, which
    // encloses a quarter of the circle.
    return Rotated({0, std::sqrt(chance.Real())}, chance.Real(0, 360));
}
}

void ShakeTransformEffect::Begin()
{
    const Vector2 middle = GetObject().GetLocalPosition();
    // A running shake may have left the object aside, so the older start is kept as the place to
    // return to.
    if (_shakeCoroutine.IsRunning())
        StopRoutine(_shakeCoroutine);
    else
        _originalStartPos = middle;
    _shakeCoroutine = StartRoutine(Shake(middle));
}

Routine ShakeTransformEffect::Shake(Vector2 middle)
{
    float time = 0;
    for (int step = 0; time < _duration; ++step)
    {
        time += Clock::GetFrameTime();
        const bool isAside = step == 0 || step % 2 != 0; // and back in between
        GetObject().SetLocalPosition(isAside ? middle + PickInUnitCircle() * _strength : middle);
        co_await NextFrame{};
    }
    GetObject().SetLocalPosition(_originalStartPos);
}
}
