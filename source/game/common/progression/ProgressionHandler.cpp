/*
 * Keeps what the player owns in the preferences and brings the outcome of a level there by way of
 * its tally. PrepareToEnterLevel notes the lives and takes one; FinishLevel writes a win into the
 * tally and starts HandleProgression; the meta progression methods pay life, coins and stars out
 * of the tally. Promises bridge the end of the process: PromiseCoins and PromiseWin leave a record
 * in the preferences, which the next start settles, the coins in OnCreated and the win in
 * OnStarted.
 */
#include "ProgressionHandler.h"

#include "InGameStats.h"
#include "NewLivesTimerManager.h"
#include "StatDescriptions.h"
#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/device/Preferences.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/utilities/Sum.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

namespace Common
{
namespace Stats = StatDescriptions;

namespace
{
// Null while there is no InGameStats. GetTally then answers 0 and SetTally drops the value, so
// their callers needn't ask.
StatsCache* Tally()
{
    return InGameStats::Instance ? &InGameStats::Instance->StatsCache : nullptr;
}

int GetTally(const std::string& key)
{
    const StatsCache* tally = Tally();
    return tally ? tally->Get(key, 0) : 0;
}

void SetTally(const std::string& key, int value)
{
    if (StatsCache* tally = Tally())
        tally->Set(key, value);
}

// And what its level knew of the player.
struct PromisedWin
{
    std::string ProgressKey;
    int CoinReward = 0;
    // This and the fields below copy members of the handler that end with the process. The next
    // start needs them to settle the life and the streaks.
    int LivesBefore = 0;
    bool HasTakenLife = false;
    int LivesGrown = 0;
    int BonusWinStreak = 0;
    int TotalWinStreak = 0;

