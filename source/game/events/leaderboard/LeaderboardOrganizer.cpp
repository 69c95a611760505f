/*
 * Puts a leaderboard on top of an ordinary event: most overrides ask whether a board is loaded, or
 * is what the player plays now, and otherwise hand on to BaseEventOrganizer. Everything after the
 * event's end hangs on _currentState. ExpiringIcons leads through OfferResults to the results
 * dialog or straight to PresentingRewards, there ClaimPrize asks for the prize, and
 * AcceptEventRewards turns AcceptingRewards into SetToComplete. Steps that can't be done yet leave
 * the state alone or set it back to Expired, so the repeated calls from outside try them again.
 */
#include "LeaderboardOrganizer.h"

#include "engine/world/Clock.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/manager/EventManager.h"

namespace Common
{
namespace
{
constexpr double CONNECTION_CHECK_WAIT_TIME = 60; // seconds
}

LeaderboardOrganizer* LeaderboardOrganizer::Find(const std::string& eventID)
{
    // A missing manager, an unknown event and an organizer of another kind all end as null here,
    // because dynamic_cast passes a null pointer through.
    BaseEventOrganizer* const organizer =
        EventManager::Instance ? EventManager::Instance->GetEventOrganizer(eventID) : nullptr;
    auto* const found = dynamic_cast<LeaderboardOrganizer*>(organizer);
    return found && found->HasLeaderboardMode() ? found : nullptr;
}

// What it is

void LeaderboardOrganizer::SetUpStatePrerequisites()
{
    LoadLeaderboardMode();
}

// Calls itself once more after a paid record has been completed. That ends only when loading
// fails, or the new record is unpaid or belongs to a started event in leaderboard mode, so
// CompleteEvent must not leave the same paid record behind.
void LeaderboardOrganizer::LoadLeaderboardMode()
{
    if (GetLeaderboardModeEventId().empty())
        return;
    _leaderboardMode = MakeLeaderboardMode();
    // A mode that can't be loaded is dropped at once, since HasLeaderboardMode goes by the pointer
    // alone.
    if (!_leaderboardMode->Load(*this, GetLeaderboardModeEventId(), true))
        _leaderboardMode.reset();
    else if (_leaderboardMode->IsPaid() && !(IsStarted() && IsInLeaderboardMode())) // an earlier event had this race
    {
        _leaderboardMode->CompleteEvent();
        LoadLeaderboardMode();
    }
}

// A new run replaces what the server still has of the last one.
void LeaderboardOrganizer::SetUpStateDependencies()
{
    if (HasLeaderboardMode() && _currentState != EventState::Inactive)
        _leaderboardMode->Save();
}

// An organizer has two records, the event's own under EventID() and the leaderboard's. Any key
// that isn't the event's is taken for the second.
bool LeaderboardOrganizer::IsSameProgress(const std::string& dataKey, const std::string& one,
                                          const std::string& other) const
{
    return dataKey == EventID() ? BaseEventOrganizer::IsSameProgress(dataKey, one, other)
                                : EventLeaderboardMode::IsSameSaveData(one, other);
}

Legible LeaderboardOrganizer::GetLegible(const std::string& dataKey, const std::string& jsonData) const
{
    return dataKey == EventID() ? BaseEventOrganizer::GetLegible(dataKey, jsonData)
                                : EventLeaderboardMode::GetLegible(jsonData);
}

bool LeaderboardOrganizer::IsCompleted() const
{
    return HasLeaderboardMode() ? _leaderboardMode->IsCompleted() : BaseEventOrganizer::IsCompleted();
}

bool LeaderboardOrganizer::FinishesEndingAutomatically() const
{
    // Asks whether the board is being played, while IsCompleted asks only whether there is one. An
    // event that has a board the player isn't in therefore ends by the base rules.
    return IsInLeaderboardMode() ? _leaderboardMode->IsCompleted() : BaseEventOrganizer::FinishesEndingAutomatically();
}

bool LeaderboardOrganizer::IsOrganizerValid() const
{
    // An expired event with a board stays valid even when the base class says no, or its results
    // could not wait for the player.
    return BaseEventOrganizer::IsOrganizerValid() || (HasLeaderboardMode() && IsExpired());
}

void LeaderboardOrganizer::ReloadSaveDataInternal(const std::string& dataKey, const std::string& jsonData)
{
    // The order of the cases matters: a record of another run is ignored before an empty one may
    // delete anything. Unreadable data throws only when a mode is loaded to take it.
    if (dataKey == EventID())
        BaseEventOrganizer::ReloadSaveDataInternal(dataKey, jsonData);
    else if (!IsCopyOfPresentRun())
        return;
    else if (jsonData.empty())
        EventLeaderboardMode::DeleteData(dataKey);
    else if (HasLeaderboardMode() && !_leaderboardMode->UpdateSaveData(jsonData))
        throw std::runtime_error("the server's score of the event " + EventID() + " can't be read");
}

// While it runs

void LeaderboardOrganizer::PopulateEvent()
{
    if (IsInLeaderboardMode())
        PopulateLeaderboard();
    else
        BaseEventOrganizer::PopulateEvent();
}

// The icon doesn't wait for the board.
Task<> LeaderboardOrganizer::PopulateLeaderboard()
{
    if (!_icon)
        _icon = _leaderboardMode->CreateIcon(BaseEventData().IconLocation(), BaseEventData().PreferredIconSlot());
    const Ref<LeaderboardOrganizer> self(this);
    // The organizer or its icon may be gone when the board answers, so both are asked for again
    // after the wait.
    co_await _leaderboardMode->PopulateEventAsync();
    if (self && _icon)
        _icon->UpdateNotifiers();
}

bool LeaderboardOrganizer::UpdateEventProgress_Manual()
{
    // Skips the icons: the next UpdateRunningEvent finds PresentingRewards and claims the prize at
    // once.
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
    return true;
}

// May be called on each pass while the prize is being claimed, as ClaimPrize turns away a second
// call. Without a board there is nothing to claim and the event is simply done.
void LeaderboardOrganizer::UpdateRunningEvent()
{
    if (_currentState == EventState::Running)
        UpdateRunningEventIcons();
    else if (_currentState == EventState::PresentingRewards && HasLeaderboardMode())
        ClaimPrize();
    else if (_currentState == EventState::PresentingRewards)
        _currentState = EventState::DoneUpdating;
}

void LeaderboardOrganizer::IconUpdateDone()
{
    if (!IsInLeaderboardMode())
        return BaseEventOrganizer::IconUpdateDone();
    // UpdatingIcons belongs to a running event and ExpiringIcons to one that is over. OfferResults
    // may leave the latter as it is, and is then reached again by the next call.
    if (_currentState == EventState::UpdatingIcons)
        _currentState = EventState::DoneUpdating;
    else if (_currentState == EventState::ExpiringIcons)
        OfferResults();
}

// The end

void LeaderboardOrganizer::ExpireEvent()
{
    BaseEventOrganizer::ExpireEvent();
    // Once completed, there are no results left to lead to, and the button stays as the base call
    // left it.
    if (_icon && IsInLeaderboardMode() && !IsCompleted())
        _icon->EnableButton(); // it leads to the results
}

// Asked again and again until it has shown them.
void LeaderboardOrganizer::OfferResults()
{
    const PopupManager* popups = PopupManager::Instance;
    const Ref<CloudServiceHandler> cloud = CloudServiceHandler::Instance;
    if (popups && popups->IsPopupOpen())
        return;
    // The prize is already paid, so neither the server nor the results dialog is needed, only the
    // showing of the rewards.
    if (_leaderboardMode->IsPaid()) // and the game ended before the prize was shown
    {
        _currentState = EventState::PresentingRewards;
        return;
    }
    // Any status but ONLINE keeps the event in ExpiringIcons, so the results wait. Without a cloud
    // handler there is nothing to wait for, and it goes on.
    if (cloud && cloud->OnlineStatus != CloudServiceHandler::OnlineState::ONLINE)
    {
        if (Clock::GetRealTime() >= _nextConnectionCheck)
            cloud->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
        _nextConnectionCheck = std::max(_nextConnectionCheck, Clock::GetRealTime() + CONNECTION_CHECK_WAIT_TIME);
        return;
    }
    // If the dialog can't be shown, the prize is claimed without it, so that the event doesn't
    // hang.
    if (popups && popups->CanShow(_leaderboardMode->GetRewardClaimDialogKey()))
    {
        _currentState = EventState::ShowingPopupDialog;
        _leaderboardMode->ShowResults();
    }
    else
        _currentState = EventState::PresentingRewards;
}

void LeaderboardOrganizer::OpenResults()
{
    // The false tells the dialog that it was opened by hand and not by itself.
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->CreateEventDialog(_leaderboardMode->GetRewardClaimDialogKey(), EventID(), _icon,
                                                        false);
}

// Whoever left them alone is shown them again on his next visit.
void LeaderboardOrganizer::ForgetPresentation()
{
    // From Expired the event goes through its expired icons again and so comes back to
    // OfferResults.
    if (_currentState == EventState::ShowingPopupDialog)
        _currentState = EventState::Expired;
    BaseEventOrganizer::ForgetPresentation();
}

Task<> LeaderboardOrganizer::ClaimPrize()
{
    // Sets the flag and reads its old value in one step: while one claim waits for its answer,
    // each further call leaves here.
    if (std::exchange(_isClaiming, true))
        co_return;
    const Ref<LeaderboardOrganizer> self(this);
    const bool isSettled = co_await _leaderboardMode->ClaimRewards("eventLeaderboard", EventID());
    _isClaiming = false;
    if (!self || _currentState != EventState::PresentingRewards)
        co_return;
    // An unsettled claim goes back to Expired, from where the whole way to the results is taken
    // again.
    if (isSettled)
        PresentEventRewards();
    else
        _currentState = EventState::Expired;
}

std::vector<EventRewardParameter> LeaderboardOrganizer::GetRewardsForPresentation()
{
    return IsInLeaderboardMode() ? _leaderboardMode->TakeRewardsForPresentation()
                                 : BaseEventOrganizer::GetRewardsForPresentation();
}

void LeaderboardOrganizer::AcceptEventRewards()
{
    if (!IsInLeaderboardMode())
        return BaseEventOrganizer::AcceptEventRewards();
    // The state is changed right after accepting, so a second call finds SetToComplete and can't
    // accept the same rewards twice.
    if (_currentState != EventState::AcceptingRewards)
        return;
    _leaderboardMode->AcceptRewards();
    _currentState = EventState::SetToComplete;
}

void LeaderboardOrganizer::CompleteEventInternal()
{
    if (HasLeaderboardMode())
        _leaderboardMode->CompleteEvent();
    BaseEventOrganizer::CompleteEventInternal();
}

void LeaderboardOrganizer::FinishEndingEvent()
{
    // Clears the board's record for an event that ends without the player having started it.
    if (HasLeaderboardMode() && _currentState == EventState::WaitingToEnd && !IsStarted())
        _leaderboardMode->CompleteEvent();
    BaseEventOrganizer::FinishEndingEvent();
}

void LeaderboardOrganizer::CleanEvent()
{
    _leaderboardMode.reset(); // what still runs in it must not write the record again
    // The key comes from the event's data and not from _leaderboardMode, so it can still be made
    // after the reset.
    EventLeaderboardMode::DeleteData(GetSecondDataKey());
    BaseEventOrganizer::CleanEvent();
}
}
