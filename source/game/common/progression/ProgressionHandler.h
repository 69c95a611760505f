#pragma once

#include "GameLevelsConfigScriptableObject.h"
#include "KnowsPlayer.h"
#include "ProfileStatType.h"
#include "engine/core/DateTime.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Task.h"
#include "game/common/singletons/MonoBehaviourSingleton.h"

#include <set>

namespace Common
{
struct DebugInt
{
    std::string Key;
    int Val = 0;
    FIELDS(Key, Val)
};
struct DebugString
{
    std::string Key;
    std::string Val;
    FIELDS(Key, Val)
};
struct DebugBool
{
    std::string Key;
    bool Val = false;
    FIELDS(Key, Val)
};

// What the player owns, and every way in which it changes: coins, stars, lives, boosters, powerups, infinite timers,
// levels completed, win streaks. All of it stands in the preferences and is read and written there each time, so nothing
// is lost with the process. Only one date is also remembered here, as it then counts as known in this run.
class ProgressionHandler : public MonoBehaviourSingleton<ProgressionHandler>, public KnowsPlayer
{
public:
    static inline const std::string COINS = "Coins";
    static inline const std::string STARS = "Stars";
    static inline const std::string HEARTS = "Hearts";
    static inline const std::string COIN_CACHE = "CoinsCache";
    static constexpr char SAVE_STRING_DELIMITER = ',';

    bool UseWinStreaks = false;

    // Every mode ends its levels here, once they are decided and before anything celebrates: what the player owns has
    // changed when it returns. Coins that only the celebration brings are added later. A lost level may be continued,
    // and won after all; a win counts once, however often it is told.
    void FinishLevel(const std::string& progressKey, bool hasWon, int coinReward = 0);
    virtual Task<> HandleProgression() = 0; // by the level's tally
    virtual bool WasGameWon() = 0;
    virtual void UpdateMetaProgression();
    virtual void UpdateEndOfContentMetaProgression();
    virtual void UpdateCoinMeta();
    // The coins of a celebration that has begun. Promised ones are paid by the next start, should the game end before it
    // does; those paid in advance are not paid again when they reach the tally.
    void PromiseCoins(int coins);
    void PayCoinsInAdvance(int coins);
    // A level whose goals are met, but whose end may yet change: the next start finishes it as won, should the game end
    // before FinishLevel.
    void PromiseWin(const std::string& progressKey, int coinReward);
    void TakeBackWin();

    // Before a level: takes a life and remembers the mode.
    void PrepareToEnterLevel(const std::string& gameMode, const std::string& source);
    void ReturnFromUnopenedLevel();      // which couldn't be loaded: it costs neither the life nor the streaks
    std::string GetLastGameMode() const; // "" before the first level
    // Streaks and the jam session are those of match-3; the levels of other modes leave them as they are.
    bool IsPlayingMatch3() const;
    bool HasPlayedLevelThisSession() const { return _hasPlayedLevelThisSession; }

    // Coins and stars. What can't be paid is not spent.
    int GetNumCoins() const;
    void AddCoins(const std::string& source, int coinsToAdd, const std::string& FromWhere = "");
    void SpendCoins(const std::string& source, int coinsToSpend, const std::string& FromWhere = "");
    int GetNumStars() const;
    void AddStars(const std::string& source, int starsToAdd);
    void SpendStars(int starsToSpend, const std::string& source);

    // Coins on their way to the balance, kept with the level's tally.
    int GetCoinsCacheValue() const;
    void AddToCoinCache(int amount);
    void RemoveFromCoinCache(int amount);
    void ClearCoinCache();

    // Lives. They come back one by one while below the maximum; infinite ones are never lost.
    int GetNumLives() const;
    int GetMaxLives() const;
    int RefillLivesCost() const { return _refillLivesCost; }
    bool CanAffordLivesRegen() const;
    void UpdateLives(const std::string& source, int livesToAdd, const std::string& FromWhere = "");
    void AddLivesWithMaximum(int livesToAdd, const std::string& source);
    bool RegenerateLives(); // those due by now; false when there was none
    void RefillLives();     // for coins: ask CanAffordLivesRegen first
    void RefillLives_Free(const std::string& source, bool isFromExtraMoves);

    // The period in which the next life grows begins at the start time; "never" while lives are full.
    DateTime GetLivesRegenerationStartTime() const;
    void SetLivesRegenerationStartTime(int livesRegenerated);
    void SetLivesRegenerationStartTime(DateTime livesRegenTime);
    void ExpireLivesRegen();
    bool HasLifeRegenerationTimeExpired() const;
    TimeSpan GetLivesRegenerationTimeRemaining() const;
    DateTime GetLivesRegenerationEndTime() const; // when all lives will be back
    void TryRemoveRegenerationEndTimePlayerPref();

    // Boosters 1 to 3 are chosen before a level, powerups 1 to 4 used during it.
    int GetBoostCount(int boosterNum) const;
    int GetPowerupCount(int powerupNum) const;
    void UpdateBoost(int boostNum, int boostsToAdd);
    void UpdatePowerup(int powerupNum, int powerupsToAdd);
    void UseBoost(int boostNum, int numToUse); // free while its infinite timer runs
    Task<> UsePowerup(int powerupNum, int numToUse);
    Task<> UnlockBoost(int boosterNum, int boostsToAward); // the award comes once, ever
    Task<> UnlockPowerup(int powerupNum, int powerupsToAward);
    virtual std::string BoostNumberToItemID(int boostNum) const;
    virtual std::string PowerupNumberToItemID(int powerupNum) const;

