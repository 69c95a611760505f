/*
 * Leads the timed events through a chain of stages and passes other requests on to the part that
 * handles them. Update runs the stage left by the frame before, and the state RunStage returns is
 * stored for the next frame. Most parts share _lists, which Initialize fills from the catalogue,
 * so Update does nothing until that has happened once. On a menu visit SetUpRunningEvents has to
 * come before RunEventUpdates, because it clears the request that RunEventUpdates leaves. Level
 * results go through _lastGame, purchases through _purchases.
 */
#include "EventManager.h"

#include "EventManagerTag.h"
#include "RemovedEvents.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/events/EventDates.h"
#include "game/events/icons/X2MultiplierTimer.h"
#include "game/match3/goals/Match3EventGoalTypes.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Common::EventManager)

namespace Common
{
namespace
{
// The value-initialized Enumeration serves only to choose the right EnumNamesOf; the names come
// out in the order of that table.
template <class Enumeration>
std::vector<std::string> GetNames()
{
    std::vector<std::string> names;
    for (const EnumName& entry : EnumNamesOf(Enumeration{}))
        names.emplace_back(entry.Name);
    return names;
}
}

void EventManager::OnCreated()
{
    // A component that does not become the instance stops here and loads no progress.
    if (!BecomeInstance(Instance, *this))
        return;
    Log::Info("{} Current device time UTC: {}", EventManagerTag, EventDates::ToStored(Clock::GetUtcNow()));
    LoadProgress();
}

void EventManager::OnStarted()
{
    // Without a handler or its service there is no subscription, and it is not tried again from
    // here.
    if (CloudServiceHandler::Instance && CloudServiceHandler::Instance->CloudIOService)
        CloudServiceHandler::Instance->CloudIOService->SubscribeToIO(this);
}

// Destroying a component that is not the instance must leave Instance alone, or callers would lose
// the one in use.
void EventManager::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
}

// Loading

void EventManager::LoadProgress()
{
    _eventRunCount.LoadSaveData();
    _purchases.Load();
}

void EventManager::OnPlayerChanged()
{
    _lastGame.ForgetShown();
    LoadProgress();
}

void EventManager::Initialize(bool reinitialize)
{
    if (_initialized && !reinitialize)
        return;
    // The exchange leaves _localEventFiles empty, so the files are handed over once; a later
    // reinitialize passes an empty list.
    _catalogue.Load(std::exchange(_localEventFiles, {}));
    const RemovedEvents removed;
    _catalogue.ApplyRemote(removed.GetRemembered());
    // Has to precede _lists.Load, which takes the level count.
    UpdateLevelsCompleted();
    EventDatas events = _catalogue.GetAll();
    // _initialized is still false on the first run only, so former events are put back then and
    // not on a reinitialize, which sets the flag to false without calling PutBackWhereGiftsWait.
    _hasFormerEvents = !_initialized && removed.PutBackWhereGiftsWait(events, _catalogue);
    _lists.Load(_hasFormerEvents ? events : removed.AddTo(_catalogue), _totalLevelsCompleted);
    _purchases.TryAgain();
    // Set last, because the line that fills _hasFormerEvents still needs the old value.
    _initialized = true;
}

// Without a ProgressionHandler the count is 0, as for a player who has completed no level.
void EventManager::UpdateLevelsCompleted()
{
    _totalLevelsCompleted =
        ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLevelsCompleted("Match3") : 0;
}

void EventManager::Restart()
{
    // Stops the stages first, so that none goes on with the old player's events.
    PauseEventUpdates(true);
    _turns.StartOver();
    _records.CancelDeletion();
    _lastGame.Delete();
    EventRunCountSaveData::DeleteData();
    Preferences::Delete(StatDescriptions::X2_MULTIPLIER_END_TIME);
    _lists.DeleteAll();
    // Comes after the deletions above, or the old run counts would be read back into memory.
    LoadProgress();
    Initialize(true);
}

// The menu

void EventManager::SetUpRunningEvents()
{
    if (_initialized)
    {
        UpdateLevelsCompleted();
        // Former events last for one visit: if the first Initialize put some back, the next visit
        // arrives with the flag true, reinitializes and thereby clears it. Otherwise the lists are
        // rebuilt only when local and remote data differ.
        Initialize(!LocalDataMatchesRemote() || _hasFormerEvents);
    }
    // Set even before initialization; the stage then waits until Update gets past its _initialized
    // check.
    _currentEventUpdateState = EventUpdateState::ActivateRunningEvents;
    _calledRunEventUpdates = false;
    _turns.BeginVisit();
}

