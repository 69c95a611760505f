/*
 * Runs a dialog of one event from set-up to its end, and tells the event's organizer when it opens
 * and closes. The organizer is not kept but looked up by _eventID at each use, so an event that
 * disappears meanwhile is simply not found. Two dialogs of the same event can be paired: SwapTo
 * opens the other one and hands it a way back, and whichever closes for good also takes a hidden
 * partner with it.
 */
#include "BaseEventDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/manager/EventManager.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <algorithm>

namespace Common
{
void BaseEventDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    // The ID has to be set before UpdateTimer, which finds the event by it.
    _eventID = eventID;
    _originIcon = originIcon;
    UpdateTimer();
    ShowSeasonName();
}

void BaseEventDialog::ShowSeasonName() const
{
    // One that has just begun is still in the queue.
    const auto seasons = EventManager::Instance ? EventManager::Instance->GetSeasonPassOrganizers(false, true)
                                                : std::vector<SeasonPassEventOrganizer*>();
    const auto season = std::ranges::find_if(seasons, &SeasonPassEventOrganizer::IsStarted);
    Show(_seasonPlate, season != seasons.end());
    if (season != seasons.end())
        Write(_seasonPassEventNameText, (*season)->BaseEventData().EventTitleText().Get());
}

BaseEventOrganizer* BaseEventDialog::GetOrganizer() const
{
    return EventManager::Instance ? EventManager::Instance->GetEventOrganizer(_eventID) : nullptr;
}

void BaseEventDialog::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    MarkOpen(true);
}

void BaseEventDialog::CloseDialog()
{
    MarkOpen(false);
    if (_originIcon)
        _originIcon->UpdateNotifiers();
    OnHideDialog();
    // Asked only after OnHideDialog: a partner that is showing by then must stay, and one that
    // remains hidden would be left over.
    if (_pairedDialog && !_pairedDialog->IsDialogShowing()) // or else it has come back
        _pairedDialog->DestroyDialog();
    DestroyDialog();
}

void BaseEventDialog::OnPlayButtonPress()
{
    // After the end the button only closes the dialog, in keeping with the word that UpdateTimer
    // puts on it.
    if (IsOver())
        return CloseDialog();
    BasePopupDialogController* levels =
        EventDialogFactory::Instance ? EventDialogFactory::Instance->StageSelectDialogController() : nullptr;
    if (levels)
        levels->OpenDialog();
    MarkOpen(false);
    // Here the partner goes even if it could come back, as the player leaves for the level
    // selection.
    if (_pairedDialog)
        _pairedDialog->DestroyDialog();
    DestroyDialog();
}

void BaseEventDialog::MarkOpen(bool isOpen) const
{
    if (BaseEventOrganizer* organizer = GetOrganizer())
        organizer->SetDialogIsOpen(isOpen);
}

void BaseEventDialog::SwapTo(const std::string& dialogKey)
{
    // A partner that still exists is opened again; a new one is made only when there is none or it
    // was destroyed.
    if (_pairedDialog && !_pairedDialog->GetObject().IsDestroyed())
        _pairedDialog->OpenDialog();
    else if (EventDialogFactory::Instance)
    {
        Action<> comeBack;
        comeBack.Add(this, &BaseEventDialog::OpenDialog);
        _pairedDialog = EventDialogFactory::Instance->SwapToDialog(dialogKey, _eventID, comeBack, nullptr, this);
    }
    if (_pairedDialog)
        MarkClosed();
}

void BaseEventDialog::Update()
{
    if (IsDialogShowing())
        UpdateTimer();
}

bool BaseEventDialog::IsOver() const
{
    const BaseEventOrganizer* organizer = GetOrganizer();
    // A missing event counts as over. UpdateTimer relies on this when it uses GetOrganizer()
    // without a check in its last branch.
    return !organizer || organizer->IsPastEndTime();
}

void BaseEventDialog::UpdateTimer()
{
    const bool isOver = IsOver();
    if (isOver)
        Write(_playButtonText, Texts::Get("events", "GotIt"));
    if (_timerView && isOver)
        _timerView->ShowWord(Texts::Get("events", "Finished"));
    else if (_timerView)
        _timerView->UpdateTimerText(GetOrganizer()->GetRemainingTime());
}

// The menu may be left with the dialog open.
void BaseEventDialog::OnDestroyed()
{
    // A hidden dialog leaves the mark alone, because its partner may be open for the same event.
    if (IsDialogShowing())
        MarkOpen(false);
    BasePopupDialogController::OnDestroyed();
}
}
