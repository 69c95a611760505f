/*
 * Turns event data into live organizers and files them in lists by their state. Initialize reads
 * the event files, lets the remote configuration change or add to them, makes or reloads
 * organizers from the result and sorts the lists. Update then runs the stages and the server
 * deletions, but only while _shouldRunUpdate is set; purchases are handled on each frame.
 * CreateNew has to come before Initialize, and Restart repeats the pair once it has wiped the
 * player's progress.
 */
#include "EventManager.h"

#include "CustomRewardsHandler.h"
#include "EventDates.h"
#include "EventDialogFactory.h"
#include "EventGoalIconDictionaryScriptableObject.h"
#include "EventIconDictionaryScriptableObject.h"
#include "EventKinds.h"
#include "RemoteEventRemoteConfig.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/popups/PopupDialogDictionaryScriptableObject.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventManager)

namespace Common
{
namespace
{
struct RemoteEventHeader
{
    std::string _eventID;
    std::string _eventDataType;
    FIELDS(_eventID, _eventDataType)
};

auto FindEvent(EventDatas& events, const std::string& eventID)
{
    return std::ranges::find(events, eventID, [](const EventData& data) { return data->EventID(); });
}
}

void EventManager::OnCreated()
{
    // A second manager destroys its own object and leaves before it touches Instance, so the first
    // one stays in charge with its lists intact.
    if (Instance)
    {
        GetObject().Destroy();
        return;
    }
    Log::Info("{} Current device time UTC: {}", TAG, EventDates::ToStored(Clock::GetUtcNow()));
    Instance = this;
    GetObject().MakePersistent();
    CreateNew();
}

void EventManager::OnStarted()
{
    if (CloudServiceHandler::Instance && CloudServiceHandler::Instance->CloudIOService)
        CloudServiceHandler::Instance->CloudIOService->SubscribeToIO(this);
}

void EventManager::OnDestroyed()
{
    // The check matters for a second manager: its destruction must not clear the pointer to the
    // first.
    if (Instance == this)
        Instance = nullptr;
}

void EventManager::Update()
{
    if (_shouldRunUpdate)
    {
        RunStage();
        DeleteNextEvent();
    }
    ProcessIAPPayouts();
}

// Drops the organizers and the priorities, but keeps the loaded event data and _lastConfigHash, so
// Initialize can build everything again without reading the files. The fresh _cancellation
// replaces one that Restart has canceled.
void EventManager::CreateNew()
{
    _initialized = false;
    _cancellation = {};
    for (EventOrganizers* list : AllLists())
        list->clear();
    _currentPriorityEventOrganizers.clear();
    _eventPriorityValues.clear();
    _eventRunCount.LoadSaveData();
    LoadEventIAPSaveData();
}

// Loading

bool EventManager::LocalDataMatchesRemote() const
{
    return _lastConfigHash == RemoteConfig::GetAssignmentHash();
}

void EventManager::Initialize(bool reinitialize)
{
    if (_initialized && !reinitialize)
        return;
    // std::exchange empties the file list, so the files are read on the first pass only; later
    // ones work from _localEvents, less the events that have moved to _overriddenEvents. A file
    // that gives no data is skipped.
    for (const std::string& file : std::exchange(_localEventFiles, {}))
        if (EventData data = EventKinds::Load(file))
            _localEvents.push_back(std::move(data));
    // The overrides come first because they move data between the lists loaded below, and the
    // level count must be known before LoadEvent hands it to ForceLockedEventToPending.
    ApplyRemoteEventOverrides();
    UpdateLevelsCompleted();
    Load(_remoteEvents);
    Load(_overriddenEvents);
    Load(_localEvents);
    SortOrganizers();
    FinishLoad();
    _initialized = true;
}

void EventManager::ApplyRemoteEventOverrides()
{
    const RemoteEventRemoteConfig* remote = RemoteEventRemoteConfig::Instance;
    if (!remote)
    {
        Log::Error("{} Remote Event Remote Config instance is null!\nDoes it exist in ProgramStartup?", TAG);
        return;
    }
    if (LocalDataMatchesRemote())
        return;
    // Stored before the configurations are applied, so one that is left out is not tried again
    // until the hash changes. When the remote instance is null the hash stays as it was, and the
    // next Initialize that gets this far tries again.
    _lastConfigHash = RemoteConfig::GetAssignmentHash();
    for (const RemoteEventRemoteConfig::Config& config : remote->EventConfigs())
        ApplyRemoteEvent(config.Key, config.Json);
}

// Changes an event of the game, or brings a new one. What can't be used is left out, and the event stays as it was.
void EventManager::ApplyRemoteEvent(const std::string& key, const std::string& json)
{
    RemoteEventHeader header;
    std::string fault = "it is no JSON";
    const auto change = [&](const EventData& data) { return EventKinds::Change(*data, json, fault); };
    if (!Json::Read(json, header))
    {
        Log::Error("{} The remote event {} is left out: {}", TAG, key, fault);
        return;
    }
    EventData changed;
    // Overridden events are searched first, so a second change builds on the first. A local event
    // leaves _localEvents with its first change; otherwise Initialize would load the same id from
    // both lists.
    if (const auto known = FindEvent(_overriddenEvents, header._eventID); known != _overriddenEvents.end())
    {
        if ((changed = change(*known)))
            *known = changed;
    }
    else if (const auto local = FindEvent(_localEvents, header._eventID); local != _localEvents.end())
    {
        if ((changed = change(*local)))
        {
            _overriddenEvents.push_back(changed);
            _localEvents.erase(local);
        }
    }
    else
    {
        // An id in neither list is built from scratch each time, even if an earlier configuration
        // brought it, so values of that earlier one do not carry over.
        const EventData made = EventKinds::MakeData(header._eventDataType, header._eventID, true);
        if (!made)
        {
            if (!header._eventID.empty() || !header._eventDataType.empty())
                Log::Error("{} The event {} has an invalid data type: {}", TAG, header._eventID, header._eventDataType);
            return;
        }
        changed = change(made);
        if (changed && !changed->RemoteConfigIsValid(EventIconDictionary(), EventDialogDictionary()))
        {
            Log::Warning("{} The remote event {} is left out: its icon {} or a dialog of it is unknown", TAG, key,
                         changed->EventIconKey());
            return;
        }
        if (changed)
        {
            const auto earlier = FindEvent(_remoteEvents, header._eventID);
            if (earlier == _remoteEvents.end())
                _remoteEvents.push_back(changed);
            else
                *earlier = changed;
            RemoteEventRemoteConfig::SendAnalytic(changed->ABTestInfo());
        }
    }
    if (!changed)
        Log::Error("{} The remote event {} is left out: {}", TAG, key, fault);
}

void EventManager::Load(const EventDatas& eventsToLoad)
{
    for (const EventData& data : eventsToLoad)
    {
        // Each priority is kept once: events with 3, 1 and 3 leave 3 and 1 here, which FinishLoad
        // sorts to 1 and 3. The value is noted even when the event then fails to load.
        if (std::ranges::find(_eventPriorityValues, data->PriorityOrder()) == _eventPriorityValues.end())
            _eventPriorityValues.push_back(data->PriorityOrder());
        // Caught for each event, so one that throws does not keep the rest from loading.
        try
        {
            LoadEvent(data);
        }
        catch (const std::exception& error)
        {
            Log::Error("{} The event {} can't be loaded: {}", TAG, data->EventID(), error.what());
        }
    }
}

void EventManager::LoadEvent(const EventData& data)
{
    if (BaseEventOrganizer* known = GetEventOrganizerFromAll(data->EventID()))
    {
        // The organizer object itself stays, so pointers to it remain good; it moves to another
        // list only when its state has changed.
        const BaseEventOrganizer::EventState before = known->CurrentState();
        known->ReloadOrganizer(data);
        known->ForceLockedEventToPending(_totalLevelsCompleted);
        if (known->CurrentState() != before)
            FileAgain(*known);
        return;
    }
    // One that starts no more is only wound up.
    if (data->IsDormant() && !data->HasStoredProgress())
        return;
    std::erase_if(_inactiveEventOrganizers, [&](const auto& one) { return one->EventID() == data->EventID(); });
    const std::shared_ptr<BaseEventOrganizer> organizer = EventKinds::MakeOrganizer(*data);
    organizer->CreateOrganizer(data);
    organizer->ForceLockedEventToPending(_totalLevelsCompleted);
    AddOrganizerToCollection(organizer);
}

void EventManager::FinishLoad()
{
    std::ranges::sort(_eventPriorityValues);
    // Purchase results that were passed over earlier get another try, since this load may have
    // brought an event that takes them.
    _unclaimedIAPResults = 0;
    Log::Info("{} Running: {}", TAG, _runningEventOrganizers.size());
    Log::Info("{} Completed: {}", TAG, _completedEventOrganizers.size());
    Log::Info("{} Expired: {}", TAG, _expiredEventOrganizers.size());
    Log::Info("{} Queued: {}", TAG, _queuedEventOrganizers.size());
    Log::Info("{} Pending: {}", TAG, _pendingEventOrganizers.size());
}

void EventManager::UpdateLevelsCompleted()
{
    _totalLevelsCompleted =
        ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLevelsCompleted("Match3") : 0;
}

// The next run of an event that has ended.
void EventManager::RescheduleEvent(const EventData& data)
{
    if (data->IsDormant())
        return;
    _unclaimedIAPResults = 0; // it may take what the last run could not
    const std::shared_ptr<BaseEventOrganizer> organizer = EventKinds::MakeOrganizer(*data);
    organizer->CreateOrganizer(data);
    organizer->ForceLockedEventToPending(_totalLevelsCompleted);
    // GetListFor would file a queued organizer under pending, so it is put into the queue
    // directly.
    if (organizer->CurrentState() == BaseEventOrganizer::EventState::Queued)
        _queuedEventOrganizers.push_back(organizer);
    else
        AddOrganizerToCollection(organizer);
    ShowIconOf(*organizer);
}

// One that goes on without a start.
void EventManager::ShowIconOf(BaseEventOrganizer& organizer)
{
    if (organizer.CurrentState() != BaseEventOrganizer::EventState::Running)
        return;
    organizer.PopulateEvent();
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->OrderIcons();
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState(); // its pass may bring more of them
}

void EventManager::Restart()
{
    PauseEventUpdates(true);
    _currentUpdateIndex = 0;
    // A deletion that waits for the server holds a copy of this cancellation and returns without
    // resetting _isDeleting, which is why Restart resets it. Cancel must come before CreateNew,
    // which replaces the object.
    _cancellation.Cancel();
    _deletionIndex = 0;
    _isDeleting = false;
    ResetPriorityParameters();
    _lastGameProgress.reset();
    Preferences::Delete(LAST_GAME_EVENT_PROGRESS);
    EventRunCountSaveData::DeleteData();
    Preferences::Delete(StatDescriptions::X2_MULTIPLIER_END_TIME);
    // The organizers clean up while the lists still hold them, because CreateNew clears the lists.
    // It also reads the run counts anew, so their stored data has to be deleted before that.
    for (EventOrganizers* list : AllLists())
        for (const auto& organizer : *list)
            organizer->CleanEvent();
    CreateNew();
    Initialize(true);
}

// Lists

std::array<EventOrganizers*, 7> EventManager::AllLists()
{
    // A new list has to be added here and the array size raised, or CreateNew, Restart, Hold and
    // FileAgain will pass it over. GetStorageObjectInfos spells out the same seven lists for
    // itself.
    return {&_queuedEventOrganizers,    &_runningEventOrganizers,  &_expiredEventOrganizers, &_pendingEventOrganizers,
            &_completedEventOrganizers, &_inactiveEventOrganizers, &_deletingEventOrganizers};
}

EventOrganizers* EventManager::GetListFor(const BaseEventOrganizer& organizer)
{
    using State = BaseEventOrganizer::EventState;
    switch (organizer.CurrentState())
    {
    case State::Pending:
    case State::Queued: return &_pendingEventOrganizers;
    case State::Running: return &_runningEventOrganizers;
    case State::Expired: return &_expiredEventOrganizers;
    case State::Completed: return &_completedEventOrganizers;
    case State::Inactive: return &_inactiveEventOrganizers;
    case State::Dormant: return &_deletingEventOrganizers;
    default: return nullptr;
    }
}

void EventManager::AddOrganizerToCollection(const std::shared_ptr<BaseEventOrganizer>& organizer)
{
    if (EventOrganizers* list = GetListFor(*organizer))
        list->push_back(organizer);
}

void EventManager::FileAgain(BaseEventOrganizer& organizer)
{
    // This shared pointer keeps the organizer alive while it is erased from the lists. The
    // organizer must be in one of them, since the pointer is dereferenced afterwards, and must
    // already have its new state. It lands at the end of its list, out of order until the next
    // sort.
    const std::shared_ptr<BaseEventOrganizer> held = Hold(organizer);
    for (EventOrganizers* list : AllLists())
        std::erase(*list, held);
    std::erase(_currentPriorityEventOrganizers, held);
    AddOrganizerToCollection(held);
}

std::shared_ptr<BaseEventOrganizer> EventManager::Hold(BaseEventOrganizer& organizer)
{
    for (const EventOrganizers* list : AllLists())
        for (const auto& held : *list)
            if (held.get() == &organizer)
                return held;
    return nullptr;
}

void EventManager::SortOrganizers()
{
    SortExpiredOrganizers();
    std::ranges::stable_sort(_runningEventOrganizers, {}, [](const auto& one) { return one->EndTime(); });
    std::ranges::stable_sort(_queuedEventOrganizers, {}, [](const auto& one) { return one->EndTime(); });
    std::ranges::stable_sort(_pendingEventOrganizers, {}, [](const auto& one) { return one->StartTime(); });
}

void EventManager::SortExpiredOrganizers()
{
    // The greatest pair comes first: (true, true), (true, false), (false, true), (false, false).
    // Those that finish by themselves therefore lead, whatever CanReschedule says, and ties keep
    // their order.
    std::ranges::stable_sort(_expiredEventOrganizers, std::greater{},
                             [](const auto& one)
                             { return std::pair(one->FinishesEndingAutomatically(), one->CanReschedule()); });
}
}
