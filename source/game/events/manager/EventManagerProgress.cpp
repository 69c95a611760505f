/*
 * Carries the results of levels and purchases to the event organizers by way of records in
 * Preferences. PrepareForInGameEvents writes a level record holding just the start time,
 * SaveLastLevelEventProgress fills in what was collected, and FastForwardGameEventProgress later
 * offers it to the organizers. Purchase results form a stored queue that ProcessIAPPayouts works
 * off, giving each to its organizer or handing out the goods directly. Both records are read back
 * from text, so what was saved outlasts the running program.
 */
#include "EventManager.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/common/time/PastMoment.h"
#include "game/common/ui/dialogs/IAPDialogsController.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/EventDates.h"
#include "game/events/rewards/GiveReward.h"

// What levels and purchases bring to the events.
namespace Common
{
namespace
{
// The rewards are given even when there is no animation manager. The cloud save follows the loop,
// so one save covers all the goods.
void HandOut(const std::vector<EventRewardParameter>& goods, const std::string& productID)
{
    IAPPurchaseRewardAnimationManager* flight = IAPPurchaseRewardAnimationManager::Instance;
    for (const EventRewardParameter& reward : goods)
    {
        GiveReward::Give(reward, "store", productID);
        if (flight)
            flight->AddRewardParameter(reward);
    }
    if (flight)
        flight->DistributeRewards();
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->SavePlayerToCloud();
}
}

// Levels

void EventManager::PrepareForInGameEvents()
{
    // Overwrites the record of the level before, so its goals cannot be counted for this one.
    Preferences::SetText(LAST_GAME_EVENT_PROGRESS,
                         Json::Write(EventLastGameProgressData{EventDates::ToStored(EventDates::Now()), {}}));
    _isCurrentGameModeInRunningCollectionEvents = CheckGameModeHasRunningCollectionEvents();
    _lastGameProgress.reset();
}

void EventManager::SaveLastLevelEventProgress(const std::string& levelDifficulty)
{
    // Reads the record back to keep the start time that PrepareForInGameEvents wrote; without that
    // record, or without level statistics, nothing is saved.
    std::optional<EventLastGameProgressData> record = GetLastLevelEventProgress();
    if (!record || !InGameStats::Instance)
        return;
    const bool isDouble = WinStreakMultiplierActive ||
                          (ProgressionHandler::Exists() && !ProgressionHandler::Instance()->HasInfiniteTimeExpired(
                                                               StatDescriptions::X2_MULTIPLIER_END_TIME));
    // Cleared first, so that a second call for the same level replaces the counts and does not add
    // to them.
    record->LastGameProgress.clear();
    // Goals with nothing collected are left out: with 12 of one goal and 0 of another, the record
    // gets one entry, with the count 12.
    for (const EventGoalSubTypePair& goal : GetRunningCollectionEventGoalTypes())
        if (const int count = InGameStats::Instance->StatsCache.Get(goal.EventGoal, 0); count > 0)
            record->LastGameProgress.push_back({goal, 0, count, levelDifficulty, isDouble});
    Preferences::SetText(LAST_GAME_EVENT_PROGRESS, Json::Write(*record));
}

// Gives nullopt when no text is stored or it cannot be read; a start time that cannot be read is
// replaced and the record kept.
std::optional<EventLastGameProgressData> EventManager::GetLastLevelEventProgress() const
{
    EventLastGameProgressData record;
    const std::string stored = Preferences::GetText(LAST_GAME_EVENT_PROGRESS);
    if (stored.empty() || !Json::Read(stored, record))
        return std::nullopt;
    if (!EventDates::FromStored(record.LevelStartTimeUTC))
    {
        record.LevelStartTimeUTC = EventDates::ToStored({}); // so early that every event takes it
        Log::Warning("{} Updated LevelStartTimeUTC: {}", TAG, record.LevelStartTimeUTC);
    }
    PastMoment::PutRight(record.LevelStartTimeUTC, EventDates::ToStored(EventDates::Now()));
    return record;
}

void EventManager::FastForwardGameEventProgress(const EventOrganizers& organizers)
{
    const std::optional<EventLastGameProgressData> record = GetLastLevelEventProgress();
    bool hasNews = false;
    if (record && !record->LastGameProgress.empty())
    {
        const std::string mode = ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLastGameMode() : "";
        for (const auto& organizer : organizers)
        {
            // An organizer qualifies through the mode last played or through Meta, so Meta events
            // also see the results of levels.
            const bool takesIt =
                organizer->CanUpdateGameEventProgress(mode) || organizer->CanUpdateGameEventProgress("Meta");
            // What matters is when the level began, not the present time. A level begun at 14:00
            // is refused by an event that ended at 13:00, but counts for one that ended at 14:05,
            // even if the menu is reached at 14:10.
            if (organizer->BaseEventData().IsDormant() || !takesIt ||
                record->GetLevelStartTimeFormatted() > organizer->EndTime())
                continue;
            // Each organizer gets its own copy through a pointer, so changes one makes cannot
            // reach the next.
            EventLastGameProgressData own = record->DeepCopy();
            if (organizer->UpdateEventProgress_Automatic(&own) &&
                organizer->BaseEventInstance().AutomaticallyGiveRewards())
                hasNews = true;
        }
    }
    // Also what an earlier visit has left unpaid.
    for (const auto& organizer : organizers)
        if (organizer->HasRewardsToClaim() && organizer->BaseEventInstance().AutomaticallyGiveRewards())
        {
            organizer->ForceProgressUpdate();
            hasNews = true;
        }
    // Both loops only note the news, so input is disabled once however many organizers have
    // something to show.
    if (hasNews)
        DisableMainMenuInput();
}

void EventManager::CheckForMetaEventUpdates(const EventOrganizers& organizers)
{
    for (const auto& organizer : organizers)
        if (organizer->CanUpdateMetaEventProgress() && !organizer->BaseEventData().IsDormant())
        {
            // Flagged before the update, so that the update already finds the flag. The null
            // record tells it that no level lies behind this call.
            organizer->FlagHasIdleRewardsToGive();
            if (organizer->UpdateEventProgress_Automatic(nullptr))
                DisableMainMenuInput();
        }
}

// Purchases

void EventManager::LoadEventIAPSaveData()
{
    // Emptied before reading, so that results of the data held before do not remain when nothing
    // is stored.
    _eventIAPSaveData = {};
    Json::Read(Preferences::GetText(EventIAPResultsSaveData::EVENT_IAP_RESULTS), _eventIAPSaveData);
    // Back to 0, so results that were passed over get another try.
    _unclaimedIAPResults = 0;
}

void EventManager::SaveIAPResults(const std::string& iapID, bool success, const std::string& productID)
{
    _eventIAPSaveData.EventIAPResults.push_back({iapID, success, productID});
    // Stored at once, so the result is not lost if the game closes before it is handed out.
    StoreIAPResults();
}

void EventManager::StoreIAPResults() const
{
    Preferences::SetText(EventIAPResultsSaveData::EVENT_IAP_RESULTS, Json::Write(_eventIAPSaveData));
}

// The first event with this IapID decides, remote before overridden before local, even if its
// goods for the product are empty.
std::vector<EventRewardParameter> EventManager::GetGoods(const std::string& iapID, const std::string& productID) const
{
    for (const EventDatas* events : {&_remoteEvents, &_overriddenEvents, &_localEvents})
        for (const EventData& data : *events)
            if (data->IapID() == iapID)
                return data->GetGoods(productID);
    return {};
}

// One a frame. What was bought in a run that is over is handed out all the same; what no event can use waits until the
// next run, or until events are loaded again.
void EventManager::ProcessIAPPayouts()
{
    std::vector<EventIAPResultsItemSaveData>& results = _eventIAPSaveData.EventIAPResults;
    const IAPDialogsController* dialogs = IAPDialogsController::Instance;
    // _unclaimedIAPResults counts the results passed over at the front and so is also the index of
    // the next one. With A, B and C stored and A unusable, it becomes 1; B is then handled and
    // erased, and index 1 is C.
    if (!_initialized || _unclaimedIAPResults >= results.size() || (dialogs && dialogs->IsShowingIAPDialog()))
        return;
    // A copy, because the entry is erased below before its fields are used for the last time.
    const EventIAPResultsItemSaveData result = results[_unclaimedIAPResults];
    Log::Info("{} Processing payouts for IAP ID: {}, Successful Transaction: {}, Product ID: {}", TAG, result.IapID,
              result.Success ? "True" : "False", result.ProductID);
    BaseEventOrganizer* organizer = GetEventOrganizerByIapID(result.IapID);
    // A success is late when no organizer is found or the one found does not take this product. A
    // failed purchase is not late; without an organizer it is simply dropped.
    const bool isLate = result.Success && !(organizer && organizer->TakesPurchase(result.ProductID));
    const std::vector<EventRewardParameter> goods =
        isLate ? GetGoods(result.IapID, result.ProductID) : std::vector<EventRewardParameter>();
    if (!organizer && goods.empty())
        Log::Error("{} Attempted to process payout, but no organizer was found!", TAG);
    if (isLate && goods.empty())
    {
        ++_unclaimedIAPResults;
        return;
    }
    // Removed and stored before anything is given, so the same result cannot be paid a second time
    // after an interruption.
    results.erase(results.begin() + static_cast<std::ptrdiff_t>(_unclaimedIAPResults));
    StoreIAPResults();
    // Goods are filled only for late purchases, so the organizer is not told of a success whose
    // goods were handed out here.
    if (!goods.empty())
        HandOut(goods, result.ProductID);
    else if (organizer && result.Success)
        organizer->OnIAPSuccess(result.ProductID, dialogs && dialogs->IsOnValidDialogTargetScene());
    else if (organizer)
        organizer->OnIAPFailed();
}
}
