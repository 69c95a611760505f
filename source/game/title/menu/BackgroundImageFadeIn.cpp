/*
 * Raises the picture's alpha from 0 to 1 over the seconds given to Run, which restarts the fade.
 */
#include "BackgroundImageFadeIn.h"

#include "engine/interface/Image.h"
#include "engine/world/Clock.h"

#include <algorithm>

REGISTER_COMPONENT(BackgroundImageFadeIn)

void BackgroundImageFadeIn::Run(float seconds)
{
    _timeRunning = 0;
    _fadeTime = seconds;
    ApplyAlpha();
}

void BackgroundImageFadeIn::Update()
{
    if (_timeRunning >= _fadeTime)
        return;
    _timeRunning += Clock::GetFrameTime();
    ApplyAlpha();
}

void BackgroundImageFadeIn::ApplyAlpha()
{
    // Zero seconds shows the picture at once and avoids dividing by zero.
    Get<Image>()->Tint.A = _fadeTime > 0 ? std::clamp(_timeRunning / _fadeTime, 0.0f, 1.0f) : 1;
}
