/*
 * Shows the season as a column of step panels, with one more for the looping track if there is
 * one. SetUpDialog must come first, since it finds the organizer and makes the panels the other
 * methods use. Update compares the pass and the expiry with what was last drawn and redraws on a
 * change; whatever else alters the panels has to call UpdateAllPanels itself. MakeRoom hides the
 * dialog while a taken reward is presented, and a running tutorial calls back into it at the end
 * of its stages.
 */
#include "SeasonPassEventDialog.h"

#include "PremiumPassUnlockDialog.h"
#include "SeasonPassEventOrganizer.h"
#include "SeasonPassEventPurchaseReminderDialog.h"
#include "SeasonPassEventStepPanel.h"
#include "SeasonPassLoopingPrizePanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/world/Clock.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/ScrollTo.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Common::SeasonPassEventDialog)

namespace Common
{
AT_START(TutorialKit::TutorialTargets::Add({"Step?", "Step??"}));

void SeasonPassEventDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    _organizer = dynamic_cast<SeasonPassEventOrganizer*>(GetOrganizer());
    // Without an organizer no panels are made, and Update does nothing of its own.
    if (!_organizer)
        return;
    Write(_titleText, _organizer->SeasonPassEventData().EventTitleText().Get());
    CreatePanels();
    UpdateAllPanels();
    // Starts at the current step, or at the looping panel once the final step is done. The index
    // isn't checked, so the panels must have been made before.
    const Component* current = _stepPanels[_organizer->GetCurrentEventStepIndex()];
    if (_organizer->IsFinalStepCompleted() && _loopingPanel)
        current = _loopingPanel;
    _eventScrollRect->SetNormalizedPosition({0, GetScrollPositionFor(*_eventScrollRect, current->GetObject())});
}

void SeasonPassEventDialog::CreatePanels()
{
    const SeasonPassEventScriptableObject& data = _organizer->SeasonPassEventData();
    Action<> makeRoom;
    makeRoom.Add(this, &SeasonPassEventDialog::MakeRoom);
    // The bound is the last index, not a count: a final index of 9 makes ten panels.
    for (int step = 0; step <= data.GetFinalStepIndex(); ++step)
    {
        auto* panel = Object::Create(*_eventStepPanelPrefab, _eventStepParent).Get<SeasonPassEventStepPanel>();
        panel->GetObject().Name += std::to_string(step);
        panel->SetUpPanel(*_organizer, step, _chestDescriptionManager, makeRoom);
        _stepPanels.emplace_back(panel);
        const auto& rewards = data.SeasonPassEventSteps()[step].StepRewards();
        // The first step with a chase prize is kept, even if later ones have one too. If none has,
        // the last step stands in below, so there must be at least one step.
        if (!_chasePanel && std::ranges::any_of(rewards, &EventRewardParameter::IsChasePrize))
            _chasePanel = panel;
    }
    if (!_chasePanel)
        _chasePanel = _stepPanels.back();
    _chasePanel->MarkAsGreatest();
    if (data.LoopingEventSteps().empty())
        return;
    _loopingPanel = Object::Create(*_loopingPrizePanel, _eventStepParent).Get<SeasonPassLoopingPrizePanel>();
    _loopingPanel->SetUpPanel(*_organizer, _chestDescriptionManager);
}

void SeasonPassEventDialog::UpdateAllPanels()
{
    // Remembers what is being drawn, for Update to compare with.
    _wasVipActive = _organizer->IsVipActive();
    _wasExpired = _organizer->IsExpired();
    // During the tutorial an expired season still shows the button for the pass and keeps "Claim
    // all" hidden, so that the player can be led through it.
    Show(_activateButton, !_wasVipActive && (!_wasExpired || SeasonPassEventOrganizer::IsTutorialRunning()));
    Show(_activeButton, _wasVipActive && !_wasExpired);
    Show(_claimAllButton, _wasExpired && !SeasonPassEventOrganizer::IsTutorialRunning());
    Show(_timerView, !_wasExpired);
    for (SeasonPassEventStepPanel* panel : _stepPanels)
        panel->UpdateStatus();
    if (_loopingPanel)
        _loopingPanel->UpdateStatus();
}

void SeasonPassEventDialog::OpenDialog()
{
    BaseEventDialog::OpenDialog();
    if (SeasonPassEventOrganizer::IsTutorialRunning())
        TutorialManager::Instance->DoManualAdvance();
    QueuePurchaseReminder();
    if (AnalyticsManager::Instance && _organizer)
        AnalyticsManager::Instance->SendEventSeasonPassOpen(_organizer->SeasonPassEventData().AnalyticsID(),
                                                            _organizer->IsVipActive());
}

void SeasonPassEventDialog::QueuePurchaseReminder()
{
    // Asked now and again by the queue, as the dialog may be closed by the time the popup's turn
    // comes. The Ref is tested first, before anything is read through it.
    const auto isDue = [self = Ref<SeasonPassEventDialog>(this)]
    { return self && self->IsDialogShowing() && self->_organizer && self->_organizer->ShouldRemindVipPurchase(); };
    if (PopupManager::Instance && isDue())
        PopupManager::Instance->AddPopupToQueue(
            _organizer->SeasonPassEventData().PurchaseReminderDialogKey(), isDue,
            [self = Ref<SeasonPassEventDialog>(this)] { self->ShowPurchaseReminderDialog(); }, true, true, true);
}

