#pragma once

#include "EventCalendar.h"
#include "EventCatalogue.h"
#include "EventLastGame.h"
#include "EventLists.h"
#include "EventPurchases.h"
#include "EventRecords.h"
#include "EventRunCountSaveData.h"
#include "EventStarts.h"
#include "EventTurns.h"
#include "EventUpdateState.h"
#include "RunningEvents.h"

#include "engine/world/Component.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/common/ui/pages/ClaimsMenu.h"
#include "game/menu/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"
#include "game/events/rewards/CustomRewardsHandler.h"

namespace Common
{
// All timed events, as the rest of the game knows them. It leads them on while the main menu is shown, one stage a frame;
// the work is done by its parts, a subject each. Callers go on when there is no instance.
class EventManager : public Component, public ICloudIOServiceSubscriber, public ClaimsMenu, public KnowsPlayer
{
public:
    static inline Ref<EventManager> Instance;
    static inline const std::string SUBSCRIBER_KEY = "EVENTS";
    static inline const std::string EVENTS_COLLECTION_NAME = "events";
    static inline const std::string LEADERBOARD_MODE_DATA_PREFIX = "LeaderboardMode";
    static inline const std::string LAST_GAME_EVENT_PROGRESS = "LAST_GAME_EVENT_PROGRESS";

    bool WinStreakMultiplierActive = false;

    const EventIconDictionaryScriptableObject* EventIconDictionary() const { return _eventIconDictionary.Get(); }
    const PopupDialogDictionaryScriptableObject* EventDialogDictionary() const { return _eventDialogDictionary.Get(); }
    const EventGoalIconDictionaryScriptableObject* GoalIconDictionary() const { return _goalIconDictionary.Get(); }
    static CustomRewardsHandler* GetCustomRewards() { return Instance ? Instance->_customRewardsHandler : nullptr; }

    bool IsInitialized() const { return _initialized; }
    bool LocalDataMatchesRemote() const { return _catalogue.MatchesRemote(); }
    void Initialize(bool reinitialize);
    void Restart(); // for another player: all progress is forgotten

    // The main menu asks for these on each visit.
    void SetUpRunningEvents();
    void RunEventUpdates();
    void PauseEventUpdates(bool onMainMenu);
    bool IsUpdatingRunningEvents() const;
    void NotifyIconsMoved(bool onscreen) { _turns.AreIconsOnscreen = onscreen; }
    void PauseUpdateRunningEvents(bool paused) { _turns.IsPaused = paused; }
    bool HasGiftsToShow() const; // by themselves, in the main menu
    bool HasInput() const override { return _currentEventUpdateState != EventUpdateState::None && HasGiftsToShow(); }

    // Levels.
    void PrepareForInGameEvents();                                       // one is about to begin
    void SaveLastLevelEventProgress(const std::string& levelDifficulty); // it was won
    void ForgetLastLevelEventProgress();                                 // it goes on after all
    const EventLastGameProgressData* LastGameProgressDataInstance() const { return _lastGame.GetShown(); }
    int GetRunCount(const std::string& eventID) const { return _eventRunCount.GetRunCount(eventID); }
    void CountRun(const std::string& eventID) { _eventRunCount.AddRun(eventID); }
    void SetRuns(const EventRunCountSaveData& runs); // another player's

    // What became of a purchase that belongs to an event.
    void SaveIAPResults(const std::string& iapID, bool success, const std::string& productID,
                        const std::vector<EventRewardParameter>& goods = {});

    // Questions; see EventLists and RunningEvents. An organizer that is gone from here ends; keep a Ref.
    const EventOrganizers& RunningEventOrganizers() const { return _lists.Running; }
    const EventOrganizers& PendingEventOrganizers() const { return _lists.Pending; }
    BaseEventOrganizer* GetEventOrganizer(const std::string& eventID) const { return _lists.Find(eventID).get(); }
    BaseEventOrganizer* GetEventOrganizerFromAll(const std::string& eventID) const;
    BaseEventOrganizer* GetEventOrganizerByIapID(const std::string& iapID) const;
    void Debug_PrintAllOrganizers() const { _lists.Print(); }

