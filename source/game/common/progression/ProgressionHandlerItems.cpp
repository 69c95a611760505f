// Boosters and powerups.

#include "ProgressionHandler.h"

#include "GameModeSettings.h"
#include "InGameStats.h"
#include "StatDescriptions.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/utilities/Sum.h"

#include <algorithm>

namespace Common
{
namespace Stats = StatDescriptions;

namespace
{
// The number follows the key with nothing between them, so NUM_BOOST and 2 give "NUM_BOOST2".
// Stocks, unlock flags and infinite end times are all looked up through this form; changing it
// would cut players off from what is already stored.
std::string Numbered(const std::string& key, int number)
{
    return key + std::to_string(number);
}

// What the last mode's library calls the item; its key when there is no such item.
std::string FindItemID(const ProgressionHandler& handler, ItemInfos BoosterAndPowerupGameModeLibrary::*items,
                       const std::string& key, int number)
{
    const std::string lastMode = handler.GetLastGameMode();
    const auto* library =
        GameModeSettings::GetBoosterAndPowerupGameModeSettings(lastMode.empty() ? "Match3" : lastMode);
    // Numbers count from 1 and the library from 0. With three items, 1 to 3 pick indices 0 to 2,
    // while 0 or 4 falls back to a name such as "NUM_BOOST4". The null test has to come first,
    // since the size is read through the pointer.
    if (!library || number < 1 || number > std::ssize(library->*items))
        return Numbered(key, number);
    return (library->*items)[number - 1].ItemID;
}

void CountInLevel(const std::string& key, int value)
{
    // Without an InGameStats instance there is no tally to write to, and the use goes uncounted.
    if (InGameStats::Instance)
        InGameStats::Instance->StatsCache.Set(key, value);
}
}

int ProgressionHandler::GetBoostCount(int boosterNum) const
{
    return GetInt(Numbered(Stats::NUM_BOOST, boosterNum), 0);
}

int ProgressionHandler::GetPowerupCount(int powerupNum) const
{
    return GetInt(Numbered(Stats::NUM_POWERUP, powerupNum), 0);
}

void ProgressionHandler::UpdateBoost(int boostNum, int boostsToAdd)
{
    // The stock stops at zero: 2 in hand and a change of -5 store 0, yet analytics is still told
    // that 5 were used.
    const int total = std::max(0, Sum(GetBoostCount(boostNum), boostsToAdd));
    SetInt(Numbered(Stats::NUM_BOOST, boostNum), total);
    if (!AnalyticsManager::Instance)
        return;
    // A change of zero is stored but not reported. Uses are negated because the amount goes out as
    // a positive number either way.
    if (boostsToAdd > 0)
        AnalyticsManager::Instance->SendGainBooster(AnalyticParams::MAIN_GAME_SOURCE, BoostNumberToItemID(boostNum),
                                                    boostsToAdd, total);
    else if (boostsToAdd < 0)
        AnalyticsManager::Instance->SendUseBooster(AnalyticParams::MAIN_GAME_SOURCE, BoostNumberToItemID(boostNum),
                                                   -boostsToAdd, total);
}

void ProgressionHandler::UpdatePowerup(int powerupNum, int powerupsToAdd)
{
    const int total = std::max(0, Sum(GetPowerupCount(powerupNum), powerupsToAdd));
    SetInt(Numbered(Stats::NUM_POWERUP, powerupNum), total);
    if (!AnalyticsManager::Instance)
        return;
    const std::string item = PowerupNumberToItemID(powerupNum);
    if (powerupsToAdd > 0)
        AnalyticsManager::Instance->SendGainPowerup(AnalyticParams::MAIN_GAME_SOURCE, item, powerupsToAdd, total);
    else if (powerupsToAdd < 0)
        AnalyticsManager::Instance->SendUsePowerup(AnalyticParams::MAIN_GAME_SOURCE, item, -powerupsToAdd, total);
}

void ProgressionHandler::UseBoost(int boostNum, int numToUse)
{
    CountInLevel(Numbered(Stats::NUM_BOOST, boostNum), numToUse);
    // While this booster's infinite time runs, the stock stays as it is; only the level's tally
    // above records the use.
    if (HasInfiniteTimeExpired(Numbered(Stats::INFINITE_BOOST_END_TIME, boostNum)))
        UpdateBoost(boostNum, -numToUse);
}

Task<> ProgressionHandler::UsePowerup(int powerupNum, int numToUse)
{
    CountInLevel(Numbered(Stats::NUM_POWERUP, powerupNum), numToUse);
    // The stock is lowered before the save starts, so that the save can carry the new count.
    UpdatePowerup(powerupNum, -numToUse);
    return SavePlayerToCloud();
}

Task<> ProgressionHandler::UnlockBoost(int boosterNum, int boostsToAward)
{
    const std::string key = Numbered(Stats::UNLOCKED_BOOST, boosterNum);
    // A flag of 1 means the award was already given, so a repeated call adds nothing and starts no
    // save.
    if (GetInt(key, 0) == 1)
        return Task<>::Of();
    SetInt(key, 1);
    UpdateBoost(boosterNum, boostsToAward);
    return SavePlayerToCloud();
}

Task<> ProgressionHandler::UnlockPowerup(int powerupNum, int powerupsToAward)
{
    const std::string key = Numbered(Stats::UNLOCKED_POWERUP, powerupNum);
    if (GetInt(key, 0) == 1)
        return Task<>::Of();
    SetInt(key, 1);
    UpdatePowerup(powerupNum, powerupsToAward);
    return SavePlayerToCloud();
}

// The ID depends on the last game mode, so one number can name different items over time. Stock is
// therefore kept by number, and the ID serves the analytics calls.
std::string ProgressionHandler::BoostNumberToItemID(int boostNum) const
{
    return FindItemID(*this, &BoosterAndPowerupGameModeLibrary::BoosterLibrary, Stats::NUM_BOOST, boostNum);
}

std::string ProgressionHandler::PowerupNumberToItemID(int powerupNum) const
{
    return FindItemID(*this, &BoosterAndPowerupGameModeLibrary::PowerupLibrary, Stats::NUM_POWERUP, powerupNum);
}
}
