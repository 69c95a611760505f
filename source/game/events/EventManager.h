#pragma once

#include "CustomRewardsHandler.h"
#include "EventGoalIconDictionaryScriptableObject.h"
#include "EventGoals.h"
#include "EventIconDictionaryScriptableObject.h"
#include "EventLastGameProgressData.h"
#include "EventNames.h"
#include "EventRewardParameter.h"
#include "EventRunCountSaveData.h"

#include "engine/core/DateTime.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/backend/ICloudIOService.h"
#include "game/common/ui/popups/PopupDialogDictionaryScriptableObject.h"

#include <array>
#include <memory>

namespace Common
{
class BaseEventDataScriptableObject;
class BaseEventOrganizer;
class CollectionEventOrganizer;
class SeasonPassEventOrganizer;

using EventData = std::shared_ptr<const BaseEventDataScriptableObject>;
using EventDatas = std::vector<EventData>;
using EventOrganizers = std::vector<std::shared_ptr<BaseEventOrganizer>>;

// All timed events. It loads them, keeps each in a list by its state, and leads them on while the main menu is shown: one
// stage a frame. Callers go on when there is no instance.
class EventManager : public Component, public ICloudIOServiceSubscriber
{
public:
    static inline Ref<EventManager> Instance;
    static inline const std::string SUBSCRIBER_KEY = "EVENTS";
    static inline const std::string EVENTS_COLLECTION_NAME = "events";
    static inline const std::string LEADERBOARD_MODE_DATA_PREFIX = "LeaderboardMode";
    static inline const std::string LAST_GAME_EVENT_PROGRESS = "LAST_GAME_EVENT_PROGRESS";

    enum class EventUpdateState
    {
        None,
        ActivateRunningEvents,
        UpdateRunningEvents,
        PostUpdateRunningEvents,
        EndCompletedEvents,
        CheckPendingEvents,
        CheckExpiredEvents,
        EndExpiredEvents,
        StartQueuedEvents
    };

    bool WinStreakMultiplierActive = false;

    const EventIconDictionaryScriptableObject* EventIconDictionary() const;
    const PopupDialogDictionaryScriptableObject* EventDialogDictionary() const;
    const EventGoalIconDictionaryScriptableObject* GoalIconDictionary() const;
    virtual CustomRewardsHandler* GetCustomRewardsHandler() const;
    static CustomRewardsHandler* GetCustomRewards() { return Instance ? Instance->GetCustomRewardsHandler() : nullptr; }

    // Loading.
    virtual bool IsInitialized() const { return _initialized; }
    bool LocalDataMatchesRemote() const;
    void Initialize(bool reinitialize);
    virtual void Restart(); // for another player: all progress is forgotten

    // The main menu asks for these on each visit.
    virtual void SetUpRunningEvents();
    virtual void RunEventUpdates();
    virtual void PauseEventUpdates(bool onMainMenu);
    void NotifyIconsMoved(bool onscreen) { _areIconsOnscreen = onscreen; }
    void PauseUpdateRunningEvents(bool paused) { _pauseUpdateRunningEvents = paused; }
    bool IsUpdatingRunningEvents() const;
    // Someone left the menu's input off for the events, which give it back when they are done.
    void TakeMenuInput() { _ownsMenuInput = true; }

    // Levels.
    virtual void PrepareForInGameEvents();                                       // one is about to begin
    virtual void SaveLastLevelEventProgress(const std::string& levelDifficulty); // it was won
    // Of the last level, for icons that show it; none once all have.
    const EventLastGameProgressData* LastGameProgressDataInstance() const
    {
        return _lastGameProgress ? &*_lastGameProgress : nullptr;
    }
    int GetRunCount(const std::string& eventID) const { return _eventRunCount.GetRunCount(eventID); }
    void CountRun(const std::string& eventID) { _eventRunCount.AddRun(eventID); }

    // What became of a purchase that belongs to an event.
    void LoadEventIAPSaveData();
    virtual void SaveIAPResults(const std::string& iapID, bool success, const std::string& productID);

