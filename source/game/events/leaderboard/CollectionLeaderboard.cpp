// A collection event whose steps are all done goes on as a race on its leaderboard.

#include "game/events/kinds/CollectionEventOrganizer.h"

#include "engine/core/Log.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/manager/EventDialogFactory.h"

namespace Common
{
namespace
{
constexpr std::string_view TAG = "<color=cyan>[CollectionEventOrganizer]</color>";
}

bool CollectionEventOrganizer::IsInLeaderboardMode() const
{
    // True when the event's rules offer a race and the switch to it has been saved.
    return HasLeaderboardMode() && _eventInstance->CollectionEventProgress().LeaderboardMode;
}

std::string CollectionEventOrganizer::GetLeaderboardModeEventId() const
{
    const std::string& begun = _eventInstance->CollectionEventProgress().LeaderboardModeEventId;
    // The id stored at the switch wins, so a race under way keeps its id even if the one in the
    // event's rules changes.
    return begun.empty() ? LeaderboardOrganizer::GetLeaderboardModeEventId() : begun;
}

std::shared_ptr<EventLeaderboardMode> CollectionEventOrganizer::MakeLeaderboardMode() const
{
    return EventLeaderboardMode::Own(new LevelFormattedEventLeaderboardMode);
}

void CollectionEventOrganizer::SetUpStatePrerequisites()
{
    LeaderboardOrganizer::SetUpStatePrerequisites();
    MakeUpForSwitch();
}

void CollectionEventOrganizer::PopulateEvent()
{
    // Has to come before the base populates, so that the base already finds the event in its race.
    MakeUpForSwitch();
    LeaderboardOrganizer::PopulateEvent();
    if (IsRunning() && IsInLeaderboardMode() && HasPostUpdateTask()) // the game ended before it
        ForceProgressUpdate();
}

// The game may have ended, or the menu was left, while the last reward showed.
void CollectionEventOrganizer::MakeUpForSwitch()
{
    CollectionEventSaveData& progress = _eventInstance->CollectionEventProgress();
    // Once the switch is saved this returns early, so calling it from both set-up methods does no
    // harm.
    if (!HasLeaderboardMode() || !progress.Completed || progress.LeaderboardMode || !IsRunning())
        return;
    Log::Warning("{} Event {} wasn't in LeaderboardMode despite having completed all steps and containing a valid "
                 "leaderboard event id. Activating leaderboard mode.",
                 TAG, EventID());
    SwitchToRace();
}

void CollectionEventOrganizer::SwitchToRace()
{
    CollectionEventSaveData& progress = _eventInstance->CollectionEventProgress();
    // An id that is already stored is kept, as GetLeaderboardModeEventId prefers it.
    progress.LeaderboardModeEventId = GetLeaderboardModeEventId();
    progress.LeaderboardMode = true;
    _eventInstance->Save();
}

// The icon of the steps makes way for the one of the board.
void CollectionEventOrganizer::ActivateLeaderboardMode()
{
    // The flag must be saved before PopulateEvent, whose MakeUpForSwitch would otherwise do the
    // switch itself and log a warning. The old icon is destroyed before populating as well, and
    // the icons are put in order last, when the set is final.
    SwitchToRace();
    DestroyEventIcon();
    PopulateEvent();
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->OrderIcons();
}

void CollectionEventOrganizer::AcceptEventRewards()
{
    // Read before the base accepts the rewards, so that a race that was already on is told apart
    // from steps that have just been finished.
    const bool wasInLeaderboardMode = IsInLeaderboardMode();
    LeaderboardOrganizer::AcceptEventRewards();
    if (_currentState != EventState::SetToComplete || !HasLeaderboardMode() || wasInLeaderboardMode || !IsRunning())
        return;
    // Replaces SetToComplete, since the event goes on with its race instead of ending here.
    _currentState = EventState::DoneUpdating;
    ActivateLeaderboardMode();
}

// The race is announced once, before the last step or on the last day, and explained when it has begun.

bool CollectionEventOrganizer::HasPostUpdateTask() const
{
    if (IsInLeaderboardMode())
        return LeaderboardMode()->HasToBeExplained();
    if (!HasLeaderboardMode() || _eventInstance->CollectionEventProgress().HasShownTeaserPopup)
        return false;
    // With a final index of 4, the teaser is due once step 3 is done. An event of one step gives
    // -1, so just the last day counts.
    const int beforeLast = GetFinalEventStepIndex() - 1;
    return GetRemainingTime() < TimeSpan::FromDays(1) || (beforeLast >= 0 && IsStepCompleted(beforeLast));
}

void CollectionEventOrganizer::RunPostUpdateTask()
{
    const MainMenuInputController* const menu = MainMenuInputController::Instance;
    // Leaves before the state is changed, so the task is still due on a later visit to the home
    // page.
    if (IsInLeaderboardMode() && menu && !(menu->IsInputEnabled && menu->IsMainMenuOnHomePage()))
        return; // it points at the icon
    _currentState = EventState::Running;
    if (IsInLeaderboardMode())
        return LeaderboardMode()->DoTransition();
    if (!HasPostUpdateTask() || !PopupManager::Instance)
        return;
    // The condition is tested again by the queue, because the teaser may have been shown or the
    // event gone since it was added. The references let the callbacks notice the latter.
    PopupManager::Instance->AddPopupToQueue(
        LeaderboardMode()->GetStartingDialogKey(),
        [self = Ref<CollectionEventOrganizer>(this)] { return self && self->HasPostUpdateTask(); },
        [self = Ref<CollectionEventOrganizer>(this)] { self->ShowTeaserDialog(); }, false, false, true);
}

void CollectionEventOrganizer::ShowTeaserDialog()
{
    // The teaser is marked as shown after the dialog has been created. A failed attempt leaves the
    // mark unset, so it stays due.
    if (!EventDialogFactory::Instance || !EventDialogFactory::Instance->CreateEventDialog(
                                             LeaderboardMode()->GetStartingDialogKey(), EventID(), nullptr, false))
        return;
    _eventInstance->CollectionEventProgress().HasShownTeaserPopup = true;
    _eventInstance->Save();
}
}
