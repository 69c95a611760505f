// How what was paid for reaches the player.

#include "IAPManager.h"

#include "IAPProductSubtypes.h"
#include "IAPPurchaseRewardAnimationManager.h"
#include "PaidTransactions.h"
#include "ProductRewards.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/items/PowerupManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/dialogs/IAPDialogsController.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/GiveReward.h"

#include <algorithm>

namespace Common
{
namespace
{
namespace Stats = StatDescriptions;
using Subtypes = IAPProductSubtypes;

constexpr double WaitStep = 0.05;

std::string GetTimeOfDay()
{
    const DateTime::Parts now = Clock::GetUtcNow().GetParts();
    // Hours run from 1 to 12: 0 becomes 12 AM, 12 stays 12 PM and 13 becomes 1 PM.
    const int hour = now.Hour % 12 == 0 ? 12 : now.Hour % 12;
    return fmt::format("{:02}:{:02}:{:02} {}", hour, now.Minute, now.Second, now.Hour < 12 ? "AM" : "PM");
}

// The reward of an item by its number; the last one stands for all that follow.
template <std::size_t Count>
EventRewardType TypeOfItem(const EventRewardType (&types)[Count], int number)
{
    // With four types, number 2 gives types[1], while 4, 7 and also 0 give types[3], so the index
    // stays inside the array.
    return number >= 1 && number < static_cast<int>(Count) ? types[number - 1] : types[Count - 1];
}

EventRewardType TypeOfPowerup(int number)
{
    using enum EventRewardType;
    return TypeOfItem({Hammers, HorizontalSweepers, VerticalSweepers, Shufflers}, number);
}

EventRewardType TypeOfBooster(int number)
{
    using enum EventRewardType;
    return TypeOfItem({Rockets, Bombs, DiscoBalls}, number);
}

EventRewardType TypeOfInfiniteBooster(int number)
{
    using enum EventRewardType;
    return TypeOfItem({InfiniteRockets, InfiniteBombs, InfiniteDiscoBalls}, number);
}

bool BelongsToEvent(const StorePayout& payout)
{
    // These payouts need the EventManager, so an order that holds one waits for it and is refused
    // without it.
    return payout.Type == StorePayout::Kind::Other;
}
}

// Takes one order from waiting through handing out to the store's confirmation. The order comes by
// value, since the coroutine still needs it after its pauses, when the caller's own may be gone.
Task<> IAPManager::ProcessPayouts(StoreOrder order)
{
    const std::string productID = order.GetProduct()->Definition.Id;
    const bool needsEvents = std::ranges::any_of(order.GetProduct()->Definition.Payouts, &BelongsToEvent);
    co_await WaitForOthers(needsEvents);
    const bool isHandedOut = PayOut(order, needsEvents);
    // Done for a refused order too, so that it no longer counts as in work when the store repeats
    // it.
    _transactionsInWork.erase(order.TransactionId);
    if (!isHandedOut)
        co_return;
    // Comes before the screens are told and before the slow cloud save, so that neither stands
    // between the stored goods and the confirmation.
    Confirm(order);
    Guard([&] { TellGame(productID); }, [] { return "What follows a payout"; });
    Write("<color=green>Process purchase complete</color>");
    co_await ProgressionHandler::Instance()->SavePlayerToCloud();
}

// The server's copy of the player may still be on its way, and would undo what was added before it came.
Task<> IAPManager::WaitForOthers(bool needsEvents)
{
    // A missing handler counts as ready, or the wait would have no end where there is none. PayOut
    // looks again for the EventManager and refuses an order that needs it.
    const auto isReady = [needsEvents]
    {
        return (!CloudServiceHandler::Instance || CloudServiceHandler::Instance->Initialized) &&
               (!needsEvents || !EventManager::Instance || EventManager::Instance->IsInitialized());
    };
    if (isReady())
        co_return;
    Write("Waiting for cloud save to connect " + GetTimeOfDay());
    // Asks again every 0.05 seconds, without a time limit. The test is made anew after each pause,
    // because the instances may come or go meanwhile.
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
    // Checked before anything is handed out, so a refused order leaves no trace in the player's
    // record and can be repeated whole.
    if (!ProgressionHandler::Exists() || (needsEvents && !EventManager::Instance))
    {
        Write("Nobody can take the payouts of " + product.Id, Speaks::OfError);
        return false;
    }
    if (!PaidOrders::Has(order.TransactionId)) // the server's copy may have come meanwhile, with the goods
        HandOut(product, order.TransactionId);
    // Reached as well when PaidOrders already knew the order. Returning true then lets
    // ProcessPayouts confirm it without giving the goods twice.
    PaidTransactions::Add(order.TransactionId);
    return true;
}

// The common path of new orders and of those made up for by PayMissing. It does not ask whether
// the order was paid before: the caller must check PaidOrders::Has first, or the goods are added
// again.
void IAPManager::HandOut(const StoreProductDefinition& product, const std::string& transactionId)
{
    for (const StorePayout& payout : product.Payouts)
        Guard([&] { ProcessPayout(product.Id, payout); }, [&] { return "The payout " + payout.Subtype; });
    ProgressionHandler& player = *ProgressionHandler::Instance();
    if (product.IsOneTime && !player.GetOneTimePurchasesHashSet().contains(product.Id))
        player.AddOneTimePurchase(product.Id);
    // Recorded after the payouts, in the same record that PaidOrders::Has reads. From here on the
    // same transaction is passed over.
    PaidOrders::Add({transactionId, product.Id});
}

// Hands out those of the given orders that the present record lacks, and tells whether there were
// any. An order listed twice is paid once, for HandOut records it before the loop comes to the
// second. The store is not involved: nothing is confirmed here.
bool IAPManager::PayMissing(const std::vector<PaidOrder>& orders)
{
    // Lives until the method returns, so it spans every HandOut of the loop.
    const AnalyticsManager::Silence silence;
    const std::vector<StoreProductDefinition> products = StoreCatalogue::Load().GetDefinitions();
    bool isAnyPaid = false;
    // Read further down the call chain: ShowLater then queues no animation, and ProcessPayout
    // leaves out what is specific to the game. It must be false again before the next ordinary
    // order.
    _isPayingMissing = true;
    for (const PaidOrder& order : orders)
    {
        if (PaidOrders::Has(order.TransactionId))
            continue;
        const auto product = std::ranges::find(products, order.ProductId, &StoreProductDefinition::Id);
        if (product == products.end())
        {
            // The order is not added to PaidOrders, so a later call with the same list tries it
            // again, perhaps with a catalogue that knows the product.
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
    // Save comes first, and IsStoring is asked after it. When storing does not work the order
    // stays unconfirmed, and the goods can still be had from the store.
    Preferences::Save();
    if (Preferences::IsStoring())
        _storeController->ConfirmPurchase(order);
}

// Offers the subtype to one reader after the other, and the first that returns true ends the
// search. Plain goods come first, then numbered items, then rewards with an icon. What is left
// goes to the event or to the game itself.
void IAPManager::ProcessPayout(const std::string& productID, const StorePayout& payout)
{
    const int quantity = payout.GetWholeQuantity();
    if (ProcessGoods(productID, payout.Subtype, quantity) || ProcessSingleItem(payout.Subtype, quantity) ||
        ProcessReward(productID, payout.Subtype, quantity))
        return;
    if (BelongsToEvent(payout))
        ProcessEventIAP(productID, payout, true);
    else if (!_isPayingMissing && !ProcessGameSpecificPayout(payout))
        Write("Unable to parse payout " + payout.Subtype, Speaks::OfError);
}

bool IAPManager::ProcessGoods(const std::string& productID, const std::string& subtype, int quantity)
{
    // Without such settings both sizes are 0, the bounds passed below are 1, and the loops over
    // the items do nothing.
    const auto* library = GameModeSettings::GetFirstBoosterAndPowerupGameModeSettings();
    const int boosters = library ? static_cast<int>(library->BoosterLibrary.size()) : 0;
    const int powerups = library ? static_cast<int>(library->PowerupLibrary.size()) : 0;
    // The subtype must match as a whole here, so "Boost2" falls through to ProcessSingleItem. The
    // bounds are one more than the library's size because the loops stop below them: three
    // boosters give 4, which pays numbers 1, 2 and 3.
    if (subtype == Subtypes::SUBTYPE_COINS)
        ProcessCoinPurchase(productID, quantity);
    else if (subtype == Subtypes::SUBTYPE_POWERUPS)
        ProcessPowerupsPurchase(powerups + 1, quantity);
    else if (subtype == Subtypes::SUBTYPE_INFINITEPOWERUPS)
        ProcessInfinitePowerupsPurchase(powerups + 1, quantity);
    else if (subtype == Subtypes::SUBTYPE_BOOSTS)
        ProcessBoostersPurchase(boosters + 1, quantity);
    else if (subtype == Subtypes::SUBTYPE_INFINITEBOOSTS)
        ProcessInfiniteBoostersPurchase(boosters + 1, quantity);
    else if (subtype == Subtypes::SUBTYPE_LIVES)
        ProcessLivesPurchase(productID, quantity);
    else if (subtype == Subtypes::SUBTYPE_INFINITELIVES)
        ProcessInfiniteLivesPurchase(quantity);
    else
        return false;
    return true;
}

// "InfinitePowerup2": the infinite ones first, for their names hold the others.
bool IAPManager::ProcessSingleItem(const std::string& subtype, int quantity)
{
    // The test for empty must stay in front, as back() on an empty string is undefined.
    if (subtype.empty() || subtype.back() < '0' || subtype.back() > '9')
        return false;
    // One character is read: "Boost2" gives 2 and goes to ProcessBoosterPurchase. Numbers above 9
    // cannot be written this way.
    const int number = subtype.back() - '0';
    const auto contains = [&subtype](const char* name) { return subtype.find(name) != std::string::npos; };
    if (contains(Subtypes::SUBTYPE_INFINITEPOWERUP))
        ProcessInfinitePowerupPurchase(number, quantity);
    else if (contains(Subtypes::SUBTYPE_POWERUP))
        ProcessPowerupPurchase(number, quantity);
    else if (contains(Subtypes::SUBTYPE_INFINITEBOOST))
        ProcessInfiniteBoosterPurchase(number, quantity);
    else if (contains(Subtypes::SUBTYPE_BOOST))
        ProcessBoosterPurchase(number, quantity);
    else
        return false;
    return true;
}

// What events know as well: "x2Multiplier".
bool IAPManager::ProcessReward(const std::string& productID, const std::string& subtype, int quantity)
{
    // Empty for an unknown name, for a reward without an icon and for Custom, so those go on to
    // the event or the game.
    const auto type = FindReward(subtype);
    if (!type)
        return false;
    GiveReward::Give({*type, quantity}, "store", productID);
    ShowLater(*type, quantity);
    return true;
}

void IAPManager::TellGame(const std::string& productID)
{
    // Either of the two may be missing at the moment; the goods are in the record already, so
    // there is nothing to make up for.
    if (PowerupManager::Instance)
        PowerupManager::Instance->OnIAPUpdateUI();
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD(productID);
}

void IAPManager::ShowLater(EventRewardType type, int quantity) const
{
    // For show alone: the callers have added the goods before. Without the manager the picture is
    // simply left out.
    if (IAPPurchaseRewardAnimationManager::Instance && !_isPayingMissing)
        IAPPurchaseRewardAnimationManager::Instance->AddRewardParameter({type, quantity});
}

// Each kind of goods.

void IAPManager::ProcessCoinPurchase(const std::string& product, int amount)
{
    ProgressionHandler::Instance()->AddCoins(product, amount, "store");
    ShowLater(EventRewardType::Coins, amount);
}

void IAPManager::ProcessLivesPurchase(const std::string& product, int amount)
{
    ProgressionHandler::Instance()->UpdateLives(product, amount, "store");
    ShowLater(EventRewardType::Lives, amount);
}

void IAPManager::ProcessInfiniteLivesPurchase(int minutes)
{
    // For the infinite goods the payout's quantity is a number of minutes, not of pieces.
    ProgressionHandler::Instance()->SetInfiniteEndTime(Stats::INFINITE_LIVES_END_TIME, minutes);
    ShowLater(EventRewardType::InfiniteLives, minutes);
}

void IAPManager::ProcessPowerupPurchase(int powerupNum, int amount)
{
    ProgressionHandler::Instance()->UpdatePowerup(powerupNum, amount);
    // The number picks the picture as well: 2 shows HorizontalSweepers, and anything from 4 on
    // shows Shufflers.
    ShowLater(TypeOfPowerup(powerupNum), amount);
}

void IAPManager::ProcessPowerupsPurchase(int numPowerupsInLibrary, int amount)
{
    // The bound itself is left out, so callers pass the size of the library plus one. Each item
    // gets the full amount; it is not shared out.
    for (int number = 1; number < numPowerupsInLibrary; ++number)
        ProcessPowerupPurchase(number, amount);
}

void IAPManager::ProcessInfinitePowerupPurchase(int powerupNum, int minutes)
{
    // Each powerup has an end time of its own: the number is appended to the name of the stat, so
    // number 2 does not touch number 1.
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
    ShowLater(TypeOfBooster(boosterNum), amount);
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
    // Minutes again, so the parameter shown carries the same unit as the end time set above.
    ShowLater(TypeOfInfiniteBooster(boosterNum), minutes);
}

void IAPManager::ProcessInfiniteBoostersPurchase(int numBoostersInLibrary, int minutes)
{
    for (int number = 1; number < numBoostersInLibrary; ++number)
        ProcessInfiniteBoosterPurchase(number, minutes);
}
}
