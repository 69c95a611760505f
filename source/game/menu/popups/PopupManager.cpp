/*
 * Keeps the waiting popups and decides in each frame whether one may open. Callers put them into a
 * map by key, or into a separate list for the store's pages. Update clears the map while away from
 * the menu, lets the menu settle, brings order and day up to date, then tries the store's list and
 * after it the map. ShowPopup walks the configured order as far as the current cutoff; reaching it
 * lets LeaveMainMenu move on to the next cutoff, and a new day starts again at the first.
 */
#include "PopupManager.h"

#include "engine/core/Json.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/common/time/TimeSync.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/common/ui/pages/ClaimsMenu.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>
#include <fmt/format.h>

REGISTER_COMPONENT(Common::PopupManager)

namespace Common
{
namespace
{
constexpr std::string_view LOG_CODE = "<color=#E000E0>[PopupManager] </color>";

bool IsAwayFromMainMenu()
{
    const LoadingManager* scenes = LoadingManager::Instance;
    // Without a LoadingManager this counts as away, so the queue is emptied then too.
    return !scenes || (!scenes->IsMainMenuSceneActive() && !scenes->IsDebugSceneActive());
}

// What was bought flies to its counters before anything else is shown.
bool IsBuying()
{
    const IAPPurchaseRewardAnimationManager* rewards = IAPPurchaseRewardAnimationManager::Instance;
    return (rewards && rewards->IsAnimatingReward()) || (IAPManager::Instance && IAPManager::Instance->IsBuying());
}

// The dialog that waits for the store gives way to its outcome, not to that of an earlier purchase.
bool CanReplaceDialog(const IAPDialogsController& store)
{
    return store.IsShowingReplaceableDialog() &&
           !(IAPManager::Instance && IAPManager::Instance->HasTransactionInProgress());
}

bool IsInLevel()
{
    return LoadingManager::Instance && LoadingManager::Instance->IsGameModeSceneActive();
}

const char* Word(bool value)
{
    return value ? "True" : "False";
}
}

void PopupOrderData::Open() const
{
    // The matching callback must be set, as calling an empty std::function throws.
    if (IsRewardPopup())
        OpenRewardPopupCallback(*Rewards);
    else
        OpenPopupCallback();
}

void PopupManager::OnCreated()
{
    if (!BecomeInstance(Instance, *this))
        return;
    LoadPopupOrderingData();
}

void PopupManager::OnDestroyed()
{
    // Another instance that goes away must not clear the one in use.
    if (Instance == this)
        Instance = nullptr;
}

// Queueing.

void PopupManager::AddPopupToQueue(const std::string& popupKey, PopupOrderData::CanOpenPopupDelegate canOpen,
                                   PopupOrderData::OpenPopupDelegate open, bool canOpenOverOtherPopups,
                                   bool canForceOpen, bool preventDuplicates)
{
    // The two empty places are the reward callback and the rewards, which makes IsRewardPopup
    // false.
    AddPopupToQueueInternal(popupKey,
                            {std::move(canOpen), std::move(open), {}, {}, canOpenOverOtherPopups, canForceOpen},
                            preventDuplicates);
}

void PopupManager::AddPopupToQueue(const BasePopupDialogController& popup, PopupOrderData::CanOpenPopupDelegate canOpen,
                                   PopupOrderData::OpenPopupDelegate open, bool canOpenOverOtherPopups,
                                   bool canForceOpen, bool preventDuplicates)
{
    AddPopupToQueue(GetPopupKey(popup), std::move(canOpen), std::move(open), canOpenOverOtherPopups, canForceOpen,
                    preventDuplicates);
}

void PopupManager::AddRewardPopupToQueue(const std::string& popupKey, PopupOrderData::CanOpenPopupDelegate canOpen,
                                         PopupOrderData::OpenRewardPopupDelegate open,
                                         std::shared_ptr<const EventRewards> rewards, bool canOpenOverOtherPopups,
                                         bool preventDuplicates)
{
    // The fixed true is CanForceOpen: a reward doesn't wait for DoneAddingEventPopups.
    AddPopupToQueueInternal(popupKey,
                            {std::move(canOpen), {}, std::move(open), std::move(rewards), canOpenOverOtherPopups, true},
                            preventDuplicates);
}

void PopupManager::AddPopupToQueueInternal(const std::string& popupKey, PopupOrderData popup, bool preventDuplicates)
{
    // With preventDuplicates the entry already waiting stays; without it the newer one replaces
    // it. A key that neither dictionary has is dropped without a message.
    if ((preventDuplicates && HasQueuedPopup(popupKey)) || !PopupKeyIsValid(popupKey))
        return;
    // There is something new to go through, so the cutoff has to be reached again before leaving
    // the menu can advance it.
    _hasHitCutoffIndex = false;
    const bool isNew = _queuedPopups.insert_or_assign(popupKey, std::move(popup)).second;
    Log::Info("{}{}{}", LOG_CODE, isNew ? "Added: " : "Overwrote existing: ", popupKey);
}

void PopupManager::AddIAPPopupToQueue(IAPDialogsController::IAPPageType pageType)
{
    _queuedIAPDialogs.push_back(pageType);
    Log::Info("{}Added IAP Popup: {}", LOG_CODE, NameOf(pageType));
}

bool PopupManager::PopupKeyIsValid(const std::string& popupKey) const
{
    const auto names = [&popupKey](const Asset<PopupDialogDictionaryScriptableObject>& dictionary)
    {
        return dictionary &&
               std::ranges::find(dictionary->PopupDialogDictionary(), popupKey, &PopupDialogParameter::DialogName) !=
                   dictionary->PopupDialogDictionary().end();
    };
    return !popupKey.empty() && (names(_eventDialogDictionary) || names(_nonEventDialogDictionary));
}

bool PopupManager::CanShow(const std::string& popupKey) const
{
    return PopupKeyIsValid(popupKey) && _popupsOrder &&
           std::ranges::find(_popupsOrder->PopupKeysInOrder, popupKey) != _popupsOrder->PopupKeysInOrder.end();
}

std::string PopupManager::GetPopupKey(const BasePopupDialogController& popup) const
{
    // Compares object names, so the popup must still bear the name of its template's root. The
    // event dictionary is searched first. The empty key returned for no match is refused when
    // queueing.
    for (const auto* dictionary : {&_eventDialogDictionary, &_nonEventDialogDictionary})
        if (*dictionary)
            for (const PopupDialogParameter& entry : (*dictionary)->PopupDialogDictionary())
                if (entry.Dialog && entry.Dialog->GetRoot().Name == popup.GetObject().Name)
                    return entry.DialogName;
    return "";
}

// Each frame.

void PopupManager::Update()
{
    if (IsAwayFromMainMenu())
        LeaveMainMenu();
    // Called in each frame, even during a level, because it also keeps the time since the menu
    // appeared. A level needs no delay, and goes on for the sake of the store's pages.
    const bool hasSettled = CanStartOnInitialLoad();
    if (!hasSettled && !IsInLevel())
        return;
    // Has to come before the rollover check, which reads the order without asking whether there is
    // one.
    LoadPopupOrderingData();
    CheckForDailyRollover();
    if (IsScreenClaimed())
        return;
    ShowIAPPopup();
    // Holds back the ordinary queue alone; the store's pages had their turn just before.
    if (IsBuying())
        return;
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    if (_canShowPopups && menu && menu->IsMainMenuOnHomePage())
        ShowPopup();
}

void PopupManager::LeaveMainMenu()
{
    // This runs in every frame away from the menu. The flag is cleared below, so a cutoff that was
    // reached counts once.
    if (_hasHitCutoffIndex)
        ++_currentCutoffIndex;
    // The store's list is left alone, as its pages may also show in a level.
    _queuedPopups.clear();
    _canShowPopups = false;
    _doneAddingEventPopups = false;
    _hasHitCutoffIndex = false;
    _numPopupsShownThisRound = 0;
}

bool PopupManager::CanStartOnInitialLoad()
{
    const LoadingManager* scenes = LoadingManager::Instance;
    if (scenes && !scenes->IsLoading() && scenes->IsMainMenuSceneActive())
    {
        _timeSinceMainMenuSceneLoaded += Clock::GetFrameTime();
        // With the default half second after a level and frames of 0.1 seconds, the menu has
        // settled after about five frames.
        const float delay = scenes->WasOnGameModeScene() ? _delayOnReturnFromGame : _delayOnInitialLoad;
        _hitMainMenuScene = _hitMainMenuScene || _timeSinceMainMenuSceneLoaded >= delay;
        return _timeSinceMainMenuSceneLoaded >= delay;
    }
    // The exchange lets the reset happen once, in the first frame after a settled visit.
    if (std::exchange(_hitMainMenuScene, false))
        _timeSinceMainMenuSceneLoaded = 0;
    return false;
}

bool PopupManager::IsScreenClaimed() const
{
    // Not null here: Update gets this far after CanStartOnInitialLoad or IsInLevel returned true,
    // and both need the instance.
    const LoadingManager& scenes = *LoadingManager::Instance;
    return scenes.IsLoading() || (!scenes.IsMainMenuSceneActive() && !scenes.IsGameModeSceneActive()) ||
           (TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning);
}

void PopupManager::LoadPopupOrderingData()
{
    PopupOrderingDataRemoteConfig* remote = PopupOrderingDataRemoteConfig::Instance;
    // GetConfig lowers the update flag, so a remote order is taken over once and not in every
    // frame.
    if (_popupsOrder && (!remote || !remote->HasUpdateFromRemote()))
        return;
    const std::optional<PopupOrderingData> news = remote ? remote->GetConfig() : std::nullopt;
    if (news && news->UseRemote && !news->PopupKeysInOrder.empty()) // without any, no popup would ever show
    {
        _popupsOrder = news;
        Log::Info("{}Using remote popup ordering data", LOG_CODE);
        return;
    }
    // Also the way back when a remote update has UseRemote switched off.
    LoadDefaultOrderingData();
    if (remote)
        Log::Info("{}Remote data cannot be used, falling back to default popup ordering", LOG_CODE);
}

void PopupManager::LoadDefaultOrderingData()
{
    // Filled before reading, so that there is an order to dereference even if the file fails, and
    // the file isn't tried again in each frame.
    _popupsOrder.emplace();
    if (!Json::Read(Assets::ReadText("settings/" + _defaultOrderingData + ".json").value_or(""), *_popupsOrder))
        Log::Error("{}There is no popup order {}", LOG_CODE, _defaultOrderingData);
}

void PopupManager::CheckForDailyRollover()
{
    const DateTime now = TimeSync::Instance ? TimeSync::Instance->ServerSyncedTime() : Clock::GetUtcNow();
    const bool isWithinDay = _nextRolloverDateTime <= now + TimeSpan::FromDays(1); // or else the clock was ahead
    // With the rollover due at 7:00 on the 5th, 8:00 on the 4th is 23 hours before it and nothing
    // changes. At 6:00 on the 3rd it is 49 hours away, more than a day, so it is worked out anew.
    if (_nextRolloverDateTime > now && isWithinDay)
        return;
    // A visit at the very moment belongs to the new day.
    _nextRolloverDateTime = _popupsOrder->GetNextDayRolloverTimeFormatted(now + TimeSpan{1});
    _currentCutoffIndex = 0;
    _hasHitCutoffIndex = false;
    _numPopupsShownThisRound = 0;
}

// Showing.

// In their order; only the good news of a purchase may have to wait, and then keeps nothing else back.
void PopupManager::ShowIAPPopup()
{
    IAPDialogsController* store = IAPDialogsController::Instance;
    if (!store || _queuedIAPDialogs.empty() || ClaimsMenu::IsStageTaken())
        return;
    const auto page =
        std::ranges::find_if(_queuedIAPDialogs, [&](IAPDialogsController::IAPPageType type)
                             { return !IsPopupOpen() || store->CanDialogOverlap(type) || CanReplaceDialog(*store); });
    // A page that the store refuses stays in the list and is tried again in a later frame.
    if (page == _queuedIAPDialogs.end() || !store->ShowDialog(*page))
        return;
    Log::Info("{}Showing IAP Popup: {}", LOG_CODE, NameOf(*page));
    _queuedIAPDialogs.erase(page);
}

void PopupManager::ShowPopup()
{
    if (_queuedPopups.empty())
        return;
    const std::vector<std::string>& keys = _popupsOrder->PopupKeysInOrder;
    const int count = static_cast<int>(keys.size());
    const int cutoff = GetCutoffPosition();
    int place = 0;
    for (; place < count; ++place)
    {
        // Beyond the cutoff the walk goes on until enough popups were shown. With the cutoff at
        // place 3, a minimum of 2 and one shown, places 3 and up are still tried; after the
        // second, the next walk ends at 3.
        if (place >= cutoff && _numPopupsShownThisRound >= _popupsOrder->MinPopupsForCutoff)
            break;
        const std::string& key = keys[static_cast<std::size_t>(place)];
        const auto queued = _queuedPopups.find(key);
        // A popup that waits for the events' ones keeps its entry, and later places may overtake
        // it.
        if (queued == _queuedPopups.end() || (!queued->second.CanForceOpen && !_doneAddingEventPopups))
            continue;
        // Stops instead of skipping, so that no later popup gets ahead of this one.
        if (MustWait(queued->second))
            break;
        // Taken out before its callbacks run: they may queue the same key again, and that new
        // entry must survive.
        const PopupOrderData popup = std::move(queued->second);
        _queuedPopups.erase(queued);
        if (!popup.CanOpenPopupCallback())
            continue;
        ++_numPopupsShownThisRound;
        Log::Info("{}Showing: {}, popups shown this round: {}", LOG_CODE, key, _numPopupsShownThisRound);
        popup.Open();
        break;
    }
    // A popup that opened or waits before the cutoff ends the frame here. A walk to the end leaves
    // place at count, which no cutoff exceeds.
    if (place < cutoff)
        return;
    HitCutoff();
    ShowRewardPopupImmediate(); // its event waits until it was seen, and with it the menu
}

bool PopupManager::MustWait(const PopupOrderData& popup) const
{
    // A taken stage holds back even those that may open over other popups.
    return (IsPopupOpen() && !popup.CanOpenOverOtherPopups) || ClaimsMenu::IsStageTaken();
}

// For keys A, B, C, D with the single cutoff C this gives 2 in the first round and 4, the whole
// list, in later ones.
int PopupManager::GetCutoffPosition() const
{
    const std::vector<std::string>& keys = _popupsOrder->PopupKeysInOrder;
    const std::vector<std::string>& cutoffs = _popupsOrder->PopupCutoffs;
    if (_currentCutoffIndex >= static_cast<int>(cutoffs.size()))
        return static_cast<int>(keys.size());
    const auto key = std::ranges::find(keys, cutoffs[static_cast<std::size_t>(_currentCutoffIndex)]);
    // With -1 for an unknown cutoff every place lies beyond it, so the minimum number alone limits
    // the round.
    return key == keys.end() ? -1 : static_cast<int>(key - keys.begin());
}

void PopupManager::HitCutoff()
{
    // Past the last cutoff the flag stays down, which keeps the index from growing with each
    // further visit.
    if (_currentCutoffIndex < static_cast<int>(_popupsOrder->PopupCutoffs.size()))
        _hasHitCutoffIndex = true;
}

void PopupManager::ShowRewardPopupImmediate()
{
    // The map is sorted by key, so among several rewards the alphabetically first is taken, not
    // the first in the configured order.
    const auto queued =
        std::ranges::find_if(_queuedPopups, [](const auto& entry) { return entry.second.IsRewardPopup(); });
    if (queued == _queuedPopups.end() || MustWait(queued->second))
        return;
    // Key and popup become values of their own here, since both are needed after the entry is
    // erased. This popup doesn't count towards the round's minimum.
    const auto [key, popup] = std::move(*queued);
    _queuedPopups.erase(queued);
    if (!popup.CanOpenPopupCallback())
        return;
    Log::Info("{}Showing Reward Popup: {}", LOG_CODE, key);
    popup.Open();
}

std::string PopupManager::GetStatus() const
{
    // The last value tells whether Update stops early because the menu hasn't settled and no level
    // runs. Queued keys follow in the configured order; one without a place there isn't listed.
    // Needs a loaded order.
    std::string status =
        fmt::format("[PopupManager] {}, {}, {}, {}, {}, {}, {}", Word(_hitMainMenuScene), _numOpenDialogs,
                    Word(_canShowPopups), Word(_doneAddingEventPopups), Word(_hasHitCutoffIndex),
                    Word(IsAwayFromMainMenu()), Word(!_hitMainMenuScene && !IsInLevel()));
    for (const std::string& key : _popupsOrder->PopupKeysInOrder)
        if (HasQueuedPopup(key))
            status += "\n" + key;
    return status;
}
}
