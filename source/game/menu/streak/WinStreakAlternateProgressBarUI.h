/*
 * Declares a streak bar measured in steps, with a marker made of a background and a foreground
 * object. The base class drives it through the private overrides: ShowStreak at set-up,
 * ShowReachedStreak once the slider has run, and the two description hooks around the info dialog.
 * Menu and level have set-up methods of their own.
 */
#pragma once

#include "WinStreakBar.h"

class Rectangle;

namespace Common
{
class MaskableGraphicOffscreenCallbackHandler;
class WinStreakAlternateStepUI;
class WinStreakMultiplierUI;

// The bar as a row of steps, along which a marker travels.
class WinStreakAlternateProgressBarUI : public WinStreakBar
{
private:
    std::vector<Ref<WinStreakAlternateStepUI>> _steps;
    bool _noStepsIntro = true; // the first win brings the marker in
    Ref<Object> _markerBackground;
    Ref<Object> _markerForeground;
    Ref<Rectangle> _markerBackgroundLoss; // falls off the bar when the streak is lost
    Ref<MaskableGraphicOffscreenCallbackHandler> _markerBackgroundLossOffscreenHandler;
    std::vector<Ref<Object>> _noStreakDisplay;
    Ref<WinStreakAlternateStepUI> _lossDisplay;
    Ref<WinStreakMultiplierUI> _multiplierUI;
    Ref<CanvasGroup> _selfCanvasGroup;
    // Runtime state: unlike the members above, it is not listed in FIELDS_OF.
    bool _inGame = false;

    // The base clamps both streaks to this number, so with five steps a streak of 7 counts as 5.
    int GetMaximum() const override { return static_cast<int>(_steps.size()); }
    void ShowStreak(bool isFromGame) override;
    void ShowReachedStreak() override;
    void InitDescription(Object& description) override;
    void ShowBehindDescription(bool shown) override;

    void ShowInMenu(int streak);
    void ShowInLevel(int current, int target);
    void MarkInLevel(WinStreakAlternateStepUI& step, int target);
    void SetUpLossMarker();
    void ShowNoStreak(bool shown);
    void ShowGlowAt(int streak);

    FIELDS_OF(WinStreakBar, _steps, _noStepsIntro, _markerBackground, _markerForeground, _markerBackgroundLoss,
              _markerBackgroundLossOffscreenHandler, _noStreakDisplay, _lossDisplay, _multiplierUI, _selfCanvasGroup)
};
}
