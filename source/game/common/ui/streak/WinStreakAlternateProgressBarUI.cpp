/*
 * Draws the win streak as a row of steps with a marker on the current one. ShowStreak stores
 * whether it is in a level, and ShowReachedStreak relies on that, so ShowStreak comes first. In a
 * level it draws the move from the previous streak to the current one; ShowReachedStreak then
 * passes the current streak as both ends, which draws the result.
 */
#include "WinStreakAlternateProgressBarUI.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Slider.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Text.h"
#include "WinStreakAlternateStepUI.h"
#include "WinStreakDescriptionDialog.h"
#include "WinStreakMultiplierUI.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/motion/MaskableGraphicOffscreenCallbackHandler.h"

#include <algorithm>

REGISTER_COMPONENT(Common::WinStreakAlternateProgressBarUI)

namespace Common
{
void WinStreakAlternateProgressBarUI::ShowStreak(bool isFromGame)
{
    _inGame = isFromGame;
    if (!isFromGame)
        return ShowInMenu(_currStreak);
    SetUpLossMarker();
    ShowInLevel(_previousStreak, _currStreak);
}

void WinStreakAlternateProgressBarUI::ShowReachedStreak()
{
    if (_inGame)
        ShowInLevel(_currStreak, _currStreak);
    else
        ShowInMenu(_currStreak);
}

void WinStreakAlternateProgressBarUI::SetUpLossMarker()
{
    const bool isLost = _previousStreak > 0 && _currStreak == 0;
    Show(_markerBackgroundLoss, isLost);
    if (!isLost || !_markerBackgroundLossOffscreenHandler || !_lossDisplay)
        return;
    _markerBackgroundLossOffscreenHandler->SetOnInvisibleCallback(
        [display = _lossDisplay]
        {
            if (display)
                display->MarkAsCurrent_InGame(nullptr, nullptr);
        });
}

void WinStreakAlternateProgressBarUI::ShowInMenu(int streak)
{
    Show(_markerBackground, streak > 0);
    Show(_markerForeground, streak > 0);
    ShowNoStreak(streak == 0);
    if (streak <= 0)
        return;
    // Past the end the marker stays on the last step: with a maximum of 5, a streak of 7 marks
    // step 5 and hides the contents of steps 1 to 5, while a streak of 3 hides only those of 1 and
    // 2.
    const int reached = std::min(streak, GetMaximum());
    for (int step = 1; step <= GetMaximum(); ++step)
        Show(_steps[step - 1]->Contents, step >= streak);
    _steps[reached - 1]->MarkAsCurrent_MainMenu(_markerBackground, _markerForeground);
    ShowGlowAt(streak);
}

void WinStreakAlternateProgressBarUI::ShowInLevel(int current, int target)
{
    const int last = GetMaximum();
    ShowNoStreak(current == 0 && target == 1);
    // Only reaching the maximum celebrates: 4 to 5 of 5 does, 5 to 6 does not, and neither does a
    // call with equal ends.
    if (target >= last && last > current && WinStreakManager::Instance)
        WinStreakManager::Instance->CelebrateInGameStreakMax(_multiplierUI ? &_multiplierUI->GetObject() : nullptr,
                                                             GetUpdateTime());
    for (int step = 1; step <= last; ++step)
        Show(_steps[step - 1]->Contents, step >= target);

    // With _noStepsIntro set, a move from 2 to 3 shows no marker until ShowReachedStreak passes 3
    // and 3. A loss, with target 0, still counts as marked so that its own marker is placed, while
    // the two usual ones stay hidden.
    const bool isMarkedNow = current > 0 && (current == target || !_noStepsIntro || target == 0);
    Show(_markerBackground, isMarkedNow && target > 0);
    Show(_markerForeground, isMarkedNow && target > 0);
    if (isMarkedNow)
        MarkInLevel(*_steps[std::min(current, last) - 1], target);
    ShowGlowAt(current);
}

void WinStreakAlternateProgressBarUI::MarkInLevel(WinStreakAlternateStepUI& step, int target)
{
    // An unchanged streak at the last step but one or beyond, such as 4 of 5, is marked as in the
    // menu.
    const bool isFull = _currStreak == _previousStreak && target >= GetMaximum() - 1;
    if (isFull)
        step.MarkAsCurrent_MainMenu(_markerBackground, _markerForeground);
    else if (target >= 1)
        step.MarkAsCurrent_InGame(_markerBackground, _markerForeground);
    else if (_markerBackgroundLoss)
        _markerBackgroundLoss->SetAnchoredPosition(
            {step.GetObject().GetRectangle()->GetAnchoredPosition().X, _markerBackgroundLoss->GetAnchoredPosition().Y});
}

void WinStreakAlternateProgressBarUI::ShowNoStreak(bool shown)
{
    for (const Ref<Object>& display : _noStreakDisplay)
        Show(display, shown);
}

void WinStreakAlternateProgressBarUI::ShowGlowAt(int streak)
{
    // ShowInLevel passes the start of the move, so going from 4 to 5 of 5 glows only once
    // ShowReachedStreak draws 5.
    if (streak == GetMaximum() && _multiplierUI)
        _multiplierUI->ShowGlow();
}

void WinStreakAlternateProgressBarUI::InitDescription(Object& description)
{
    Action<> close;
    close.Add(this, &WinStreakAlternateProgressBarUI::OnCloseDescription);
    if (auto* dialog = description.Get<WinStreakAlternateDescriptionDialog>())
        dialog->Init(0, close);
}

void WinStreakAlternateProgressBarUI::ShowBehindDescription(bool shown)
{
    WinStreakBar::ShowBehindDescription(shown);
    ShowGroup(_selfCanvasGroup, shown);
}
}
