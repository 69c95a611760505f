#pragma once

#include "engine/drawing/Color.h"
#include "engine/world/Component.h"

class RawImage;

// Covers and uncovers the whole game, with a plain colour or with a frozen picture of it. There is one, on an object that
// lives as long as the game; without it all of this does nothing, and the game counts as visible.
class ScreenFader : public Component
{
public:
    enum class eFadeStates
    {
        HIDDEN,    // the cover; the game is to be seen
        FADING_IN, // the cover again
        VISIBLE,
        FADING_OUT,
        SCREEN_CAPTURE
    };

    static void FadeInApplication(float fadeTimeInSeconds);
    static void FadeOutApplication_Coloured(const Color& fadeColour, float fadeTimeInSeconds);
    static void FadeOutApplication_ScreenCaptured(float fadeTimeInSeconds);
    static void FadeOutApplication_ScreenCaptured(const Color& screenTint, float fadeTimeInSeconds);

    static bool IsApplicationVisible();
    static bool IsApplicationHidden();
    static bool IsApplicationFadingOut();
    static bool IsApplicationFadingIn();
    static float
    SecondsToStep(float seconds); // the share that goes by in one second; no time at all counts as a second

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    static inline Ref<ScreenFader> _CurrentScreenFaderInstance;

    Ref<RawImage> ScreenFaderRenderer;
    eFadeStates _CurrentState = eFadeStates::HIDDEN;
    float _FadeSpeed = 2;
    Color _FadeColour{0, 0, 0, 0}; // its alpha is the cover's

    static bool IsIn(eFadeStates state);
    void SetFadeElementsCommon(const Color& colour, eFadeStates state, float seconds);
    void SetAlpha(float alpha);
    Routine CaptureScreen();

    FIELDS(ScreenFaderRenderer)
    WATCH(_CurrentState)
};
NAMES(ScreenFader::eFadeStates, HIDDEN, FADING_IN, VISIBLE, FADING_OUT, SCREEN_CAPTURE)

// Lets the game appear when its scene starts.
class FadeInAtStart : public Component
{
public:
    float FadeInTimeInSeconds = 0.5f;

    void OnStarted() override { ScreenFader::FadeInApplication(FadeInTimeInSeconds); }

private:
    FIELDS(FadeInTimeInSeconds)
};