    // Infinite timers by their key in the preferences. More time is added to what is left.
    void SetInfiniteEndTime(const std::string& itemKey, int infiniteDurationMinutes);
    DateTime GetInfiniteEndTime(const std::string& itemKey) const;
    bool HasInfiniteTimeExpired(const std::string& itemKey) const;

    // Levels, and the random ones that follow the last.
    static std::string GetProgressKey(const std::string& gameMode);
    virtual int GetLevelsCompleted(const std::string& gameMode) const;
    virtual void SetLevelsCompleted(const std::string& gameMode, int levels);
    virtual int GetMaxLevel(const std::string& gameMode) const;
    virtual int Debug_GetMaxLevel() const;
    virtual bool IsInRandomMode(const std::string& gameMode); // forgets that it was started while levels remain
    virtual void SetRandomLevel(const std::string& gameMode);
    virtual int GetRandomLevel() const;
    void SetStartedRandomMode(const std::string& gameMode, bool started);
    bool GetStartedRandomMode(const std::string& gameMode) const;
    void Debug_SetRandomModeEnabled(const std::string&, bool) {}
    bool Debug_GetRandomModeEnabled(const std::string&) const { return true; }

    // Levels won in a row: the bonus streak makes the next level start with powerups, the total one is shown. Both are
    // 0 while a level runs, so that a level left or killed ends them.
    int GetBonusWinStreak() const;
    int GetTotalWinStreak() const;
    void SetAndCacheWinStreaks();
    void ResetCachedWinStreaks();
    int GetTempCachedBonusWinStreak() const { return _tempCachedBonusWinStreak; }
    int GetTempCachedTotalWinstreak() const { return _tempCachedTotalWinStreak; }
    virtual void SetWinStreaks(bool didWin);
    // Counts the level being played, or with `decrementLevelCheck` only those completed.
    virtual bool IsBonusWinStreakLocked(bool decrementLevelCheck) = 0;

    void AddOneTimePurchase(const std::string& productID);
    std::string GetOneTimePurchases() const;
    std::set<std::string> GetOneTimePurchasesHashSet() const;
    // How the game saves the player on the server: all of him, with the records of his events. Without a server nothing
    // happens.
    static Task<> SavePlayerToCloud();
    void SetHintsEnabled(bool enabled);
    bool GetHintsEnabled() const;
    void SetReferAFriendTime(DateTime referAFriendTime);
    DateTime GetReferAFriendTime() const;

    // Whether something that the player owns is kept under this name, or will be.
    virtual bool HasValueOfName(const std::string& /*key*/) const { return false; }
    static std::string GetString(const std::string& key, const std::string& defaultVal);
    static int GetInt(const std::string& key, int defaultVal);
    static bool GetBool(const std::string& key, bool defaultVal);
    static DateTime GetDate(const std::string& key); // "never" when missing or unreadable
    static void SetString(const std::string& key, const std::string& val);
    static void SetInt(const std::string& key, int val);
    static void SetBool(const std::string& key, bool val);

    // For titles with more to own; this one has none of it.
    virtual void OnCoinAnimationComplete(int) {}
    virtual void AddGreenCash(int, const std::string&, const std::string&, bool) {}
    virtual void ApplyGreenCashFromCache(int) {}
    virtual void AddCurrency3(int, const std::string&, const std::string&) {}
    virtual int GetCurrency3() const { return 0; }
    virtual Asset<Picture> GetTokensSprite() const { return {}; }
    virtual void AddProfileStatValue(ProfileStatType, int) {}
    virtual void SetProfileStatValue(ProfileStatType, int) {}
    virtual int GetProfileStatValue(ProfileStatType) const { return 0; }
    virtual void SetProfileAvatar(const std::string&) {}
    virtual std::string GetProfileAvatar() const { return ""; }

    void OnPlayerChanged() override;
    void OnCreated() override;
    void OnStarted() override;

protected:
    int DrawRandomLevel(const std::string& gameMode) const;

private:
    int _minutesForLivesRegen = 30;
    int _maxLives = 5;
    int _startingCoins = 1000;
    int _startingStars = 0;
    int _refillLivesCost = 900;
    Asset<GameLevelsConfigScriptableObject> _gameLevelsConfig;
    std::vector<DebugInt> _debugInts;
    std::vector<DebugString> _debugStrings;
    std::vector<DebugBool> _debugBools;
    bool _doRandomMode = true;

    int _tempCachedBonusWinStreak = 0;
    int _tempCachedTotalWinStreak = 0;
    bool _hasPlayedLevelThisSession = false;
    int _livesBeforeLevel = 0;
    bool _hasLevelTakenLife = false; // none while they are infinite
    int _livesGrownInLevel = 0;
    // A start set in this run may lie ahead, by the lives just bought. One read from the preferences may not: the device's
    // clock was changed, and whoever asks first has it put right there.
    mutable DateTime _cachedLivesRegenStartTime;

    TimeSpan LivesRegenPeriod() const { return TimeSpan::FromMinutes(_minutesForLivesRegen); }
    void GrowLives(const std::string& source, int lives); // up to the maximum, unlike those that are bought or won
    void ReturnLife(const std::string& source);
    void PayTally(const std::string& source);
    void PayPromisedCoins();
    void RestoreWinStreaks();

protected:
    FIELDS(_minutesForLivesRegen, _maxLives, _startingCoins, _startingStars, _refillLivesCost, _gameLevelsConfig,
           UseWinStreaks, _debugInts, _debugStrings, _debugBools, _doRandomMode)
    WATCH(_tempCachedBonusWinStreak, _tempCachedTotalWinStreak, _hasPlayedLevelThisSession)
};
}
