/*
 * Gathers the figures of one level attempt in LevelAttemptPayload and hands them to the analytics
 * manager when it ends. CreateNewPayload has to come first: without a record the Add methods and
 * SendLevelAttempt do nothing. Coins, lives and boosters are read at the start, powerups and
 * continues are counted during play, and inventories, moves and outcome are read at the end. The
 * record stays after sending until the next CreateNewPayload replaces it.
 */
#include "Match3AnalyticsManager.h"

#include "StatDescriptions.h"

#include "engine/world/Clock.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Match3::Match3AnalyticsManager)

namespace Match3
{
namespace
{
// The reported words are not the enumerators' names: EASY goes out as "normal" and MEDIUM as
// "hard". NONE gives an empty string.
std::string NameDifficulty(LevelDifficulty difficulty)
{
    switch (difficulty)
    {
    case LevelDifficulty::EASY: return "normal";
    case LevelDifficulty::MEDIUM: return "hard";
    case LevelDifficulty::DIFFICULT: return "superHard";
    case LevelDifficulty::BONUS: return "bonus";
    case LevelDifficulty::NONE: break;
    }
    return "";
}

// A booster on the board came either from the stock or from its infinite timer.
void NoteBooster(int number, std::int16_t& used, std::int16_t& infinite)
{
    const Common::InGameStats* level = Common::InGameStats::Instance;
    const std::string suffix = std::to_string(number);
    // Without level statistics, or with a count of zero, both fields keep the values they had.
    if (!level || level->StatsCache.Get(Common::StatDescriptions::NUM_BOOST + suffix, 0) == 0)
        return;
    const bool isInfinite =
        Common::ProgressionHandler::Exists() && !Common::ProgressionHandler::Instance()->HasInfiniteTimeExpired(
                                                    Common::StatDescriptions::INFINITE_BOOST_END_TIME + suffix);
    // Exactly one of the two becomes 1 and the other 0. While the infinite timer runs, used is 0
    // and infinite is 1; without a progression handler the booster counts as taken from the stock.
    used = !isInfinite;
    infinite = isInfinite;
}
}

void Match3AnalyticsManager::OnCreated()
{
    // The first manager stays; a later one destroys the whole object it sits on, not just itself.
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

std::int64_t Match3AnalyticsManager::GetTimestampInSeconds()
{
    return static_cast<std::int64_t>(std::floor(Clock::GetUtcNow().ToUnixSeconds()));
}

void Match3AnalyticsManager::CreateNewPayload()
{
    // Drops the record of the previous attempt, so no count carries over.
    auto& record = LevelAttemptPayload.emplace();
    record.StartTimestamp = GetTimestampInSeconds();
    if (Common::ProgressionHandler::Exists())
    {
        Common::ProgressionHandler& player = *Common::ProgressionHandler::Instance();
        record.Content = player.IsInRandomMode(GameModeMatch3::GAME_MODE) ? "endOfContentMode" : "normal";
        record.StartCoinBalance = player.GetNumCoins();
        record.StartingLives = static_cast<std::int16_t>(player.GetNumLives() + 1); // entering took one
    }
    auto& boosters = record.BoosterInfo;
    // The number is appended to the stat names, so it decides which booster is meant: 1 rocket, 2
    // TNT, 3 rainbow. SendLevelAttempt uses the same numbers for the inventories.
    NoteBooster(1, boosters.BoosterRocketUsed, boosters.InfiniteBoosterRocketActive);
    NoteBooster(2, boosters.BoosterTNTUsed, boosters.InfiniteBoosterTNTActive);
    NoteBooster(3, boosters.BoosterRainbowUsed, boosters.InfiniteBoosterRainbowActive);
}

void Match3AnalyticsManager::AddPowerupUsed(GameModeMatch3::PowerupCode powerupCode)
{
    if (!LevelAttemptPayload)
        return;
    auto& powerups = LevelAttemptPayload->PowerupInfo;
    switch (powerupCode)
    {
    case GameModeMatch3::PowerupCode::HAMMER: ++powerups.PowerupHammerUsed; break;
    case GameModeMatch3::PowerupCode::HORIZONTAL_SWEEP: ++powerups.PowerupRowSweepUsed; break;
    case GameModeMatch3::PowerupCode::VERTICAL_SWEEP: ++powerups.PowerupColumnSweepUsed; break;
    case GameModeMatch3::PowerupCode::SHUFFLE: ++powerups.PowerupShuffleUsed; break;
    }
}

void Match3AnalyticsManager::AddContinueUsed()
{
    if (LevelAttemptPayload)
        ++LevelAttemptPayload->ContinueUsed;
}

void Match3AnalyticsManager::AddInitialWinstreakInfo(const std::vector<PieceType>& burstRewards, bool isFullBoost)
{
    if (!LevelAttemptPayload)
        return;
    auto& streak = LevelAttemptPayload->WinstreakInfo;
    if (Common::ProgressionHandler::Exists())
        streak.Winstreak = Common::ProgressionHandler::Instance()->GetTempCachedTotalWinstreak();
    streak.FullBoost = isFullBoost;
    const auto count = [&](PieceType type)
    { return static_cast<std::int16_t>(std::ranges::count(burstRewards, type)); };
    // Both directions go into one figure: one vertical and two horizontal rockets give 3.
    streak.WinstreakRocketActive =
        static_cast<std::int16_t>(count(PieceType::ROCKET_VERTICAL) + count(PieceType::ROCKET_HORIZONTAL));
    streak.WinstreakTNTActive = count(PieceType::BOMB);
    streak.WinstreakPropellerActive = count(PieceType::HELICOPTER);
    streak.WinstreakRainbowActive = count(PieceType::DISCO);
}

void Match3AnalyticsManager::SendLevelAttempt(AttemptOutcomeType outcome)
{
    if (!LevelAttemptPayload)
        return;
    // A reference, so the closing values are written into the stored record itself.
    auto& record = *LevelAttemptPayload;
    record.EndTimestamp = GetTimestampInSeconds();
    if (Common::ProgressionHandler::Exists())
    {
        const Common::ProgressionHandler& player = *Common::ProgressionHandler::Instance();
        // Read now rather than at the start, so these are the stocks the player is left with.
        record.BoosterInfo.BoosterRocketInventory = player.GetBoostCount(1);
        record.BoosterInfo.BoosterTNTInventory = player.GetBoostCount(2);
        record.BoosterInfo.BoosterRainbowInventory = player.GetBoostCount(3);
        record.PowerupInfo.PowerupHammerInventory = player.GetPowerupCount(1);
        record.PowerupInfo.PowerupRowSweepInventory = player.GetPowerupCount(2);
        record.PowerupInfo.PowerupColumnSweepInventory = player.GetPowerupCount(3);
        record.PowerupInfo.PowerupShuffleInventory = player.GetPowerupCount(4);
    }
    // The attempt has to be reported while the game mode still exists, because difficulty and
    // moves are read from it here.
    GameModeMatch3& mode = *GameModeMatch3::Instance;
    record.Difficulty = NameDifficulty(mode.GetLevelDifficulty());
    // The enumerator's name in lower case, so WIN is sent as "win".
    record.Outcome = Utilities::ToLower(NameOf(outcome));
    record.StartingMoves = static_cast<std::int16_t>(mode.GetTotalMoves());
    record.MovesLeft = static_cast<std::int16_t>(mode.GetMovesRemaining());
    if (Common::InGameStats::Instance)
        record.CoinsUsed = Common::InGameStats::Instance->StatsCache.Get(Common::StatDescriptions::NUM_COINS_SPENT, 0);
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendLevelsAttempt(record);
}
}