// While activation is still due, or before initialization, this only leaves a request in
// _calledRunEventUpdates. ActivateRunningEvents picks it up when it is done, so the menu may call
// this straight after SetUpRunningEvents without skipping activation.
void EventManager::RunEventUpdates()
{
    _calledRunEventUpdates = true;
    if (_initialized && _currentEventUpdateState != EventUpdateState::ActivateRunningEvents)
        _currentEventUpdateState = EventUpdateState::UpdateRunningEvents;
}

// The request in _calledRunEventUpdates survives a pause; ActivateRunningEvents relies on that.
void EventManager::PauseEventUpdates(bool onMainMenu)
{
    _currentEventUpdateState = EventUpdateState::None;
    Log::Info("{} {} MainMenuScene", EventManagerTag, onMainMenu ? "Entering" : "Leaving");
}

// Only where they can: their dialogs wait for the home page, and for the end of a lesson.
bool EventManager::HasGiftsToShow() const
{
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    return menu && menu->IsMainMenuOnHomePage() &&
           !(TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning) && _turns.HasGiftsToShow();
}

bool EventManager::IsUpdatingRunningEvents() const
{
    return _currentEventUpdateState == EventUpdateState::UpdateRunningEvents ||
           _currentEventUpdateState == EventUpdateState::PostUpdateRunningEvents;
}

void EventManager::Update()
{
    if (!_initialized)
        return;
    _records.TakeAnswer();
    // With the state at None no stage runs and nothing is deleted, but answers are still taken and
    // purchases still handed over.
    if (_currentEventUpdateState != EventUpdateState::None)
    {
        _currentEventUpdateState = RunStage();
        _records.DeleteNext();
    }
    _purchases.HandOverNext();
}

// Stages that return a state name their successor. ActivateRunningEvents instead changes the
// member itself, so the member is read after the switch; a value kept from before the call would
// undo that change when Update stores it.
EventUpdateState EventManager::RunStage()
{
    switch (_currentEventUpdateState)
    {
    case EventUpdateState::None: break;
    case EventUpdateState::ActivateRunningEvents: ActivateRunningEvents(); break;
    case EventUpdateState::UpdateRunningEvents: return _turns.UpdateRunningEvents();
    case EventUpdateState::PostUpdateRunningEvents: _lastGame.ForgetShown(); return _turns.PostUpdateRunningEvents();
    case EventUpdateState::EndCompletedEvents: return _calendar.EndCompletedEvents();
    case EventUpdateState::CheckPendingEvents: return _calendar.CheckPendingEvents(_totalLevelsCompleted);
    case EventUpdateState::CheckExpiredEvents: return _calendar.CheckExpiredEvents(_totalLevelsCompleted);
    case EventUpdateState::EndExpiredEvents: return _calendar.EndExpiredEvents(_totalLevelsCompleted);
    case EventUpdateState::StartQueuedEvents: return _starts.StartQueuedEvents();
    }
    return _currentEventUpdateState;
}

void EventManager::ActivateRunningEvents()
{
    _lastGame.ActivateEvents(_lists);
    if (X2MultiplierTimer::Instance)
        X2MultiplierTimer::Instance->StartTimer();
    // The pause must come first, since RunEventUpdates does not move on while the state is
    // ActivateRunningEvents. With a request waiting, the state goes from ActivateRunningEvents to
    // None to UpdateRunningEvents within this call; without one it stays None.
    PauseEventUpdates(true);
    if (_calledRunEventUpdates)
        RunEventUpdates();
    ProgressionHandler::SavePlayerToCloud();
}

// Levels and purchases

void EventManager::PrepareForInGameEvents()
{
    _lastGame.Prepare();
    // Kept for the whole level, so that IsGoalTypeInRunningCollectionEvent needs no new search for
    // the mode.
    _isCurrentGameModeInRunningCollectionEvents = CheckGameModeHasRunningCollectionEvents();
}

void EventManager::SaveLastLevelEventProgress(const std::string& levelDifficulty)
{
    // Either the win streak or an X2 time that has not run out doubles the result; both together
    // still give a single flag. Without a ProgressionHandler only the win streak counts.
    const bool isDouble = WinStreakMultiplierActive ||
                          (ProgressionHandler::Exists() && !ProgressionHandler::Instance()->HasInfiniteTimeExpired(
                                                               StatDescriptions::X2_MULTIPLIER_END_TIME));
    _lastGame.Save(_running.GetCollectedGoals(), levelDifficulty, isDouble);
}