    // Questions. An organizer that is gone from here ends; keep a Ref.
    const EventOrganizers& RunningEventOrganizers() const { return _runningEventOrganizers; }
    const EventOrganizers& PendingEventOrganizers() const { return _pendingEventOrganizers; }
    BaseEventOrganizer* GetEventOrganizer(const std::string& eventID) const; // queued, running or expired
    BaseEventOrganizer* GetEventOrganizerFromAll(const std::string& eventID) const;
    BaseEventOrganizer* GetEventOrganizerByDataKey(const std::string& dataKey) const; // of any of its records
    BaseEventOrganizer* GetEventOrganizerByIapID(const std::string& iapID) const;
    template <class T>
    std::vector<T*> GetRunning() const // those of one kind
    {
        std::vector<T*> found;
        for (const auto& organizer : _runningEventOrganizers)
            if (T* const typed = dynamic_cast<T*>(organizer.get()))
                found.push_back(typed);
        return found;
    }
    virtual int GetExtraMaxLives() const; // from season passes
    // Those that run, then ended ones and those that are about to start.
    std::vector<SeasonPassEventOrganizer*> GetSeasonPassOrganizers(bool checkExpired, bool checkQueued) const;
    bool CanSeasonPassVIPBeUnlocked(const std::string& eventID, const std::string& productID) const; // by buying it
    // An empty list of goals lets all through.
    std::vector<CollectionEventOrganizer*>
    GetRunningCollectionEventOrganizers(const std::vector<std::string>& specificGameModeGoals = {}) const;
    std::vector<EventGoalSubTypePair>
    GetRunningCollectionEventGoalTypes(const std::vector<std::string>& specificGameModeGoals = {}) const;
    // Of the first event that collects something in levels; none when there is no such event.
    virtual Asset<Picture> GetInGameCollectionEventGoalIcon(bool requireSprite) const;
    bool CheckGameModeHasRunningCollectionEvents() const;
    virtual bool IsGoalTypeInRunningCollectionEvent(const std::string& goalType) const; // in the level being played
    static std::vector<std::string> GetGameModeEventGoals(EventGameModeTypes gameMode);
    static std::vector<std::string> GetGameModeEventGoals(const std::string& gameMode);
    std::vector<CollectionEventOrganizer*> GetRunningChasePrizeEventOrganizers(bool unobtainedPrizesOnly) const;
    std::vector<EventRewardParameter> GetRunningChaseEventPrizes(bool unobtainedOnly) const;
    virtual std::optional<DateTime> GetFirstRunningEventEnd() const;
    // When the first waiting event starts whose id holds this text, in capitals or not.
    virtual std::optional<DateTime> GetPendingEventStart(const std::string& partOfId) const;
    void Debug_PrintAllOrganizers() const;

    // The player's events on the server.
    std::string GetSubscriberKey() const override { return SUBSCRIBER_KEY; }
    std::string GetVersionKey(const std::string& baseKey) const override { return baseKey + "_VERSION"; }
    std::vector<StorageObjectInfo> GetStorageObjectInfos(bool includeData, bool checkDiff) const override;
    void UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool isReload) override;
    bool CompareData(const std::string& key, const std::string& data1, const std::string& data2) const override;

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;
    void OnDestroyed() override;

private:
    static constexpr std::string_view TAG = "<color=cyan>[EventManager]</color>"; // before its lines in the log

    static constexpr float TIME_DELAY_BETWEEN_PRIORITIES = 0.25f;
    static constexpr float TIME_DELAY_INTERNAL_PRIORITIES = 0.2f;

    std::vector<EventFileName> _localEventFiles;
    Asset<EventIconDictionaryScriptableObject> _eventIconDictionary;
    Asset<PopupDialogDictionaryScriptableObject> _eventDialogDictionary;
    Asset<EventGoalIconDictionaryScriptableObject> _goalIconDictionary;
    Ref<CustomRewardsHandler> _customRewardsHandler;

    // Assets: those of the game, those of them that the remote configuration has changed, and those it brought.
    EventDatas _localEvents;
    EventDatas _overriddenEvents;
    EventDatas _remoteEvents;
    std::vector<int> _eventPriorityValues; // ascending
    std::string _lastConfigHash;
    bool _initialized = false;
    int _totalLevelsCompleted = 0;

    EventOrganizers _runningEventOrganizers;
    EventOrganizers _completedEventOrganizers;
    EventOrganizers _expiredEventOrganizers;
    EventOrganizers _queuedEventOrganizers;
    EventOrganizers _pendingEventOrganizers;
    EventOrganizers _inactiveEventOrganizers;
    EventOrganizers _deletingEventOrganizers; // their progress leaves the server

