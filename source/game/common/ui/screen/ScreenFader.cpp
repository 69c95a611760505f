/*
 * Fades an overlay image above the application. The states describe the overlay: FADING_IN covers
 * the application and FADING_OUT uncovers it. The static calls act on one shared fader and do
 * nothing without it; they set colour, speed and state, and Update() then moves the alpha until
 * the fade is over. The component disables itself when nothing is left to move, and the next fade
 * enables it again.
 */
#include "ScreenFader.h"

#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/RawImage.h"
#include "engine/world/Clock.h"
#include "game/common/singletons/BecomeInstance.h"

REGISTER_COMPONENT(ScreenFader)
REGISTER_COMPONENT(FadeInAtStart)

void ScreenFader::OnCreated()
{
    Common::BecomeInstance(_CurrentScreenFaderInstance, *this);
}

void ScreenFader::OnStarted()
{
    if (_CurrentScreenFaderInstance != this || _CurrentState != eFadeStates::HIDDEN)
        return; // a fade that someone has asked for by now goes on
    SetAlpha(0);
    ScreenFaderRenderer->GetObject().SetActive(false);
    SetEnabled(false);
}

float ScreenFader::SecondsToStep(float seconds)
{
    // The result is alpha per second: a fade of 0.5 seconds gives 2, so a frame of 0.1 seconds
    // moves the alpha by 0.2.
    return seconds <= 0.001f ? 1 : 1 / seconds;
}

// The fades.

void ScreenFader::SetFadeElementsCommon(const Color& colour, eFadeStates state, float seconds)
{
    _FadeColour = colour;
    _FadeSpeed = SecondsToStep(seconds);
    _CurrentState = state;
    // An earlier fade may have left the image inactive and this component disabled; without both,
    // the new fade would neither show nor advance.
    ScreenFaderRenderer->GetObject().SetActive(true);
    SetEnabled(true);
}

void ScreenFader::SetAlpha(float alpha)
{
    _FadeColour.A = alpha;
    ScreenFaderRenderer->Tint = _FadeColour;
}

void ScreenFader::FadeInApplication(float fadeTimeInSeconds)
{
    ScreenFader* fader = _CurrentScreenFaderInstance;
    if (!fader)
        return;
    fader->SetFadeElementsCommon(fader->_FadeColour, eFadeStates::FADING_OUT, fadeTimeInSeconds);
    fader->SetAlpha(1);
}

void ScreenFader::FadeOutApplication_Coloured(const Color& fadeColour, float fadeTimeInSeconds)
{
    ScreenFader* fader = _CurrentScreenFaderInstance;
    if (!fader)
        return;
    // Drops a picture left from an earlier capture, so that the plain colour is shown.
    fader->ScreenFaderRenderer->Source = nullptr;
    fader->SetFadeElementsCommon(fadeColour, eFadeStates::FADING_IN, fadeTimeInSeconds);
    // Has to follow the common part, which copies the caller's colour with its alpha; the fade
    // would otherwise start from that alpha.
    fader->SetAlpha(0);
}

void ScreenFader::FadeOutApplication_ScreenCaptured(float fadeTimeInSeconds)
{
    FadeOutApplication_ScreenCaptured(Color{}, fadeTimeInSeconds);
}

void ScreenFader::FadeOutApplication_ScreenCaptured(const Color& screenTint, float fadeTimeInSeconds)
{
    ScreenFader* fader = _CurrentScreenFaderInstance;
    if (!fader)
        return;
    fader->SetFadeElementsCommon(screenTint, eFadeStates::SCREEN_CAPTURE, fadeTimeInSeconds);
    // The overlay stays transparent while the screen is taken, so that it doesn't colour the
    // picture.
    fader->SetAlpha(0);
    // A capture still waiting from an earlier call would find the state SCREEN_CAPTURE too and
    // carry on, so it is stopped before the new one starts.
    fader->StopRoutines();
    fader->StartRoutine(fader->CaptureScreen());
}

Routine ScreenFader::CaptureScreen()
{
    const std::shared_ptr<RenderTexture> picture = RenderTexture::ForScreen(Screen::GetSize());
    picture->TakeScreen();
    co_await EndOfFrame{};
    if (_CurrentState != eFadeStates::SCREEN_CAPTURE)
        co_return; // someone has changed his mind
    ScreenFaderRenderer->Source = picture;
    SetAlpha(0);
    // Update() leaves the alpha alone during SCREEN_CAPTURE; from here on it fades the picture in.
    _CurrentState = eFadeStates::FADING_IN;
}

void ScreenFader::Update()
{
    const float step = _FadeSpeed * Clock::GetFrameTime();
    switch (_CurrentState)
    {
    case eFadeStates::HIDDEN:
    // A finished fade comes here on the next frame and ends the updates. In VISIBLE the image
    // stays active and goes on covering the application.
    case eFadeStates::VISIBLE: SetEnabled(false); break;
    case eFadeStates::SCREEN_CAPTURE: break;
    case eFadeStates::FADING_IN:
        SetAlpha(std::min(1.0f, _FadeColour.A + step));
        if (_FadeColour.A >= 1)
            _CurrentState = eFadeStates::VISIBLE;
        break;
    case eFadeStates::FADING_OUT:
        SetAlpha(std::max(0.0f, _FadeColour.A - step));
        if (_FadeColour.A > 0)
            break;
        _CurrentState = eFadeStates::HIDDEN;
        ScreenFaderRenderer->GetObject().SetActive(false);
        ScreenFaderRenderer->Source = nullptr;
        break;
    }
}

// What others ask.

bool ScreenFader::IsIn(eFadeStates state)
{
    return _CurrentScreenFaderInstance && _CurrentScreenFaderInstance->_CurrentState == state;
}

bool ScreenFader::IsApplicationVisible()
{
    // Without a fader nothing covers the application, so it counts as visible, while the other
    // three questions answer false.
    return !_CurrentScreenFaderInstance || IsIn(eFadeStates::HIDDEN);
}

bool ScreenFader::IsApplicationHidden()
{
    return IsIn(eFadeStates::VISIBLE);
}

bool ScreenFader::IsApplicationFadingOut()
{
    // The capture counts as well, since it is the first stage of the same fade.
    return IsIn(eFadeStates::FADING_IN) || IsIn(eFadeStates::SCREEN_CAPTURE);
}

bool ScreenFader::IsApplicationFadingIn()
{
    return IsIn(eFadeStates::FADING_OUT);
}
