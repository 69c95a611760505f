// How what was paid for reaches the player.

#include "IAPManager.h"

#include "IAPPurchaseRewardAnimationManager.h"
#include "PaidTransactions.h"
#include "ProductGoods.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "IAPDialogsController.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/GiveReward.h"

#include <algorithm>

namespace Common
{
namespace
{
namespace Stats = StatDescriptions;

// Seconds between two looks in WaitForOthers.
constexpr double WaitStep = 0.05;

// UTC on a twelve-hour clock: hour 0 reads 12 AM, and 13:05:09 reads 01:05:09 PM.
std::string GetTimeOfDay()
{
    const DateTime::Parts now = Clock::GetUtcNow().GetParts();
    const int hour = now.Hour % 12 == 0 ? 12 : now.Hour % 12;
    return fmt::format("{:02}:{:02}:{:02} {}", hour, now.Minute, now.Second, now.Hour < 12 ? "AM" : "PM");
}

// Items of numbers that nobody knows fly in as the last one.
EventRewardParameter AsReward(ItemReward::Kind kind, int number, int quantity, EventRewardType last)
{
    // The result goes only to ShowLater, so the fallback changes the picture and not the goods.
    const ItemReward* const item = ItemReward::Find(kind, number);
    return item ? item->ToParameter(quantity) : EventRewardParameter(last, quantity);
}

// Decides whether an order waits for the events. ProcessPayout tries to read the subtype as
// ordinary goods first, even for this kind.
bool BelongsToEvent(const StorePayout& payout)
{
    return payout.Type == StorePayout::Kind::Other;
}
}

// Notes the member who is here now as the buyer. An order whose product is unknown is noted with
// an empty product id.
void IAPManager::Await(const StoreOrder& order)
{
    const StoreProduct* product = order.GetProduct();
    AwaitedOrders::Add({order.TransactionId, GetMember(), product ? product->Definition.Id : "", order.Request});
}

void IAPManager::Join(const Preferences::Entries& other)
{
    AwaitedOrders::Join(other);
}

// Somebody has agreed while another player is here. The order stays open until its buyer is back.
Task<> IAPManager::WaitForBuyer(StoreOrder order)
{
    while (AwaitedOrders::IsOfAnother(order.TransactionId))
        co_await RealSeconds{1};
    // The id leaves the set first, because the order then goes through OnPurchasePending again
    // like one that has just come in.
    _transactionsInWork.erase(order.TransactionId);
    OnPurchasePending(order);
}

// The way of a paid order: wait, hand out, confirm, tell the game, save to the cloud. The order of
// the steps matters, since a confirmed order is no longer repeated by the store.
Task<> IAPManager::ProcessPayouts(StoreOrder order)
{
    const std::string productID = order.GetProduct()->Definition.Id;
    const bool needsEvents = std::ranges::any_of(order.GetProduct()->Definition.Payouts, &BelongsToEvent);
    co_await WaitForOthers(order.TransactionId, needsEvents);
    // PayOut never suspends, so no wait comes between the goods and the notes that they were
    // given.
    const bool isHandedOut = PayOut(order, needsEvents);
    // Done for either result, so a refused order doesn't stay listed as in work.
    _transactionsInWork.erase(order.TransactionId);
    if (!isHandedOut)
        co_return;
    Confirm(order);
    Guard([&] { TellGame(productID); }, [] { return "What follows a payout"; });
    Write("<color=green>Process purchase complete</color>");
    co_await ProgressionHandler::SavePlayerToCloud();
}

// The server's copy of the player may still be on its way, and would undo what was added before it came. It may also bring
// another player here.
Task<> IAPManager::WaitForOthers(std::string transactionId, bool needsEvents)
{
    // A missing cloud handler or event manager counts as ready, so the wait can't hang on
    // something that isn't there; PayOut then refuses an event's order without its manager. The
    // buyer is checked each time, because the cloud copy may change who is playing.
    const auto isReady = [transactionId, needsEvents]
    {
        return (!CloudServiceHandler::Instance || CloudServiceHandler::Instance->Initialized) &&
               (!needsEvents || !EventManager::Instance || EventManager::Instance->IsInitialized()) &&
               !AwaitedOrders::IsOfAnother(transactionId);
    };
    if (isReady())
        co_return;
    Write("Waiting for cloud save to connect " + GetTimeOfDay());
    while (!isReady())
    {
        const RealSeconds pause{WaitStep};
        co_await pause;
    }
    Write("Cloud save connected " + GetTimeOfDay());
}

// False when the order must stay open: the store then repeats it, at the latest after the next start.
bool IAPManager::PayOut(const StoreOrder& order, bool needsEvents)
{
    const StoreProductDefinition& product = order.GetProduct()->Definition;
    Write("Processing payouts for: " + product.Id);
    // Checked before anything is given or noted, since HandOut uses the player's record without
    // asking whether it exists.
    if (!ProgressionHandler::Exists() || (needsEvents && !EventManager::Instance))
    {
        Write("Nobody can take the payouts of " + product.Id, Speaks::OfError);
        return false;
    }
    // When the goods are there already, only handing out is skipped: the transaction is still
    // noted and the order still confirmed.
    if (!PaidOrders::Has(order.TransactionId)) // the server's copy may have come meanwhile, with the goods
        HandOut(product, order.TransactionId);
    PaidTransactions::Add(order.TransactionId);
    return true;
}

void IAPManager::HandOut(const StoreProductDefinition& product, const std::string& transactionId)
{
    // Set before the payouts, so that a title's own ProcessEventIAP or ProcessGameSpecificPayout
    // can see whose order it is.
    _order = AwaitedOrders::Find(transactionId);
    for (const StorePayout& payout : product.Payouts)
        Guard([&] { ProcessPayout(product.Id, payout); }, [&] { return "The payout " + payout.Subtype; });
    ProgressionHandler& player = *ProgressionHandler::Instance();
    // The product may be in the set from an earlier order, and is not added twice.
    if (product.IsOneTime && !player.GetOneTimePurchasesHashSet().contains(product.Id))
        player.AddOneTimePurchase(product.Id);
    // This note is what PayOut and PayMissing look for, so both paths share it and an order handed
    // out by one is passed over by the other.
    PaidOrders::Add({transactionId, product.Id});
}

bool IAPManager::PayMissing(const std::vector<PaidOrder>& orders)
{
    const AnalyticsManager::Silence silence;
    const std::vector<StoreProductDefinition> products = StoreCatalogue::Load().GetDefinitions();
    bool isAnyPaid = false;
    // While this is set, ShowLater queues nothing and ProcessPayout leaves out the payouts that
    // only the title knows. It has to be down again before the next ordinary purchase.
    _isPayingMissing = true;
    for (const PaidOrder& order : orders)
    {
        // HandOut notes each order, so this also catches repeats within the list: if A is noted
        // here and the list holds A, B and B, only B is handed out, and once.
        if (PaidOrders::Has(order.TransactionId))
            continue;
        const auto product = std::ranges::find(products, order.ProductId, &StoreProductDefinition::Id);
        // An unknown product is not noted as paid, and doesn't count for the result.
        if (product == products.end())
        {
            Log::Error("The goods of an order are lost: nobody knows the product {}", order.ProductId);
            continue;
        }
        HandOut(*product, order.TransactionId);
        isAnyPaid = true;
    }
    _isPayingMissing = false;
    return isAnyPaid;
}

// Only once the goods are stored: until then the store is the one that remembers.
void IAPManager::Confirm(const StoreOrder& order)
{
    Preferences::Save();
    // Otherwise the order stays open and the store repeats it.
    if (Preferences::IsStoring())
        _storeController->ConfirmPurchase(order);
}

void IAPManager::ProcessPayout(const std::string& productID, const StorePayout& payout)
{
    // The order of the attempts matters: ordinary goods by their subtype, then events, and the
    // title's own payouts last.
    if (const auto goods = ProductGoods::Read(payout.Subtype))
        return ProcessGoods(productID, *goods, payout.GetWholeQuantity());
    if (BelongsToEvent(payout))
        ProcessEventIAP(productID, payout, true);
    else if (!_isPayingMissing && !ProcessGameSpecificPayout(payout))
        Write("Unable to parse payout " + payout.Subtype, Speaks::OfError);
}

void IAPManager::ProcessGoods(const std::string& productID, const ProductGoods& goods, int quantity)
{
    if (goods.Items)
        return ProcessItems(goods, quantity);
    // The quantity is a number of coins or lives, but minutes for infinite lives. The first three
    // cases queue their own reward for the flight; the default one does it here.
    switch (goods.Reward)
    {
    case EventRewardType::Coins: return ProcessCoinPurchase(productID, quantity);
    case EventRewardType::Lives: return ProcessLivesPurchase(productID, quantity);
    case EventRewardType::InfiniteLives: return ProcessInfiniteLivesPurchase(quantity);
    default: GiveReward::Give({goods.Reward, quantity}, "store", productID); ShowLater({goods.Reward, quantity});
    }
}

void IAPManager::ProcessItems(const ProductGoods& goods, int quantity)
{
    // Number 0 stands for all items of the kind.
    const int number = goods.Number;
    // The methods for all items count from 1 and stop before this end. With three items it is 4,
    // which gives 1, 2 and 3; passing the plain count would leave out the last.
    const int end = goods.CountItems() + 1;
    switch (*goods.Items)
    {
    case ItemReward::Kind::Powerup:
        return number ? ProcessPowerupPurchase(number, quantity) : ProcessPowerupsPurchase(end, quantity);
    case ItemReward::Kind::InfinitePowerup:
        return number ? ProcessInfinitePowerupPurchase(number, quantity)
                      : ProcessInfinitePowerupsPurchase(end, quantity);
    case ItemReward::Kind::Booster:
        return number ? ProcessBoosterPurchase(number, quantity) : ProcessBoostersPurchase(end, quantity);
    case ItemReward::Kind::InfiniteBooster:
        return number ? ProcessInfiniteBoosterPurchase(number, quantity)
                      : ProcessInfiniteBoostersPurchase(end, quantity);
    }
}

void IAPManager::TellGame(const std::string& productID)
{
    if (PowerupManager::Instance)
        PowerupManager::Instance->OnIAPUpdateUI();
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD(productID);
}

void IAPManager::ShowLater(const EventRewardParameter& reward) const
{
    // Only queues the picture; the goods are given even where nobody can show them. The flight
    // starts with DistributeRewards.
    if (IAPPurchaseRewardAnimationManager::Instance && !_isPayingMissing)
        IAPPurchaseRewardAnimationManager::Instance->AddRewardParameter(reward);
}

// Each kind of goods.

void IAPManager::ProcessCoinPurchase(const std::string& product, int amount)
{
    ProgressionHandler::Instance()->AddCoins(product, amount, "store");
    ShowLater({EventRewardType::Coins, amount});
}

void IAPManager::ProcessLivesPurchase(const std::string& product, int amount)
{
    ProgressionHandler::Instance()->UpdateLives(product, amount, "store");
    ShowLater({EventRewardType::Lives, amount});
}

void IAPManager::ProcessInfiniteLivesPurchase(int minutes)
{
    ProgressionHandler::Instance()->SetInfiniteEndTime(Stats::INFINITE_LIVES_END_TIME, minutes);
    ShowLater({EventRewardType::InfiniteLives, minutes});
}

void IAPManager::ProcessPowerupPurchase(int powerupNum, int amount)
{
    ProgressionHandler::Instance()->UpdatePowerup(powerupNum, amount);
    ShowLater(AsReward(ItemReward::Kind::Powerup, powerupNum, amount, EventRewardType::Shufflers));
}

void IAPManager::ProcessPowerupsPurchase(int numPowerupsInLibrary, int amount)
{
    // Each powerup gets the full amount: three powerups and an amount of 2 make six in all, queued
    // as three rewards.
    for (int number = 1; number < numPowerupsInLibrary; ++number)
        ProcessPowerupPurchase(number, amount);
}

void IAPManager::ProcessInfinitePowerupPurchase(int powerupNum, int minutes)
{
    // Each powerup has its own end time, under the common name with its number appended.
    ProgressionHandler::Instance()->SetInfiniteEndTime(Stats::INFINITE_POWERUP_END_TIME + std::to_string(powerupNum),
                                                       minutes);
}

void IAPManager::ProcessInfinitePowerupsPurchase(int numPowerupsInLibrary, int minutes)
{
    for (int number = 1; number < numPowerupsInLibrary; ++number)
        ProcessInfinitePowerupPurchase(number, minutes);
}

void IAPManager::ProcessBoosterPurchase(int boosterNum, int amount)
{
    ProgressionHandler::Instance()->UpdateBoost(boosterNum, amount);
    ShowLater(AsReward(ItemReward::Kind::Booster, boosterNum, amount, EventRewardType::DiscoBalls));
}

void IAPManager::ProcessBoostersPurchase(int numBoostersInLibrary, int amount)
{
    for (int number = 1; number < numBoostersInLibrary; ++number)
        ProcessBoosterPurchase(number, amount);
}

void IAPManager::ProcessInfiniteBoosterPurchase(int boosterNum, int minutes)
{
    ProgressionHandler::Instance()->SetInfiniteEndTime(Stats::INFINITE_BOOST_END_TIME + std::to_string(boosterNum),
                                                       minutes);
    // The minutes travel as the quantity of the reward.
    ShowLater(AsReward(ItemReward::Kind::InfiniteBooster, boosterNum, minutes, EventRewardType::InfiniteDiscoBalls));
}

void IAPManager::ProcessInfiniteBoostersPurchase(int numBoostersInLibrary, int minutes)
{
    // The end is exclusive here too, and each booster gets all the minutes.
    for (int number = 1; number < numBoostersInLibrary; ++number)
        ProcessInfiniteBoosterPurchase(number, minutes);
}
}
