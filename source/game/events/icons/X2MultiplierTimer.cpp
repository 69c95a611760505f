/*
 * Shows or hides the tag for doubled events and counts down the time beside it. StartTimer picks
 * one of three states, and ShowTag applies each of them after stopping the previous countdown.
 * UpdateTimer ends by hiding the tag, after which StartTimer can show it again.
 */
#include "X2MultiplierTimer.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/world/Clock.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/menu/streak/WinStreakMultiplierUI.h"
#include "game/events/manager/EventManager.h"

REGISTER_COMPONENT(Common::X2MultiplierTimer)

namespace Common
{
void X2MultiplierTimer::OnCreated()
{
    // The first one stays the shared instance; a later one destroys its own object.
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

void X2MultiplierTimer::OnStarted()
{
    StartTimer();
}

void X2MultiplierTimer::UpdateEndTime()
{
    if (ProgressionHandler::Exists())
        _x2EndTime = ProgressionHandler::Instance()->GetInfiniteEndTime(StatDescriptions::X2_MULTIPLIER_END_TIME);
}

void X2MultiplierTimer::StartTimer()
{
    if (_isRunning)
        return;
    // The win streak is asked first, so it wins over a timed multiplier and no countdown runs.
    if (EventManager::Instance && EventManager::Instance->WinStreakMultiplierActive)
        return EnableTagWithoutTimer();
    if (!ProgressionHandler::Exists() ||
        ProgressionHandler::Instance()->HasInfiniteTimeExpired(StatDescriptions::X2_MULTIPLIER_END_TIME))
        return DisableTagAndTimer();
    // ShowTag stops the routine in _timerCoroutine, so it has to run before the new one is stored
    // there.
    EnableTagAndTimer();
    _timerCoroutine = StartRoutine(UpdateTimer());
}

void X2MultiplierTimer::ShowTag(bool isRunning, bool hasTimer)
{
    StopRoutine(_timerCoroutine);
    _isRunning = isRunning;
    Show(_tagParent, isRunning);
    Show(_timerParent, hasTimer);
    if (_goalIcon && isRunning)
        WinStreakMultiplierUI::ShowEventGoal(*_goalIcon);
}

Routine X2MultiplierTimer::UpdateTimer()
{
    UpdateEndTime();
    while (true)
    {
        // The end time is read anew in each pass, so a later UpdateEndTime lengthens a running
        // countdown.
        const TimeSpan left = _x2EndTime - Clock::GetUtcNow();
        Write(_timerText, TimerView::Format(left));
        if (left <= TimeSpan{})
            break;
        const double seconds = left.TotalSeconds();
        // With 12.4 seconds left it waits 0.4, then a second at a time, so the text changes on
        // whole seconds. A remainder of zero waits 1, not 0.
        const double beyondWhole = seconds - std::floor(seconds);
        const RealSeconds next{beyondWhole > 0 ? beyondWhole : 1};
        co_await next;
    }
    DisableTagAndTimer();
}
}
