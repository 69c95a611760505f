#pragma once

#include "PopupDialogDictionaryScriptableObject.h"
#include "PopupOrderingData.h"

#include "game/common/progression/KnowsPlayer.h"
#include "game/shop/purchases/IAPDialogsController.h"

#include <deque>
#include <functional>
#include <map>
#include <memory>

namespace Common
{
class BasePopupDialogController;
struct EventRewardParameter;
using EventRewards = std::vector<EventRewardParameter>;

// A popup that waits for its turn.
struct PopupOrderData
{
    using CanOpenPopupDelegate = std::function<bool()>; // asked just before; false drops the popup
    using OpenPopupDelegate = std::function<void()>;
    using OpenRewardPopupDelegate = std::function<void(const EventRewards&)>;

    CanOpenPopupDelegate CanOpenPopupCallback;
    OpenPopupDelegate OpenPopupCallback;
    OpenRewardPopupDelegate OpenRewardPopupCallback;
    std::shared_ptr<const EventRewards> Rewards;
    bool CanOpenOverOtherPopups = false;
    bool CanForceOpen = false; // need not wait for the events' popups

    bool IsRewardPopup() const { return OpenRewardPopupCallback && Rewards; }
    void Open() const;
};

// Decides when the main menu's popups open. Features queue them under the names of the dialog dictionaries; they show
// one after another on the resting home page, in the configured order, and each visit of a day only down to its cutoff.
// Rewards are always shown. The store's own pages go first, during levels too.
//
// The callbacks may outlive what they speak of: let them capture a Ref.
class PopupManager : public Component, public KnowsPlayer
{
public:
    static inline Ref<PopupManager> Instance;

    void AddPopupToQueue(const std::string& popupKey, PopupOrderData::CanOpenPopupDelegate canOpen,
                         PopupOrderData::OpenPopupDelegate open, bool canOpenOverOtherPopups, bool canForceOpen,
                         bool preventDuplicates);
    // Under the name that its template has in the dictionaries.
    void AddPopupToQueue(const BasePopupDialogController& popup, PopupOrderData::CanOpenPopupDelegate canOpen,
                         PopupOrderData::OpenPopupDelegate open, bool canOpenOverOtherPopups, bool canForceOpen,
                         bool preventDuplicates);
    void AddRewardPopupToQueue(const std::string& popupKey, PopupOrderData::CanOpenPopupDelegate canOpen,
                               PopupOrderData::OpenRewardPopupDelegate open,
                               std::shared_ptr<const EventRewards> rewards, bool canOpenOverOtherPopups,
                               bool preventDuplicates);
    void AddIAPPopupToQueue(IAPDialogsController::IAPPageType pageType);
    bool HasQueuedPopup(const std::string& popupKey) const { return _queuedPopups.contains(popupKey); }
    bool PopupKeyIsValid(const std::string& popupKey) const;
    bool CanShow(const std::string& popupKey) const; // it has a dialog, and a place in the order

    void MarkPopupOpened() { ++_numOpenDialogs; }
    void MarkPopupClosed(const std::string& /*dialogName*/) { --_numOpenDialogs; }
    bool IsPopupOpen() const { return _numOpenDialogs > 0; }

    void ShowQueuedPopups() { _canShowPopups = true; } // the menu has finished its arrival
    void DoneAddingEventPopups() { _doneAddingEventPopups = true; }
    void ShowRewardPopupImmediate(); // the next reward, whatever the order and its cutoffs say
    bool HasHitCutoffIndex() const { return _hasHitCutoffIndex; }
    std::string GetStatus() const;

    void OnPlayerChanged() override;
    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override;

private:
    std::string _defaultOrderingData = "PopupOrdering";
    Asset<PopupDialogDictionaryScriptableObject> _eventDialogDictionary;
    Asset<PopupDialogDictionaryScriptableObject> _nonEventDialogDictionary;
    float _delayOnInitialLoad = 1;
    float _delayOnReturnFromGame = 0.5f;

    std::optional<PopupOrderingData> _popupsOrder;
    std::deque<IAPDialogsController::IAPPageType> _queuedIAPDialogs;
    std::map<std::string, PopupOrderData> _queuedPopups;
    float _timeSinceMainMenuSceneLoaded = 0;
    bool _hitMainMenuScene = false;
    int _numOpenDialogs = 0;
    bool _canShowPopups = false;
    bool _doneAddingEventPopups = false;
    int _currentCutoffIndex = 0;
    bool _hasHitCutoffIndex = false;
    int _numPopupsShownThisRound = 0;
    DateTime _nextRolloverDateTime;

    void AddPopupToQueueInternal(const std::string& popupKey, PopupOrderData popup, bool preventDuplicates);
    std::string GetPopupKey(const BasePopupDialogController& popup) const;
    void LeaveMainMenu();
    bool CanStartOnInitialLoad();
    bool IsScreenClaimed() const;
    void LoadPopupOrderingData();
    void LoadDefaultOrderingData();
    void CheckForDailyRollover();
    void ShowIAPPopup();
    void ShowPopup();
    int GetCutoffPosition() const;
    void HitCutoff();
    bool MustWait(const PopupOrderData& popup) const;

    FIELDS(_defaultOrderingData, _eventDialogDictionary, _nonEventDialogDictionary, _delayOnInitialLoad,
           _delayOnReturnFromGame)
    WATCH(_numOpenDialogs, _canShowPopups, _doneAddingEventPopups, _currentCutoffIndex, _hasHitCutoffIndex,
          _numPopupsShownThisRound)
};
}
