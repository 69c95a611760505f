/*
 * Connects a main menu icon to the organizer of its event. SetUpIcon looks the organizer up by
 * event ID, and without one the timer, badge and dialog methods do nothing. UpdateProgress plays
 * the progress routine and then reports back once; being disabled midway reports too, so the
 * organizer can move on.
 */
#include "BaseEventIcon.h"

#include "BaseEventOrganizer.h"
#include "EventDialogFactory.h"
#include "EventManager.h"

#include "engine/core/Log.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"

namespace Common
{
namespace
{
constexpr double TimeBetweenLooks = 0.2;
}

void BaseEventIcon::SetUpIcon(const std::string& eventID, int preferredIconSlot)
{
    _eventID = eventID;
    _preferredIconSlot = preferredIconSlot;
    _eventOrganizer = EventManager::Instance ? EventManager::Instance->GetEventOrganizer(eventID) : nullptr;
    // A button given beforehand is kept; otherwise the one on the icon's own object serves.
    if (!_iconButton)
        _iconButton = Get<Button>();
    if (!_eventOrganizer)
        return;
    UpdateTimer();
    SetUpIconInternal();
}

// Progress.

void BaseEventIcon::UpdateProgress(const std::string&)
{
    const EventLastGameProgressData* lastGame =
        EventManager::Instance ? EventManager::Instance->LastGameProgressDataInstance() : nullptr;
    // Set before the routine starts, since the routine may end at once and ReportUpdateDone stays
    // silent without this flag.
    _isUpdating = true;
    StartRoutine(Run(lastGame ? *lastGame : EventLastGameProgressData()));
}

// All other events wait for this one, so it reports whatever went wrong.
Routine BaseEventIcon::Run(EventLastGameProgressData lastProgressData)
{
    try
    {
        co_await RunUpdateProgress(std::move(lastProgressData));
    }
    catch (const std::exception& error)
    {
        // The error stops here, so that the report below is still sent and the organizer doesn't
        // stay in UpdatingIcons.
        Log::Error("The icon of {} could not show its progress: {}", _eventID, error.what());
    }
    ReportUpdateDone();
}

Routine BaseEventIcon::RunUpdateProgress(EventLastGameProgressData)
{
    co_await NextFrame{};
}

void BaseEventIcon::OnDisabled()
{
    // An icon that is being destroyed stays silent: its organizer removed it and mustn't change
    // state because of it.
    if (!GetObject().IsDestroyed())
        ReportUpdateDone();
}

void BaseEventIcon::ReportUpdateDone()
{
    // The exchange clears the flag as it reads it, so a routine that ends after OnDisabled has
    // reported doesn't report twice.
    if (std::exchange(_isUpdating, false) && _eventOrganizer)
        _eventOrganizer->IconUpdateDone();
}

// Time.

// It shows seconds; ten icons that look at the calendar each frame would be felt.
void BaseEventIcon::Update()
{
    if (Clock::GetRealTime() < _nextTimerUpdate)
        return;
    // A look at 10.0 puts the next one at 10.2. The field starts at 0, so the first Update writes
    // the time without waiting.
    _nextTimerUpdate = Clock::GetRealTime() + TimeBetweenLooks;
    UpdateTimer();
}

void BaseEventIcon::UpdateTimer()
{
    if (!_eventOrganizer || (!_timerView && !_timerText))
        return;
    const TimeSpan left = _eventOrganizer->GetRemainingTime();
    // The view gets the time as it is, also when negative; the plain text turns zero or less into
    // the word for finished.
    if (_timerView)
        _timerView->UpdateTimerText(left);
    else
        Write(_timerText, left > TimeSpan{} ? TimerView::Format(left) : Texts::Get("events", "Finished"));
}

// The way to its dialog.

void BaseEventIcon::OpenDialogOnButtonPress()
{
    if (_eventOrganizer)
        OpenDialog(_eventOrganizer->GetStartingOrEventDialogKey());
}

void BaseEventIcon::OpenStartingDialogOnButtonPress()
{
    if (_eventOrganizer)
        OpenDialog(_eventOrganizer->BaseEventData().StartingDialogKey());
}

void BaseEventIcon::OpenEventDialogOnButtonPress()
{
    if (_eventOrganizer)
        OpenDialog(_eventOrganizer->BaseEventData().EventDialogKey());
}

void BaseEventIcon::OpenDialog(const std::string& key)
{
    // The organizer is used unchecked here, so callers test it first.
    if (EventDialogFactory::Instance && !_eventOrganizer->DialogIsOpen())
        EventDialogFactory::Instance->CreateEventDialog(key, _eventID, this, false);
}

void BaseEventIcon::EnableButton()
{
    if (_iconButton)
        _iconButton->IsInteractable = true;
}

void BaseEventIcon::DisableButton()
{
    if (_iconButton)
        _iconButton->IsInteractable = false;
}

// Two places may share one badge.
void BaseEventIcon::ShowNotifier(int count)
{
    // All badges are hidden before one is shown. In a single loop, a later entry for another place
    // would hide the shared badge again.
    for (const EventIconNotifierInfo& notifier : _notifierInfos)
        Show(notifier.NotifierParentObject, false);
    for (const EventIconNotifierInfo& notifier : _notifierInfos)
    {
        if (count <= 0 || !_eventOrganizer || notifier.IconLocation != _eventOrganizer->BaseEventData().IconLocation())
            continue;
        Show(notifier.NotifierParentObject, true);
        Write(notifier.NotifierText, count);
    }
}
}