// Overwrites the saved result with an empty one instead of deleting it.
void EventManager::ForgetLastLevelEventProgress()
{
    _lastGame.Save({}, "", false);
}

void EventManager::SaveIAPResults(const std::string& iapID, bool success, const std::string& productID,
                                  const std::vector<EventRewardParameter>& goods)
{
    _purchases.Add({iapID, success, productID, goods});
}

// Replaces all counts at once, without merging, and stores them so that the next LoadProgress
// finds the same.
void EventManager::SetRuns(const EventRunCountSaveData& runs)
{
    _eventRunCount = runs;
    _eventRunCount.Store();
}

// Questions

BaseEventOrganizer* EventManager::GetEventOrganizerFromAll(const std::string& eventID) const
{
    return _lists.FindInAll(eventID).get();
}

BaseEventOrganizer* EventManager::GetEventOrganizerByIapID(const std::string& iapID) const
{
    return _lists.FindByIapID(iapID).get();
}

std::vector<SeasonPassEventOrganizer*> EventManager::GetSeasonPassOrganizers(bool checkExpired, bool checkQueued) const
{
    return _running.GetSeasonPasses(checkExpired, checkQueued);
}

bool EventManager::CanSeasonPassVIPBeUnlocked(const std::string& eventID, const std::string& productID) const
{
    return _running.CanBuySeasonPass(eventID, productID);
}

std::vector<CollectionEventOrganizer*>
EventManager::GetRunningCollectionEventOrganizers(const std::vector<std::string>& specificGameModeGoals) const
{
    return _running.GetCollections(specificGameModeGoals);
}

std::vector<EventGoalSubTypePair>
EventManager::GetRunningCollectionEventGoalTypes(const std::vector<std::string>& specificGameModeGoals) const
{
    return _running.GetCollectedGoals(specificGameModeGoals);
}

Asset<Picture> EventManager::GetInGameCollectionEventGoalIcon(bool requireSprite) const
{
    return _running.GetGoalIcon(GoalIconDictionary(), requireSprite);
}

bool EventManager::CheckGameModeHasRunningCollectionEvents() const
{
    // Without a ProgressionHandler the question is put with an empty mode name.
    return _running.CountsIn(ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLastGameMode() : "");
}

// The flag is the one taken by PrepareForInGameEvents; until that has run the answer is false.
bool EventManager::IsGoalTypeInRunningCollectionEvent(const std::string& goalType) const
{
    return _isCurrentGameModeInRunningCollectionEvents && _running.Collects(goalType);
}

std::vector<CollectionEventOrganizer*>
EventManager::GetRunningChasePrizeEventOrganizers(bool unobtainedPrizesOnly) const
{
    return _running.GetWithChasePrize(unobtainedPrizesOnly);
}

std::vector<EventRewardParameter> EventManager::GetRunningChaseEventPrizes(bool unobtainedOnly) const
{
    return _running.GetChasePrizes(unobtainedOnly);
}

// Match3 and BlockBlast share one set of goals; a mode without a case gives an empty list.
std::vector<std::string> EventManager::GetGameModeEventGoals(EventGameModeTypes gameMode)
{
    switch (gameMode)
    {
    case EventGameModeTypes::Meta: return GetNames<DefaultEventGoalTypes>();
    case EventGameModeTypes::Match3:
    case EventGameModeTypes::BlockBlast: return GetNames<Match3::Match3EventGoalTypes>();
    default: return {};
    }
}

// An unknown name is logged and then treated as Meta, so the caller gets the default goals and not
// an empty list.
std::vector<std::string> EventManager::GetGameModeEventGoals(const std::string& gameMode)
{
    const auto mode = ValueOf<EventGameModeTypes>(gameMode);
    if (!mode)
        Log::Error("{} Attempted to parse the game mode {}, but it does not exist in EventgameModeTypes!",
                   EventManagerTag, gameMode);
    return GetGameModeEventGoals(mode.value_or(EventGameModeTypes::Meta));
}

// The server

std::vector<StorageObjectInfo> EventManager::GetStorageObjectInfos(bool includeData, bool) const
{
    return _records.GetInfos(includeData);
}

// The level count goes along from the last UpdateLevelsCompleted; it is not refreshed here.
void EventManager::UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool)
{
    _records.Replace(dataKey, jsonData, _totalLevelsCompleted);
}

bool EventManager::CompareData(const std::string& key, const std::string& data1, const std::string& data2) const
{
    return _records.AreSame(key, data1, data2);
}

Legible EventManager::GetLegible(const std::string& key, const std::string& data) const
{
    return _records.GetLegible(key, data);
}
}
