/*
 * Drives the events through a round of stages while the main menu shows. SetUpRunningEvents
 * selects the activating stage, which prepares the icons and then stops; RunEventUpdates starts
 * the round. A round goes from updating to post-updating, to ending what was completed, to
 * pending, expired and queued events, and back to updating. A stage method picks its successor by
 * writing _currentEventUpdateState, and one that still has to wait leaves it alone and so comes
 * again. Organizers are shared pointers that move between the lists, and _currentUpdateIndex keeps
 * the place within a priority from frame to frame.
 */
#include "EventManager.h"

#include "BaseEventOrganizer.h"
#include "EventDialogFactory.h"
#include "X2MultiplierTimer.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/time/TimeSync.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/common/ui/popups/PopupManager.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

// How events go on while the main menu is shown: one stage a frame, round and round.
namespace Common
{
using State = BaseEventOrganizer::EventState;
using Stage = EventManager::EventUpdateState;

namespace
{
bool IsTimeKnown()
{
    // Without a TimeSync the clock counts as known, so queued events can start all the same.
    return !TimeSync::Instance || TimeSync::Instance->DidSyncTime();
}

Task<> SaveEvents()
{
    if (!CloudServiceHandler::Instance || !CloudServiceHandler::Instance->CloudIOService)
        co_return;
    // The keys are a local of the coroutine and so outlive the suspension while the save runs.
    const ICloudIOService::Keys keys{EventManager::SUBSCRIBER_KEY};
    co_await CloudServiceHandler::Instance->CloudIOService->SaveDataBySubscriberKeysAsync(keys, true, false, true);
}
}

// The menu's side

void EventManager::SetUpRunningEvents()
{
    if (_initialized)
    {
        UpdateLevelsCompleted();
        Initialize(!LocalDataMatchesRemote());
        ResetPriorityParameters();
    }
    // The stage may be set before the events are ready, as ActivateRunningEvents itself waits for
    // _initialized.
    _currentEventUpdateState = Stage::ActivateRunningEvents;
    _shouldRunUpdate = true;
    _calledRunEventUpdates = false;
    // The delays hold until FinishUpdates first runs; later rounds go without them until the next
    // set-up.
    _usePriorityDelays = true;
    _ownsMenuInput = true;
}

void EventManager::RunEventUpdates()
{
    // The wish is noted before the early return, since it may come while the icons are still to be
    // activated. ActivateRunningEvents reads the flag at its end and calls this again.
    _calledRunEventUpdates = true;
    if (!_initialized || _currentEventUpdateState == Stage::ActivateRunningEvents)
        return;
    _currentUpdateIndex = 0;
    _currentEventUpdateState = Stage::UpdateRunningEvents;
    _shouldRunUpdate = true;
}

void EventManager::PauseEventUpdates(bool onMainMenu)
{
    _currentEventUpdateState = Stage::None;
    _shouldRunUpdate = false;
    Log::Info("{} {} MainMenuScene", TAG, onMainMenu ? "Entering" : "Leaving");
}

bool EventManager::IsUpdatingRunningEvents() const
{
    return _currentEventUpdateState == Stage::UpdateRunningEvents ||
           _currentEventUpdateState == Stage::PostUpdateRunningEvents;
}

void EventManager::DisableMainMenuInput()
{
    // Ownership is noted even when there is no controller; without it EnableMainMenuInput gives
    // nothing back.
    _ownsMenuInput = true;
    if (MainMenuInputController::Instance)
        MainMenuInputController::Instance->DisableMainMenuInput();
}

// Only what the events have taken; journeys and dialogs take the input too. An open dialog gives it back itself.
void EventManager::EnableMainMenuInput()
{
    const bool isTaken = (PopupManager::Instance && PopupManager::Instance->IsPopupOpen()) ||
                         (TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning);
    // While a popup or the tutorial has the input, the ownership is kept, so a later call can
    // still give it back.
    if (!_ownsMenuInput || isTaken)
        return;
    _ownsMenuInput = false;
    if (MainMenuInputController::Instance)
        MainMenuInputController::Instance->EnableMainMenuInput();
}

// The stages

void EventManager::RunStage()
{
    switch (_currentEventUpdateState)
    {
    case Stage::None: return;
    case Stage::ActivateRunningEvents: return ActivateRunningEvents();
    case Stage::UpdateRunningEvents: return UpdateRunningEvents();
    case Stage::PostUpdateRunningEvents: return PostUpdateRunningEvents();
    case Stage::EndCompletedEvents: return EndCompletedEvents();
    case Stage::CheckPendingEvents: return CheckPendingEvents();
    case Stage::CheckExpiredEvents: return CheckExpiredEvents();
    case Stage::EndExpiredEvents: return EndExpiredEvents();
    case Stage::StartQueuedEvents: return StartQueuedEvents();
    }
}

// After a won level the icons stand before its progress arrives, so that they can show it.
void EventManager::ActivateRunningEvents()
{
    // The stage stays as it is, so activation is tried again until the events are initialized.
    if (!_initialized)
        return;
    const bool wasWon = ProgressionHandler::Exists() && ProgressionHandler::Instance()->WasGameWon();
    const auto takeLevel = [this]
    {
        FastForwardGameEventProgress(_expiredEventOrganizers);
        FastForwardGameEventProgress(_runningEventOrganizers);
    };
    CheckForMetaEventUpdates(_runningEventOrganizers);
    if (!wasWon)
        takeLevel();
    for (const auto& organizer : _expiredEventOrganizers)
    {
        organizer->ForgetPresentation();
        // An expired event that ends by itself isn't populated here; EndExpiredEvents takes it
        // through its end.
        if (!organizer->FinishesEndingAutomatically())
            organizer->PopulateEvent();
    }
    for (const auto& organizer : _runningEventOrganizers)
    {
        organizer->PopulateEvent();
        organizer->ResetRunningEventState();
    }
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->OrderIcons();
    if (wasWon)
    {
        takeLevel();
        _lastGameProgress = GetLastLevelEventProgress();
    }
    // Deleted only now, after both ways of taking the level and after GetLastLevelEventProgress
    // has had its turn.
    Preferences::Delete(LAST_GAME_EVENT_PROGRESS);
    if (X2MultiplierTimer::Instance)
        X2MultiplierTimer::Instance->StartTimer();
    // This sets the stage to None, which must come before RunEventUpdates: while the stage is
    // still ActivateRunningEvents, that method returns early and the round wouldn't start.
    PauseEventUpdates(true);
    if (_calledRunEventUpdates)
        RunEventUpdates();
    // The task isn't awaited, so nothing here learns how the save went.
    SaveEvents();
}

// An event set to complete still counts as work until UpdateRunningEvents has listed it as
// completed; once listed, any progress it still reports no longer holds up the round.
bool EventManager::IsWorkLeft() const
{
    return std::ranges::any_of(_runningEventOrganizers,
                               [this](const auto& organizer)
                               {
                                   const bool isListed = std::ranges::find(_completedEventOrganizers, organizer) !=
                                                         _completedEventOrganizers.end();
                                   return organizer->HasProgressToUpdate() &&
                                          (organizer->CurrentState() != State::SetToComplete || !isListed);
                               });
}

// Works through one priority per pass and returns early when an organizer needs more time. The
// index isn't reset on those returns, so the next frame resumes at the same organizer: if the
// third of four is still counting, the loop comes back to index 2.
void EventManager::UpdateRunningEvents()
{
    if (!IsWorkLeft())
        return FinishUpdates();
    if (_usePriorityDelays && !_canRunNextPriority)
    {
        // The delay is started once; further frames find it running and wait for it to raise
        // _canRunNextPriority.
        if (!_betweenPrioritiesTimeDelay.IsRunning())
            _betweenPrioritiesTimeDelay = StartRoutine(WaitBetweenPriorities());
        return;
    }
    UpdateCurrentPriority();
    for (; _currentUpdateIndex < _currentPriorityEventOrganizers.size(); ++_currentUpdateIndex)
    {
        // The copied pointer keeps the organizer alive through the calls below, even if a list
        // lets go of it.
        const std::shared_ptr<BaseEventOrganizer> organizer = _currentPriorityEventOrganizers[_currentUpdateIndex];
        if (!organizer->HasProgressToUpdate())
            continue;
        if (_pauseUpdateRunningEvents || !_areIconsOnscreen)
            return;
        organizer->QueueRewardPopup();
        organizer->UpdateRunningEvent();
        // An open dialog holds the turn even when the counting is done.
        if (!organizer->UpdatesDone() || organizer->DialogIsOpen())
        {
            if (!PassOver(*organizer))
                return;
            continue;
        }
        if (X2MultiplierTimer::Instance)
        {
            X2MultiplierTimer::Instance->UpdateEndTime();
            X2MultiplierTimer::Instance->StartTimer();
        }
        organizer->OnUpdateComplete();
        // The list is searched first, so that an event isn't entered twice when a later pass meets
        // it again.
        if (organizer->CurrentState() == State::SetToComplete &&
            std::ranges::find(_completedEventOrganizers, organizer) == _completedEventOrganizers.end())
            _completedEventOrganizers.push_back(organizer);
        // Input stays taken while a running event still has rewards that are given automatically.
        if (!HasRewardsToPresent())
            EnableMainMenuInput(); // the other icons may go on counting
    }
    // This priority is through. The next pass moves on to the following one, after a wait if
    // delays are in use.
    _currentUpdateIndex = 0;
    _advancePriority = true;
    _canRunNextPriority = false;
}

bool EventManager::HasRewardsToPresent() const
{
    return std::ranges::any_of(
        _runningEventOrganizers, [](const auto& organizer)
        { return organizer->HasRewardsToClaim() && organizer->BaseEventInstance().AutomaticallyGiveRewards(); });
}

void EventManager::FinishUpdates()
{
    ResetPriorityParameters();
    _currentUpdateIndex = 0;
    _usePriorityDelays = false;
    // Both waits are stopped, so that a late one can't raise its flag after the reset.
    StopRoutine(_betweenPrioritiesTimeDelay);
    StopRoutine(_internalPrioritiesTimeDelay);
    _lastGameProgress.reset();
    MoveActiveEventsToDormant(_queuedEventOrganizers);
    MoveActiveEventsToDormant(_runningEventOrganizers);
    _currentEventUpdateState = Stage::PostUpdateRunningEvents;
}

// On arrival nobody waits long for an event whose rewards the player takes when he likes; it has its turn again later.
bool EventManager::PassOver(const BaseEventOrganizer& organizer)
{
    if (!_usePriorityDelays || organizer.BaseEventInstance().AutomaticallyGiveRewards())
        return false;
    // One finished wait pays for one passing over: the flag is taken back as it is read, and the
    // next slow event needs a wait of its own.
    if (std::exchange(_canRunNextInternalPriority, false))
        return true;
    // Answering false keeps UpdateRunningEvents on the same event until the time is up.
    if (!_internalPrioritiesTimeDelay.IsRunning())
        _internalPrioritiesTimeDelay = StartRoutine(WaitInsidePriority());
    return false;
}

// No index means a fresh start at 0. With three priority values the passes take 0, 1 and 2; the
// next finds 3 past the end and resets, which leaves an empty list and a pass that does nothing,
// and the one after begins at 0 again.
void EventManager::UpdateCurrentPriority()
{
    if (_currentPriorityIndex && !_advancePriority)
        return;
    const std::size_t next = _currentPriorityIndex ? *_currentPriorityIndex + 1 : 0;
    if (next >= _eventPriorityValues.size())
        return ResetPriorityParameters();
    _currentPriorityIndex = next;
    _currentPriorityEventOrganizers.clear();
    // The organizers are copied out, so that a change to the running list can't shift what
    // _currentUpdateIndex points at.
    std::ranges::copy_if(_runningEventOrganizers, std::back_inserter(_currentPriorityEventOrganizers),
                         [priority = _eventPriorityValues[next]](const auto& organizer)
                         { return organizer->BaseEventData().PriorityOrder() == priority; });
    _advancePriority = false;
}

void EventManager::ResetPriorityParameters()
{
    _advancePriority = false;
    _currentPriorityIndex.reset();
    _currentPriorityEventOrganizers.clear();
    _canRunNextInternalPriority = false;
}

Routine EventManager::WaitBetweenPriorities()
{
    co_await Seconds{TIME_DELAY_BETWEEN_PRIORITIES};
    _canRunNextPriority = true;
}

Routine EventManager::WaitInsidePriority()
{
    co_await Seconds{TIME_DELAY_INTERNAL_PRIORITIES};
    _canRunNextInternalPriority = true;
}

void EventManager::MoveActiveEventsToDormant(EventOrganizers& organizers)
{
    // The predicate also changes the organizer, so that leaving the list and turning dormant
    // happen together.
    std::erase_if(organizers,
                  [](const auto& organizer)
                  {
                      const bool isDormant = organizer->BaseEventData().IsDormant();
                      if (isDormant)
                          organizer->SetFromActiveToDormant();
                      return isDormant;
                  });
}

void EventManager::PostUpdateRunningEvents()
{
    for (const auto& organizer : _runningEventOrganizers)
        if (organizer->CurrentState() == State::RunningPostUpdateTask)
            organizer->RunPostUpdateTask();
    _currentEventUpdateState =
        _completedEventOrganizers.empty() ? Stage::CheckPendingEvents : Stage::EndCompletedEvents;
}

void EventManager::EndCompletedEvents()
{
    // The completed list isn't emptied here, so this stage can come again in later rounds; the
    // state check passes over those that have left SetToComplete.
    for (const auto& organizer : _completedEventOrganizers)
        if (organizer->CurrentState() == State::SetToComplete)
        {
            std::erase(_runningEventOrganizers, organizer);
            organizer->CompleteEvent();
        }
    _currentEventUpdateState = Stage::CheckPendingEvents;
}

void EventManager::CheckPendingEvents()
{
    // The predicate files as it tests: true moves the organizer to the queue, false leaves it
    // pending for a later round.
    std::erase_if(_pendingEventOrganizers,
                  [this](const auto& organizer)
                  {
                      if (!organizer->CanQueueFromPending(_totalLevelsCompleted) || organizer->IsWaitingForOther())
                          return false;
                      organizer->QueuePendingEvent();
                      _queuedEventOrganizers.push_back(organizer);
                      return true;
                  });
    _currentEventUpdateState = Stage::CheckExpiredEvents;
}

// The time server may answer while the menu is shown, and put back a clock that was ahead. What seemed to run lies ahead
// then, and what seemed over goes on.
void EventManager::CheckTime()
{
    // The misplaced are gathered first and filed afterwards, so that FileAgain can't upset a list
    // that is being walked. Those with an open dialog or accepting rewards stay where they are
    // until a later round.
    EventOrganizers misplaced;
    const auto find = [&](const EventOrganizers& organizers, auto isMisplaced)
    {
        std::ranges::copy_if(organizers, std::back_inserter(misplaced),
                             [&](const auto& one) {
                                 return isMisplaced(*one) && !one->DialogIsOpen() &&
                                        one->CurrentState() != State::AcceptingRewards;
                             });
    };
    for (const EventOrganizers* begun : {&_runningEventOrganizers, &_queuedEventOrganizers, &_completedEventOrganizers})
        find(*begun, [](const BaseEventOrganizer& one) { return one.IsAheadOfTime(); });
    for (const EventOrganizers* over : {&_expiredEventOrganizers, &_inactiveEventOrganizers})
        find(*over, [](const BaseEventOrganizer& one) { return one.IsStarted() && one.IsRunning(); });
    for (const auto& organizer : misplaced)
    {
        organizer->CheckTime();
        organizer->ForceLockedEventToPending(_totalLevelsCompleted);
        FileAgain(*organizer);
        ShowIconOf(*organizer);
    }
}

void EventManager::CheckExpiredEvents()
{
    // The clock comes first, so that an event misplaced by the old time is filed again before
    // anything is expired.
    CheckTime();
    const auto expire = [this](EventOrganizers& organizers, auto isOver)
    {
        std::erase_if(organizers,
                      [&](const auto& organizer)
                      {
                          if (!isOver(*organizer))
                              return false;
                          organizer->ExpireEvent();
                          _expiredEventOrganizers.push_back(organizer);
                          return true;
                      });
    };
    const auto isNoLongerRunning = [](const BaseEventOrganizer& organizer)
    { return !organizer.IsRunning() && !organizer.DialogIsOpen(); };
    expire(_runningEventOrganizers, isNoLongerRunning);
    expire(_completedEventOrganizers, isNoLongerRunning);
    // Dormant events past their end are dropped without ExpireEvent. This must stand before the
    // next call, which would otherwise file them as expired.
    std::erase_if(_queuedEventOrganizers, [](const auto& organizer)
                  { return organizer->BaseEventData().IsDormant() && organizer->IsPastEndTime(); });
    expire(_queuedEventOrganizers,
           [](const BaseEventOrganizer& organizer) { return organizer.IsPastEndTime() && !organizer.DialogIsOpen(); });
    expire(_pendingEventOrganizers, [](const BaseEventOrganizer& organizer) { return organizer.IsPastEndTime(); });

    SortExpiredOrganizers();
    _currentUpdateIndex = 0;
    _currentEventUpdateState = _expiredEventOrganizers.empty() ? Stage::StartQueuedEvents : Stage::EndExpiredEvents;
}

// One that ends by itself has the frame to itself, and the others behind it wait until it has ended.
void EventManager::EndExpiredEvents()
{
    EventOrganizers ended;
    bool hasReachedEnd = true;
    // The loop walks a copy, and the ended are taken out afterwards. Given A, then B that ends by
    // itself, then C, a frame steps A and B and leaves C; the stage repeats until B is gone and C
    // has had its turn.
    for (const auto& organizer : EventOrganizers(_expiredEventOrganizers))
    {
        organizer->QueueRewardPopup();
        switch (organizer->CurrentState())
        {
        case State::ExpiringIcons: organizer->IconUpdateDone(); break;
        case State::PresentingRewards: organizer->UpdateRunningEvent(); break;
        case State::DoneUpdating:
        case State::SetToComplete:
            organizer->ExpireEvent();
            organizer->EndEvent();
            break;
        case State::Expired: organizer->UpdateExpiredEventIcons(); break;
        case State::WaitingToEnd: organizer->ForceEndEvent(); break;
        case State::Ended: ended.push_back(organizer); break;
        default: break;
        }
        if (organizer->FinishesEndingAutomatically())
        {
            hasReachedEnd = false;
            break;
        }
    }
    // The list of ended ones holds its own pointers, so an organizer can still give its data after
    // it has left the expired list.
    for (const auto& organizer : ended)
    {
        std::erase(_expiredEventOrganizers, organizer);
        RescheduleEvent(organizer->GetEventData());
    }
    if (hasReachedEnd || _expiredEventOrganizers.empty())
        _currentEventUpdateState = Stage::StartQueuedEvents;
}

void EventManager::StartQueuedEvents()
{
    PopupManager* popups = PopupManager::Instance;
    // While the time is unknown, queued events stay queued and the round goes on without them.
    if (IsTimeKnown() && !_queuedEventOrganizers.empty())
    {
        _currentUpdateIndex = 0;
        // Running events that still have something to show go first; the queue waits for a later
        // round.
        if (IsWorkLeft())
        {
            _currentEventUpdateState = Stage::UpdateRunningEvents;
            return;
        }
        // MoveToRunning erases from the queue during this loop, hence the copy.
        const EventOrganizers queued = _queuedEventOrganizers;
        for (auto organizer = queued.rbegin(); organizer != queued.rend(); ++organizer)
            StartQueuedEvent(*organizer);
        // With events still queued, the stage that StartQueuedEvent chose stands, or else this one
        // repeats. The menu input isn't given back yet.
        if (!_queuedEventOrganizers.empty() && popups && !popups->HasHitCutoffIndex())
        {
            popups->DoneAddingEventPopups();
            return;
        }
    }
    EnableMainMenuInput();
    SortOrganizers();
    _currentEventUpdateState = Stage::UpdateRunningEvents;
    if (popups)
        popups->DoneAddingEventPopups();
}

// An organizer with progress moves to the running ones at once. One that already runs waits until
// its dialog is closed and the menu is on its home page. One whose time isn't now asks for
// CheckExpiredEvents, and the rest are told to start.
void EventManager::StartQueuedEvent(const std::shared_ptr<BaseEventOrganizer>& organizer)
{
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    if (organizer->HasProgressToUpdate())
    {
        MoveToRunning(organizer);
        _currentEventUpdateState = Stage::UpdateRunningEvents;
    }
    else if (organizer->CurrentState() == State::Running)
    {
        if (!organizer->DialogIsOpen() && (!menu || menu->IsMainMenuOnHomePage()))
            MoveToRunning(organizer);
    }
    else if (!organizer->IsRunning())
        _currentEventUpdateState = Stage::CheckExpiredEvents;
    else
        organizer->StartQueuedEvent();
}

// The reference must not point into the queued list, because std::erase compares with it while it
// shifts the elements; StartQueuedEvents passes one from its own copy.
void EventManager::MoveToRunning(const std::shared_ptr<BaseEventOrganizer>& organizer)
{
    _runningEventOrganizers.push_back(organizer);
    if (!organizer->IsStarted()) // otherwise it was counted when it started
        CountRun(organizer->EventID());
    std::erase(_queuedEventOrganizers, organizer);
}
}