    // The studio's race of this name, if it has sent one that can be run.
    const LeaderboardModeCollectionEventData* FindRace(const std::string& eventID) const
    {
        return _catalogue.FindRace(eventID);
    }
    int GetExtraMaxLives() const { return _running.GetExtraMaxLives(); }
    std::vector<SeasonPassEventOrganizer*> GetSeasonPassOrganizers(bool checkExpired, bool checkQueued) const;
    bool CanSeasonPassVIPBeUnlocked(const std::string& eventID, const std::string& productID) const;
    std::vector<CollectionEventOrganizer*>
    GetRunningCollectionEventOrganizers(const std::vector<std::string>& specificGameModeGoals = {}) const;
    std::vector<EventGoalSubTypePair>
    GetRunningCollectionEventGoalTypes(const std::vector<std::string>& specificGameModeGoals = {}) const;
    Asset<Picture> GetInGameCollectionEventGoalIcon(bool requireSprite) const;
    bool CheckGameModeHasRunningCollectionEvents() const;
    bool IsGoalTypeInRunningCollectionEvent(const std::string& goalType) const; // in the level being played
    std::vector<CollectionEventOrganizer*> GetRunningChasePrizeEventOrganizers(bool unobtainedPrizesOnly) const;
    std::vector<EventRewardParameter> GetRunningChaseEventPrizes(bool unobtainedOnly) const;
    static std::vector<std::string> GetGameModeEventGoals(EventGameModeTypes gameMode);
    static std::vector<std::string> GetGameModeEventGoals(const std::string& gameMode);

    // The player's progress on the server.
    std::string GetSubscriberKey() const override { return SUBSCRIBER_KEY; }
    std::string GetVersionKey(const std::string& baseKey) const override
    {
        return EventRecords::GetVersionKey(baseKey);
    }
    std::vector<StorageObjectInfo> GetStorageObjectInfos(bool includeData, bool checkDiff) const override;
    void UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool isReload) override;
    bool CompareData(const std::string& key, const std::string& data1, const std::string& data2) const override;
    Legible GetLegible(const std::string& key, const std::string& data) const override;

    void OnPlayerChanged() override; // the events themselves follow one by one, as the server has them
    void OnCreated() override;
    void OnStarted() override;
    void Update() override;
    void OnDestroyed() override;

private:
    std::vector<EventFileName> _localEventFiles;
    Asset<EventIconDictionaryScriptableObject> _eventIconDictionary;
    Asset<PopupDialogDictionaryScriptableObject> _eventDialogDictionary;
    Asset<EventGoalIconDictionaryScriptableObject> _goalIconDictionary;
    Ref<CustomRewardsHandler> _customRewardsHandler;

    bool _initialized = false;
    bool _hasFormerEvents = false; // the menu shows what they pay before they change
    EventUpdateState _currentEventUpdateState = EventUpdateState::None;
    bool _calledRunEventUpdates = false;
    int _totalLevelsCompleted = 0;
    bool _isCurrentGameModeInRunningCollectionEvents = false;

    EventCatalogue _catalogue;
    EventLists _lists;
    RunningEvents _running{_lists};
    EventRunCountSaveData _eventRunCount;
    EventLastGame _lastGame;
    EventPurchases _purchases{_lists, _catalogue};
    EventRecords _records{_lists};
    EventTurns _turns{_lists};
    EventCalendar _calendar{_lists, _purchases};
    EventStarts _starts{_lists, _eventRunCount};

    void LoadProgress();
    void UpdateLevelsCompleted();
    EventUpdateState RunStage();
    void ActivateRunningEvents();

    FIELDS(_localEventFiles, _eventIconDictionary, _eventDialogDictionary, _goalIconDictionary, _customRewardsHandler)
    WATCH(_initialized, _currentEventUpdateState, _totalLevelsCompleted)
};
}