    std::optional<EventLastGameProgressData> _lastGameProgress;
    EventRunCountSaveData _eventRunCount;
    EventIAPResultsSaveData _eventIAPSaveData;
    std::size_t _unclaimedIAPResults = 0; // the first ones, which no event can take now
    bool _isCurrentGameModeInRunningCollectionEvents = false;

    // The cycle.
    EventUpdateState _currentEventUpdateState = EventUpdateState::None;
    bool _shouldRunUpdate = false;
    bool _calledRunEventUpdates = false;
    bool _ownsMenuInput = false; // the menu waits for the events to give its input back
    std::size_t _currentUpdateIndex = 0;
    bool _areIconsOnscreen = true;
    bool _pauseUpdateRunningEvents = false;

    // Running events go on in groups of one priority. On arrival at the menu there are pauses between them.
    std::optional<std::size_t> _currentPriorityIndex; // of _eventPriorityValues
    bool _advancePriority = false;
    EventOrganizers _currentPriorityEventOrganizers;
    bool _usePriorityDelays = true;
    bool _canRunNextPriority = false;
    bool _canRunNextInternalPriority = false;
    RoutineHandle _betweenPrioritiesTimeDelay;
    RoutineHandle _internalPrioritiesTimeDelay;

    bool _isDeleting = false;
    std::size_t _deletionIndex = 0;
    double _nextDeletion = 0; // in real time
    Cancellation _cancellation;

    // Loading.
    void CreateNew();
    void ApplyRemoteEventOverrides();
    void ApplyRemoteEvent(const std::string& key, const std::string& json);
    void Load(const EventDatas& eventsToLoad);
    void LoadEvent(const EventData& data);
    void FinishLoad();
    void UpdateLevelsCompleted();
    void RescheduleEvent(const EventData& data);
    void ShowIconOf(BaseEventOrganizer& organizer);

    // Lists.
    std::array<EventOrganizers*, 7> AllLists();
    EventOrganizers* GetListFor(const BaseEventOrganizer& organizer);
    void AddOrganizerToCollection(const std::shared_ptr<BaseEventOrganizer>& organizer);
    void FileAgain(BaseEventOrganizer& organizer);
    std::shared_ptr<BaseEventOrganizer> Hold(BaseEventOrganizer& organizer);
    void SortOrganizers();
    void SortExpiredOrganizers();

    // Levels and purchases.
    std::optional<EventLastGameProgressData> GetLastLevelEventProgress() const;
    void FastForwardGameEventProgress(const EventOrganizers& organizers);
    void CheckForMetaEventUpdates(const EventOrganizers& organizers);
    void ProcessIAPPayouts();
    std::vector<EventRewardParameter> GetGoods(const std::string& iapID, const std::string& productID) const;
    void StoreIAPResults() const;

    // The cycle.
    void RunStage();
    void ActivateRunningEvents();
    void UpdateRunningEvents();
    void FinishUpdates();
    void PostUpdateRunningEvents();
    void EndCompletedEvents();
    void CheckPendingEvents();
    void CheckExpiredEvents();
    void CheckTime();
    void EndExpiredEvents();
    void StartQueuedEvents();
    void StartQueuedEvent(const std::shared_ptr<BaseEventOrganizer>& organizer);
    void MoveToRunning(const std::shared_ptr<BaseEventOrganizer>& organizer);
    bool IsWorkLeft() const;
    bool HasRewardsToPresent() const; // by itself, in a dialog
    bool PassOver(const BaseEventOrganizer& organizer);
    void UpdateCurrentPriority();
    void ResetPriorityParameters();
    Routine WaitBetweenPriorities();
    Routine WaitInsidePriority();
    void MoveActiveEventsToDormant(EventOrganizers& organizers);
    void DisableMainMenuInput();
    void EnableMainMenuInput();

    // The server.
    Task<> DeleteNextEvent();

    FIELDS(_localEventFiles, _eventIconDictionary, _eventDialogDictionary, _goalIconDictionary, _customRewardsHandler)
    WATCH(_initialized, _currentEventUpdateState, _totalLevelsCompleted, _ownsMenuInput)
};
NAMES(EventManager::EventUpdateState, None, ActivateRunningEvents, UpdateRunningEvents, PostUpdateRunningEvents,
      EndCompletedEvents, CheckPendingEvents, CheckExpiredEvents, EndExpiredEvents, StartQueuedEvents)
}
