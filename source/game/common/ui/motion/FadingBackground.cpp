/*
 * Moves a picture's tint to a target colour over _duration, starting from the current tint so that
 * a fade can turn round midway without a jump.
 */
#include "FadingBackground.h"

#include "engine/drawing/Color.h"
#include "engine/interface/Image.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(Common::FadingBackground)

namespace Common
{
void FadingBackground::OnCreated()
{
    _backgroundImage = Get<Image>();
}

void FadingBackground::FadeIn()
{
    // Two running fades would both write the tint.
    StopRoutines();
    StartRoutine(FadeTo(_fadeInTargetColor));
}

void FadingBackground::FadeOut()
{
    StopRoutines();
    StartRoutine(FadeTo(_fadeOutTargetColor));
}

Routine FadingBackground::FadeTo(Color target)
{
    IsFading = true;
    const Color start = _backgroundImage->Tint;
    for (float elapsed = 0; elapsed < _duration; elapsed += Clock::GetFrameTime())
    {
        _backgroundImage->Tint = Lerp(start, target, elapsed / _duration);
        co_await NextFrame{};
    }
    // The loop ends short of the target, and doesn't run at all for a duration of 0.
    _backgroundImage->Tint = target;
    IsFading = false;
}
}
