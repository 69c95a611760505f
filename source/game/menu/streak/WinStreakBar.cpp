/*
 * Runs a slider from the streak before the level to the one after it. Both entry points feed Init,
 * which clamps the streaks, lets the subclass draw the start and sets the two ends.
 * UpdateProgressBar then restarts the timer, Update moves the slider frame by frame, and
 * ShowReachedStreak follows at the end. The description dialog takes turns with the dialog around
 * the bar.
 */
#include "WinStreakBar.h"

#include "engine/world/Clock.h"
#include "engine/interface/Text.h"
#include "engine/interface/Slider.h"
#include "engine/interface/CanvasGroup.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/common/ui/Parts.h"

#include <algorithm>

namespace Common
{
void WinStreakBar::InitFromMainMenu(bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup,
                                    bool updateProgressImmediate)
{
    Init(false, false, showDescriptionButton, priorDialogCanvasGroup, updateProgressImmediate);
}

void WinStreakBar::InitFromGame(bool didWin, bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup,
                                bool updateProgressImmediate)
{
    Init(true, didWin, showDescriptionButton, priorDialogCanvasGroup, updateProgressImmediate);
}

void WinStreakBar::Init(bool isFromGame, bool didWin, bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup,
                        bool updateProgressImmediate)
{
    if (!ProgressionHandler::Exists() || ProgressionHandler::Instance()->IsBonusWinStreakLocked(false))
        return;
    const int maximum = GetMaximum();
    _currStreak = std::clamp(ProgressionHandler::Instance()->GetBonusWinStreak(), 0, maximum);
    const bool hasPrevious = isFromGame && WinStreakManager::Instance;
    // Without a level just played, both streaks are equal and the bar has nothing to run.
    _previousStreak = hasPrevious ? std::clamp(WinStreakManager::Instance->PreviousStreak, 0, maximum) : _currStreak;
    ShowStreak(isFromGame);

    // A loss runs the bar down to 0 whatever streak is stored; a win from 3 to 4 runs it from 3 to
    // 4.
    const int target = hasPrevious && !didWin ? 0 : _currStreak;
    _startingFraction = static_cast<float>(_previousStreak);
    _targetFraction = static_cast<float>(target);
    WriteProgress(_previousStreak);
    // At least 1, so the slider keeps a range even when the subclass has no steps.
    _progressSlider->Maximum = static_cast<float>(std::max(maximum, 1));
    _progressSlider->Set(_startingFraction);
    if (updateProgressImmediate)
        UpdateProgressBar();
    Show(_descriptionButton, showDescriptionButton);
    _priorDialogCanvasGroup = priorDialogCanvasGroup;
}

void WinStreakBar::WriteProgress(int streak)
{
    Write(_progressText, fmt::format("{}/{}", streak, GetMaximum()));
}

void WinStreakBar::UpdateProgressBar()
{
    // Equal ends do not restart the timer, so this call leads to no ShowReachedStreak.
    if (_startingFraction == _targetFraction)
        return _progressSlider->Set(_targetFraction);
    _progressSlider->Set(_startingFraction);
    _currentProgressBarUpdateTime = 0;
}

void WinStreakBar::Update()
{
    if (_currentProgressBarUpdateTime >= _progressBarUpdateTime)
        return;
    _currentProgressBarUpdateTime += Clock::GetFrameTime();
    const float done = std::min(_currentProgressBarUpdateTime / _progressBarUpdateTime, 1.0f);
    // With 0.5 seconds to go from 3 to 4, the slider stands at 3.5 after 0.25 seconds.
    _progressSlider->Set(_startingFraction + (_targetFraction - _startingFraction) * done);
    if (done < 1)
        return;
    // Closing the gap makes a later UpdateProgressBar set the value instead of running again.
    _startingFraction = _targetFraction;
    WriteProgress(_currStreak);
    ShowReachedStreak();
}

// What the bonus is.

void WinStreakBar::OnOpenDescription()
{
    // Created at the first opening and then reused, so InitDescription sees the streak of that
    // moment.
    if (!_descriptionDialog && _descriptionDialogPrefab)
    {
        Object* root = &GetObject();
        while (root->GetParent())
            root = root->GetParent();
        _descriptionDialog = &Object::Create(*_descriptionDialogPrefab, root);
        InitDescription(*_descriptionDialog);
    }
    Show(_descriptionDialog, true);
    ShowBehindDescription(false);
}

void WinStreakBar::OnCloseDescription()
{
    Show(_descriptionDialog, false);
    ShowBehindDescription(true);
}

void WinStreakBar::ShowBehindDescription(bool shown)
{
    ShowGroup(_priorDialogCanvasGroup, shown);
}

void WinStreakBar::ShowGroup(CanvasGroup* group, bool shown)
{
    if (!group)
        return;
    // Only transparency and input change; the objects stay active.
    group->Alpha = shown ? 1 : 0;
    group->IsInteractable = shown;
    group->StopsClicks = shown;
}
}
