/*
 * Keeps the results of event purchases in a list that is stored again after each change, and hands
 * over at most one of them per call. An index parts the results at the front, which nothing could
 * use so far, from those still to be tried; TryAgain and Load set it back to zero. A result leaves
 * the list before its goods are given.
 */
#include "EventPurchases.h"

#include "EventLists.h"
#include "EventManagerTag.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/rewards/GiveReward.h"

namespace Common
{
namespace
{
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
    ProgressionHandler::SavePlayerToCloud();
}
}

void EventPurchases::Load()
{
    _results = {};
    Json::Read(Preferences::GetText(EventIAPResultsSaveData::EVENT_IAP_RESULTS), _results);
    TryAgain();
}

void EventPurchases::Add(const EventIAPResultsItemSaveData& result)
{
    _results.EventIAPResults.push_back(result);
    Save();
}

void EventPurchases::Save() const
{
    Preferences::SetText(EventIAPResultsSaveData::EVENT_IAP_RESULTS, Json::Write(_results));
}

void EventPurchases::HandOverNext()
{
    std::vector<EventIAPResultsItemSaveData>& results = _results.EventIAPResults;
    const IAPDialogsController* dialogs = IAPDialogsController::Instance;
    if (_unclaimed >= results.size())
        return;
    // A copy, since the entry is erased below while its values are still needed.
    const EventIAPResultsItemSaveData result = results[_unclaimed];
    const EventOrganizer organizer = _lists.FindByIapID(result.IapID);
    // Late means paid for, but with no organizer for this IapID, or with one that does not take
    // the product.
    const bool isLate = result.Success && !(organizer && organizer->TakesPurchase(result.ProductID));
    if (isLate && dialogs && dialogs->IsShowingIAPDialog())
        return; // its goods fly as soon as they are given
    Log::Info("{} Processing payouts for IAP ID: {}, Successful Transaction: {}, Product ID: {}", EventManagerTag,
              result.IapID, result.Success ? "True" : "False", result.ProductID);
    const std::vector<EventRewardParameter> goods =
        isLate && result.Goods.empty() ? _catalogue.GetGoods(result.IapID, result.ProductID) : result.Goods;
    if (!organizer && goods.empty())
        Log::Error("{} Attempted to process payout, but no organizer was found!", EventManagerTag);
    // With results A, B and C where A has no goods, the index goes from 0 to 1 and the next call
    // looks at B. A stays stored.
    if (isLate && goods.empty())
    {
        ++_unclaimed;
        return;
    }
    // The next result moves up into this place, so the index must not grow here. Saving comes
    // before giving, so that a later Load does not find the same result again.
    results.erase(results.begin() + static_cast<std::ptrdiff_t>(_unclaimed));
    Save();
    if (isLate)
        HandOut(goods, result.ProductID);
    else if (organizer && result.Success)
        organizer->TakePurchase(result.ProductID, goods, dialogs && dialogs->IsOnValidDialogTargetScene());
    else if (organizer)
        organizer->OnIAPFailed();
    if (result.Success) // only now is there something new to show and to use
        IAPManager::TellGame(result.ProductID);
}
}