    FIELDS(ProgressKey, CoinReward, LivesBefore, HasTakenLife, LivesGrown, BonusWinStreak, TotalWinStreak)
};
}

void ProgressionHandler::OnCreated()
{
    // A handler that SetInstance turns away must not go on to pay the promised coins.
    if (!SetInstance())
        return;
    TryRemoveRegenerationEndTimePlayerPref();
    PayPromisedCoins();
}

// The tally of a level stands beside it by now.
void ProgressionHandler::OnStarted()
{
    PromisedWin win;
    const std::string stored = GetString(Stats::PROMISED_WIN, "");
    if (stored.empty() || !Json::Read(stored, win))
        return;
    // These have to be back before FinishLevel, as ReturnLife reckons with the lives noted when
    // the level was entered.
    _livesBeforeLevel = win.LivesBefore;
    _hasLevelTakenLife = win.HasTakenLife;
    _livesGrownInLevel = win.LivesGrown;
    _tempCachedBonusWinStreak = win.BonusWinStreak;
    _tempCachedTotalWinStreak = win.TotalWinStreak;
    SetWinStreaks(true);
    FinishLevel(win.ProgressKey, true, win.CoinReward);
}

// The preferences

std::string ProgressionHandler::GetString(const std::string& key, const std::string& defaultVal)
{
    return Preferences::GetText(key, defaultVal);
}

int ProgressionHandler::GetInt(const std::string& key, int defaultVal)
{
    return Preferences::GetInteger(key, defaultVal);
}

bool ProgressionHandler::GetBool(const std::string& key, bool defaultVal)
{
    // Truth values are kept as integers: SetBool writes 1 or 0, and anything above 0 reads as
    // true.
    return GetInt(key, defaultVal) > 0;
}

DateTime ProgressionHandler::GetDate(const std::string& key)
{
    return DateTime::FromText(GetString(key, "0")).value_or(DateTime{});
}

void ProgressionHandler::SetString(const std::string& key, const std::string& val)
{
    Preferences::SetText(key, val);
}

void ProgressionHandler::SetInt(const std::string& key, int val)
{
    Preferences::SetInteger(key, val);
}

void ProgressionHandler::SetBool(const std::string& key, bool val)
{
    SetInt(key, val);
}

// Coins and stars

int ProgressionHandler::GetNumCoins() const
{
    // Until a balance is stored, the starting coins count as one: with 1000 of them, earning 50
    // stores 1050.
    return GetInt(Stats::NUM_COINS, _startingCoins);
}

void ProgressionHandler::AddCoins(const std::string& source, int coinsToAdd, const std::string& FromWhere)
{
    // Nothing is written or reported for 0, so callers can pass on an empty tally or a missing
    // promise.
    if (coinsToAdd == 0)
        return;
    const int balance = Sum(GetNumCoins(), coinsToAdd);
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEarnVirtualCurrency(source, COINS, coinsToAdd, balance, FromWhere);
    SetInt(Stats::NUM_COINS, balance);
}

void ProgressionHandler::SpendCoins(const std::string& source, int coinsToSpend, const std::string& FromWhere)
{
    // A price above the balance changes nothing, and the caller isn't told: 500 coins and a price
    // of 900 give -400, and the method returns.
    const int balance = GetNumCoins() - coinsToSpend;
    if (coinsToSpend == 0 || balance < 0)
        return;
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendSpendVirtualCurrency(source, COINS, coinsToSpend, balance, FromWhere);
    SetInt(Stats::NUM_COINS, balance);
    SetTally(Stats::NUM_COINS_SPENT, GetTally(Stats::NUM_COINS_SPENT) + coinsToSpend);
}

int ProgressionHandler::GetNumStars() const
{
    return GetInt(Stats::NUM_STARS, _startingStars);
}

void ProgressionHandler::AddStars(const std::string& source, int starsToAdd)
{
    if (starsToAdd == 0)
        return;
    const int balance = Sum(GetNumStars(), starsToAdd);
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEarnVirtualCurrency(source, STARS, starsToAdd, balance, "");
    SetInt(Stats::NUM_STARS, balance);
}

void ProgressionHandler::SpendStars(int starsToSpend, const std::string& source)
{
    const int balance = GetNumStars() - starsToSpend;
    if (starsToSpend == 0 || balance < 0)
        return;
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendSpendVirtualCurrency(source, STARS, starsToSpend, balance, "");
    SetInt(Stats::NUM_STARS, balance);
}

int ProgressionHandler::GetCoinsCacheValue() const
{
    return GetTally(COIN_CACHE);
}

void ProgressionHandler::AddToCoinCache(int amount)
{
    SetTally(COIN_CACHE, GetCoinsCacheValue() + amount);
}

void ProgressionHandler::RemoveFromCoinCache(int amount)
{
    // Taking 30 from a cache of 20 leaves 0, not -10.
    SetTally(COIN_CACHE, std::max(0, GetCoinsCacheValue() - amount));
}

void ProgressionHandler::ClearCoinCache()
{
    SetTally(COIN_CACHE, 0);
}

// Levels

std::string ProgressionHandler::GetProgressKey(const std::string& gameMode)
{
    // Capitals make "Match3" and "match3" share one count.
    return Utilities::ToUpper(gameMode) + Stats::LEVELS_COMPLETED_SUFFIX;
}

int ProgressionHandler::GetLevelsCompleted(const std::string& gameMode) const
{
    return std::max(GetInt(GetProgressKey(gameMode), 0), 0);
}

void ProgressionHandler::SetLevelsCompleted(const std::string& gameMode, int levels)
{
    SetInt(GetProgressKey(gameMode), levels);
}

int ProgressionHandler::GetMaxLevel(const std::string&) const
{
    // The mode plays no part: all share one maximum, taken from the config or, without one, from
    // the defaults of its type.
    return _gameLevelsConfig ? _gameLevelsConfig->MaxLevel : GameLevelsConfigScriptableObject{}.MaxLevel;
}

int ProgressionHandler::Debug_GetMaxLevel() const
{
    return _gameLevelsConfig ? _gameLevelsConfig->DebugMaxLevel : GameLevelsConfigScriptableObject{}.DebugMaxLevel;
}

bool ProgressionHandler::IsInRandomMode(const std::string& gameMode)
{
    if (!_doRandomMode)
        return false;
    // It is the next level that counts. With a maximum of 100, 99 completed levels still lead to
    // level 100, and 100 completed ones to random mode.
    if (GetLevelsCompleted(gameMode) + 1 > GetMaxLevel(gameMode))
        return true;
    SetStartedRandomMode(gameMode, false);
    return false;
}

void ProgressionHandler::SetRandomLevel(const std::string& gameMode)
{
    SetInt(Stats::RANDOM_LEVEL, DrawRandomLevel(gameMode));
}

int ProgressionHandler::DrawRandomLevel(const std::string& gameMode) const
{
    // With a maximum of 5 and levels 2 and 4 excluded, the draw is among 1, 3 and 5. A maximum
    // below 1 leaves the list empty as well; the range then becomes 1 to 1.
    std::vector<int> levels;
    for (int level = 1; level <= GetMaxLevel(gameMode); ++level)
        if (!_gameLevelsConfig || !std::ranges::count(_gameLevelsConfig->ExcludedLevelIndices, level))
            levels.push_back(level);
    // With every level excluded, any of them is better than none.
    return levels.empty() ? Random::Play().Integer(1, std::max(1, GetMaxLevel(gameMode))) : Random::Play().Pick(levels);
}

int ProgressionHandler::GetRandomLevel() const
{
    return std::max(GetInt(Stats::RANDOM_LEVEL, 1), 1);
}

void ProgressionHandler::SetStartedRandomMode(const std::string& gameMode, bool started)
{
    SetBool(gameMode + "_" + Stats::STARTED_RANDOM_MODE, started);
}

bool ProgressionHandler::GetStartedRandomMode(const std::string& gameMode) const
{
    return GetInt(gameMode + "_" + Stats::STARTED_RANDOM_MODE, 0) == 1;
}

void ProgressionHandler::PrepareToEnterLevel(const std::string& gameMode, const std::string& source)
{
    _hasPlayedLevelThisSession = true;
    SetString(Stats::LAST_GAME_MODE, gameMode);
    // Noted before the life is taken, because UpdateLives may take none: going from 5 to 4 sets
    // _hasLevelTakenLife, staying at 5 doesn't. ReturnLife needs both later.
    _livesBeforeLevel = GetNumLives();
    UpdateLives(source, -1);
    _hasLevelTakenLife = GetNumLives() < _livesBeforeLevel;
    _livesGrownInLevel = 0;
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState();
}

void ProgressionHandler::ReturnFromUnopenedLevel()
{
    // Without this check a level entered on infinite lives would give back a life that it never
    // took.
    if (_hasLevelTakenLife)
        UpdateLives("unopened_level", 1);
    RestoreWinStreaks();
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState();
}

std::string ProgressionHandler::GetLastGameMode() const
{
    return GetString(Stats::LAST_GAME_MODE, "");
}

bool ProgressionHandler::IsPlayingMatch3() const
{
    const std::string mode = GetLastGameMode();
    // No stored mode, as before the first level, counts as match-3.
    return mode.empty() || mode == "Match3";
}

void ProgressionHandler::FinishLevel(const std::string& progressKey, bool hasWon, int coinReward)
{
    // The promise goes whichever way the level ended. If it stayed, the next start would finish
    // the level as won, even a lost one.
    TakeBackWin();
    // Star and life are set to 1, so telling them twice does no harm, but the coin reward is added
    // to the tally. The mark keeps a win that has been counted from adding it again.
    if (hasWon && !GetTally(Stats::WIN_IS_COUNTED))
    {
        SetTally(progressKey, 1);
        SetTally(Stats::NUM_STARS, 1);
        SetTally(Stats::NUM_LIVES, 1); // the one that the level took
        SetTally(Stats::NUM_COINS, GetTally(Stats::NUM_COINS) + coinReward);
    }
    // The task isn't awaited. Whatever must have changed when FinishLevel returns has to be done
    // before HandleProgression first waits.
    HandleProgression();
}

void ProgressionHandler::UpdateMetaProgression()
{
    // PayTally marks what it has paid, but the life and the star have no such mark here, so a
    // second call for the same win would give them again.
    ReturnLife("level");
    PayTally("level");
    AddStars("level", GetTally(Stats::NUM_STARS));
}

void ProgressionHandler::UpdateEndOfContentMetaProgression()
{
    ReturnLife("end_of_content");
    PayTally("end_of_content");
}

void ProgressionHandler::UpdateCoinMeta()
{
    PayTally("misc");
    // Once the coins are paid the promise is set to 0, so that the next start doesn't pay them
    // too.
    PromiseCoins(0);
}

// The tally's coins are those that the level has earned so far, paid or not.
void ProgressionHandler::PayTally(const std::string& source)
{
    // With 60 coins earned and 40 paid, 20 are added and the mark moves to 60; a second call finds
    // nothing left. The difference is negative while coins paid in advance haven't reached the
    // tally.
    const int unpaid = GetTally(Stats::NUM_COINS) - GetTally(Stats::NUM_COINS_PAID);
    if (unpaid <= 0)
        return;
    AddCoins(source, unpaid);
    SetTally(Stats::NUM_COINS_PAID, GetTally(Stats::NUM_COINS));
}

void ProgressionHandler::PayCoinsInAdvance(int coins)
{
    AddCoins("level", coins);
    // Just the mark moves, not the coins earned. With 50 earned and paid, 30 in advance set it to
    // 80, and PayTally adds nothing until the tally goes beyond 80.
    SetTally(Stats::NUM_COINS_PAID, GetTally(Stats::NUM_COINS_PAID) + coins);
}

void ProgressionHandler::PromiseCoins(int coins)
{
    // A new promise replaces the former one, so the caller passes the whole sum still owed.
    SetInt(Stats::PROMISED_COINS, coins);
}

void ProgressionHandler::PromiseWin(const std::string& progressKey, int coinReward)
{
    // The values are matched by position, so their order must stay that of the fields in
    // PromisedWin.
    SetString(Stats::PROMISED_WIN,
              Json::Write(PromisedWin{progressKey, coinReward, _livesBeforeLevel, _hasLevelTakenLife,
                                      _livesGrownInLevel, _tempCachedBonusWinStreak, _tempCachedTotalWinStreak}));
}

void ProgressionHandler::TakeBackWin()
{
    Preferences::Delete(Stats::PROMISED_WIN);
}

void ProgressionHandler::PayPromisedCoins()
{
    // A missing promise reads as 0, which AddCoins passes over. Deleting the key afterwards keeps
    // it from being paid twice.
    AddCoins("level", GetInt(Stats::PROMISED_COINS, 0));
    Preferences::Delete(Stats::PROMISED_COINS);
}

// Unless it has grown back to the full meanwhile. Lives that were bought count on top, before the level and during it.
void ProgressionHandler::ReturnLife(const std::string& source)
{
    // What the player would have without lives bought during the level. Entering with 5 of 5 gives
    // 4, so the life comes back; if one has grown meanwhile it is 5, and none does. Entering with
    // 7 gives 6, which is below 7, so a bought life comes back too. After a lost level the tally
    // holds no life, and 0 is added.
    const int ownLives = _livesBeforeLevel - 1 + _livesGrownInLevel;
    if (_hasLevelTakenLife && ownLives < std::max(GetMaxLives(), _livesBeforeLevel))
        UpdateLives(source, GetTally(Stats::NUM_LIVES));
}

// Purchases, hints, friends

void ProgressionHandler::AddOneTimePurchase(const std::string& productID)
{
    const std::string purchases = GetOneTimePurchases();
    // The IDs are joined by commas, so an ID must not contain one. A product added twice stands
    // twice in this text, but once in the set.
    SetString(Stats::ONE_TIME_PURCHASES, purchases.empty() ? productID : purchases + SAVE_STRING_DELIMITER + productID);
}

std::string ProgressionHandler::GetOneTimePurchases() const
{
    return GetString(Stats::ONE_TIME_PURCHASES, "");
}

std::set<std::string> ProgressionHandler::GetOneTimePurchasesHashSet() const
{
    std::set<std::string> products;
    const std::string purchases = GetOneTimePurchases();
    if (purchases.empty())
        return products;
    std::size_t start = 0;
    // The loop takes each ID that has a comma behind it; the last one has none and is added after
    // it. For "a,b" the loop finds "a" and the line below it "b".
    for (std::size_t end; (end = purchases.find(SAVE_STRING_DELIMITER, start)) != std::string::npos; start = end + 1)
        products.insert(purchases.substr(start, end - start));
    products.insert(purchases.substr(start));
    return products;
}

void ProgressionHandler::SetHintsEnabled(bool enabled)
{
    SetBool(Stats::HINTS_ENABLED, enabled);
}

bool ProgressionHandler::GetHintsEnabled() const
{
    return GetBool(Stats::HINTS_ENABLED, true);
}

void ProgressionHandler::SetReferAFriendTime(DateTime referAFriendTime)
{
    SetString(Stats::REFER_A_FRIEND_TIME, referAFriendTime.ToText());
}

DateTime ProgressionHandler::GetReferAFriendTime() const
{
    return GetDate(Stats::REFER_A_FRIEND_TIME);
}

void ProgressionHandler::OnPlayerChanged()
{
    // The preferences are the new player's by now, so a promise found there is paid to him. The
    // streaks and the start time remembered in this object were the former one's and must not pass
    // over.
    PayPromisedCoins();
    ResetCachedWinStreaks();
    _cachedLivesRegenStartTime = {};
}

Task<> ProgressionHandler::SavePlayerToCloud()
{
    CloudServiceHandler* cloud = CloudServiceHandler::Instance;
    // A finished task is returned, so callers can await it without asking whether there is a
    // server.
    if (!cloud || !cloud->CloudIOService)
        return Task<>::Of();
    // A copy on the server that this device doesn't know is taken over, not written over.
    return cloud->CloudIOService->SaveDataBySubscriberKeysAsync({"STATS"}, true, false, true);
}
}