void SeasonPassEventDialog::ShowPurchaseReminderDialog()
{
    const SeasonPassEventScriptableObject& data = _organizer->SeasonPassEventData();
    SeasonPassEvent& season = _organizer->SeasonPassEventInstance();
    auto* reminder =
        dynamic_cast<SeasonPassEventPurchaseReminderDialog*>(EventDialogFactory::Instance->CreateEventDialog(
            data.PurchaseReminderDialogKey(), _eventID, _originIcon, false));
    if (!reminder)
        return;
    // Must come before LastVipReminderIndex changes, as the number is derived from it. With
    // milestones 3 and 6, a first reminder at step 4 gets number 1; read afterwards it would be 2.
    reminder->SetReminderIndex(season.GetReminderIndex(data));
    reminder->OnFinishReminder.Add(this, &SeasonPassEventDialog::OnActivateButtonPress);
    // Keeps the step reached, not the milestone, so several milestones passed in one go bring a
    // single reminder. If no dialog could be made, nothing is stored and the reminder stays due.
    season.SeasonPassEventProgress().LastVipReminderIndex = season.SeasonPassEventProgress().LastCompletedStepIndex;
    season.Save();
}

void SeasonPassEventDialog::Update()
{
    BaseEventDialog::Update();
    if (!_organizer || !IsDialogShowing())
        return;
    if (_wasVipActive != _organizer->IsVipActive() || _wasExpired != _organizer->IsExpired())
        UpdateAllPanels();
    // The tutorial may begin after the dialog has opened, so this is asked each frame until the
    // listeners are in place.
    if (!_didAddTutorialListener && SeasonPassEventOrganizer::IsTutorialRunning())
        FollowTutorial();
}

// Buttons

void SeasonPassEventDialog::OnActivateButtonPress()
{
    PremiumPassUnlockDialog* dialog = PremiumPassUnlockDialog::Create(*_organizer);
    if (!dialog)
        return;
    // No close callbacks are set, since Update sees for itself when the pass has become active.
    dialog->SetUpDialog(_eventID, nullptr, _analyticsItemType, _analyticsItemName, "", _analyticsSubsource, false);
    dialog->OpenDialog();
}

void SeasonPassEventDialog::OnInfoButtonPress()
{
    SwapTo(_instructionsDialogKey);
}

// Until what was taken has been shown.
void SeasonPassEventDialog::MakeRoom()
{
    // OpenDialog brings back this same dialog with its panels, so it is hidden here and not set up
    // anew.
    _organizer->OnNextAcceptEventRewards.Add(this, &SeasonPassEventDialog::OpenDialog);
    _organizer->SetDialogIsOpen(false);
    HideDialog();
}

void SeasonPassEventDialog::OnClaimAllRewards()
{
    // Copied, because closing may take the dialog and its fields away; only the local is used
    // after that.
    const Ref<SeasonPassEventOrganizer> organizer = _organizer;
    CloseDialog();
    if (organizer) // it may end while its dialog is open
        organizer->CollectAllRewards();
}

// The tutorial shows a first reward and the greatest one.

void SeasonPassEventDialog::FollowTutorial()
{
    // Set at once, or the next Update would add the listeners a second time.
    _didAddTutorialListener = true;
    TutorialManager& tutorial = *TutorialManager::Instance;
    const auto call = [this](void (SeasonPassEventDialog::*operation)())
    {
        Action<> action;
        action.Add(this, operation);
        return action;
    };
    // The player can't leave halfway; EndTutorial gives the buttons back.
    DisableCloseButtons();
    tutorial.TutorialEndAddListener(call(&SeasonPassEventDialog::EndTutorial));
    tutorial.TutorialStageEndAddListener(3, call(&SeasonPassEventDialog::CompleteFirstStep));
    tutorial.TutorialStageEndAddListener(4, call(&SeasonPassEventDialog::FocusOnChasePanel));
}

void SeasonPassEventDialog::EndTutorial()
{
    _organizer->OnIntroduced();
    EnableCloseButtons();
    // Which buttons show depends on the tutorial too, and Update watches only the pass and the
    // expiry.
    UpdateAllPanels();
}

void SeasonPassEventDialog::CompleteFirstStep()
{
    _organizer->CompleteFirstStep();
    // A completed step changes neither value that Update compares, so the panels are redrawn here.
    UpdateAllPanels();
}

void SeasonPassEventDialog::FocusOnChasePanel()
{
    StartRoutine(ScrollTo(_chasePanel));
}

// Takes the Ref by value, so the routine has its own copy across the frames it waits.
Routine SeasonPassEventDialog::ScrollTo(Ref<SeasonPassEventStepPanel> panel)
{
    constexpr float Time = 1;
    if (panel)
    {
        const float start = _eventScrollRect->GetNormalizedPosition().Y;
        const float end = GetScrollPositionFor(*_eventScrollRect, panel->GetObject());
        // Moves evenly for a second: from 1 to 0.2, the position is 0.8 after a quarter of it.
        for (float elapsed = 0; elapsed < Time; elapsed += Clock::GetFrameTime())
        {
            _eventScrollRect->SetNormalizedPosition({0, std::lerp(start, end, elapsed / Time)});
            co_await NextFrame{};
        }
        // Frames seldom end exactly on the second, so the last bit is set outright.
        _eventScrollRect->SetNormalizedPosition({0, end});
    }
    co_await Seconds{0.5};
    // Also reached without a panel, so the tutorial isn't left waiting for a scroll. It is asked
    // again whether it runs, as it may have ended meanwhile.
    if (SeasonPassEventOrganizer::IsTutorialRunning())
        TutorialManager::Instance->DoManualAdvance();
}
}
