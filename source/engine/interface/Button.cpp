/*
 * Runs a tap handler and a small squeeze of the object's scale. Press shrinks the object in a
 * routine; Release grows it back and clicks if the finger is still inside. Both targets are
 * reckoned from the scale remembered at the press, so LetGo can restore it midway.
 */
#include "Button.h"

#include "engine/world/Clock.h"
#include "engine/world/World.h"

REGISTER_COMPONENT(Button)

namespace
{
constexpr float SqueezedShare = 0.94f;
constexpr float SqueezeTime = 0.05f;
constexpr float ReturnTime = 0.1f;
}

void Button::Click()
{
    if (!MayBeUsed())
        return;
    World::Start();
    OnClick();
}

void Button::Press()
{
    if (!Squeezes)
        return;
    LetGo(); // a second tap during the way back begins at the full size
    _restScale = GetObject().GetLocalScale();
    _isSqueezed = true;
    _squeeze = StartRoutine(ScaleTo(SqueezedShare, SqueezeTime));
}

void Button::Release(bool inside)
{
    if (_isSqueezed)
    {
        StopRoutine(_squeeze);
        _squeeze = StartRoutine(ScaleTo(1, ReturnTime));
    }
    if (inside)
        Click();
}

void Button::OnDisabled()
{
    LetGo();
}

void Button::LetGo()
{
    StopRoutine(_squeeze);
    // Without a squeeze _restScale may be old, so the scale is left alone.
    if (std::exchange(_isSqueezed, false))
        GetObject().SetLocalScale(_restScale);
}

Routine Button::ScaleTo(float share, float seconds)
{
    const Vector2 from = GetObject().GetLocalScale();
    const Vector2 to = _restScale * share;
    for (float time = 0; time < seconds; time += Clock::GetUnscaledFrameTime())
    {
        GetObject().SetLocalScale(Lerp(from, to, time / seconds));
        co_await NextFrame{};
    }
    GetObject().SetLocalScale(to);
    // True after the shrink, false after the way back to 1: then nothing is left to restore.
    _isSqueezed = share != 1;
}
