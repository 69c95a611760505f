/*
 * Keeps the player's lives as a stored count and a stored start moment, from which regeneration is
 * worked out on demand. Gains made here pass through GrowLives, which tallies them for the level,
 * and then UpdateLives, which stores the count and moves or clears the start moment.
 * RegenerateLives turns the whole periods that have elapsed into lives, so the count rises only
 * when it is called. The start moment is also cached, and both copies have to be written together.
 */
#include "ProgressionHandler.h"

#include "StatDescriptions.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/time/PastMoment.h"
#include "game/common/utilities/Sum.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>

namespace Common
{
namespace Stats = StatDescriptions;

// With nothing stored the player counts as having full lives, and a negative stored count reads as
// 0.
int ProgressionHandler::GetNumLives() const
{
    return std::max(GetInt(Stats::NUM_LIVES, GetMaxLives()), 0);
}

// An event can raise the limit while it runs, so the maximum has to be asked for afresh and the
// count may exceed it afterwards.
int ProgressionHandler::GetMaxLives() const
{
    return _maxLives + (EventManager::Instance ? EventManager::Instance->GetExtraMaxLives() : 0);
}

bool ProgressionHandler::CanAffordLivesRegen() const
{
    return GetNumCoins() >= _refillLivesCost;
}

void ProgressionHandler::UpdateLives(const std::string& source, int livesToAdd, const std::string& FromWhere)
{
    const int balance = Sum(GetNumLives(), livesToAdd);
    // Reported even when it is refused below.
    if (livesToAdd != 0 && AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEarnVirtualCurrency(source, HEARTS, livesToAdd, balance, FromWhere);

    // During infinite lives a loss ends here, leaving both the count and the regeneration start
    // untouched.
    if (livesToAdd < 0 && !HasInfiniteTimeExpired(Stats::INFINITE_LIVES_END_TIME))
        return;

    // Losing a life at 0 gives a balance of -1, which isn't stored; the count stays as it was.
    if (balance >= 0)
        SetInt(Stats::NUM_LIVES, balance);
    // Full lives clear the start moment, so the next loss finds the period expired and can begin a
    // new one at the present time. A gain that falls short of full moves the start by one period
    // for each life instead.
    if (balance >= GetMaxLives())
        ExpireLivesRegen();
    else if (livesToAdd >= 1)
        SetLivesRegenerationStartTime(livesToAdd);
    else
        SetLivesRegenerationStartTime(Clock::GetUtcNow());
}

void ProgressionHandler::GrowLives(const std::string& source, int lives)
{
    _livesGrownInLevel += lives;
    UpdateLives(source, lives);
}

void ProgressionHandler::AddLivesWithMaximum(int livesToAdd, const std::string& source)
{
    const int lives = GetNumLives();
    // With 4 lives, a maximum of 5 and 3 to add, the target is 5 and one life is granted. If the
    // count is already above the maximum, the target lies below it and the check that follows
    // leaves the lives alone.
    const int target = std::clamp(lives + livesToAdd, 0, GetMaxLives());
    if (target > lives)
        GrowLives(source, target - lives);
}

bool ProgressionHandler::RegenerateLives()
{
    const int missing = GetMaxLives() - GetNumLives();
    if (missing <= 0)
        return false;
    const TimeSpan since = Clock::GetUtcNow() - GetLivesRegenerationStartTime();
    const std::int64_t periods = since.Ticks / LivesRegenPeriod().Ticks;
    if (periods <= 0)
        return false;
    // A cleared start moment can yield an enormous number of periods, so the smaller value is
    // taken in 64 bits before narrowing to int. If a period were 30 minutes and 65 had passed with
    // 3 lives missing, 2 would be granted and the start moved 60 minutes on, keeping the 5 left
    // over.
    GrowLives("regen_allowance", static_cast<int>(std::min<std::int64_t>(periods, missing)));
    return true;
}

void ProgressionHandler::RefillLives()
{
    if (GetNumLives() >= GetMaxLives())
        return; // others may have come while it was offered
    GrowLives(AnalyticParams::MAIN_GAME_SOURCE, GetMaxLives() - GetNumLives());
    // The price is the same however many lives were missing. Affordability isn't tested here;
    // CanAffordLivesRegen answers that.
    SpendCoins("heart_refill", _refillLivesCost, AnalyticParams::MAIN_GAME_SOURCE);
}

void ProgressionHandler::RefillLives_Free(const std::string& source, bool isFromExtraMoves)
{
    // The flag counts as 1, so the refill then aims one below the maximum: with a maximum of 5 and
    // 1 life, 3 are granted, making 4.
    GrowLives(source, std::max(0, GetMaxLives() - isFromExtraMoves - GetNumLives()));
}

DateTime ProgressionHandler::GetLivesRegenerationStartTime() const
{
    // A default cached value means nothing is cached, so the start comes from storage. Only a
    // cached start is allowed to lie ahead of now.
    const bool isStored = _cachedLivesRegenStartTime == DateTime{};
    DateTime start = isStored ? GetDate(Stats::LIVES_REGEN_START_TIME) : _cachedLivesRegenStartTime;
    // Lives that were bought just now may move it ahead, by a period each.
    const DateTime now = Clock::GetUtcNow();
    const TimeSpan bought = isStored ? TimeSpan{} : TimeSpan{LivesRegenPeriod().Ticks * GetMaxLives()};
    if (PastMoment::PutRight(start, now, now + bought))
    {
        SetString(Stats::LIVES_REGEN_START_TIME, start.ToText());
        _cachedLivesRegenStartTime = start;
    }
    return start;
}

void ProgressionHandler::SetLivesRegenerationStartTime(int livesRegenerated)
{
    SetLivesRegenerationStartTime(GetLivesRegenerationStartTime() +
                                  TimeSpan{LivesRegenPeriod().Ticks * livesRegenerated});
}

// Only a period that has run out makes way for the next, so a life lost or bought meanwhile never restarts it.
void ProgressionHandler::SetLivesRegenerationStartTime(DateTime livesRegenTime)
{
    if (!HasLifeRegenerationTimeExpired())
        return;
    SetString(Stats::LIVES_REGEN_START_TIME, livesRegenTime.ToText());
    _cachedLivesRegenStartTime = livesRegenTime;
}

void ProgressionHandler::ExpireLivesRegen()
{
    SetString(Stats::LIVES_REGEN_START_TIME, DateTime{}.ToText());
    _cachedLivesRegenStartTime = {};
}

bool ProgressionHandler::HasLifeRegenerationTimeExpired() const
{
    return GetLivesRegenerationTimeRemaining() <= TimeSpan{};
}

TimeSpan ProgressionHandler::GetLivesRegenerationTimeRemaining() const
{
    // The result isn't clamped: it is negative once a period is overdue, and longer than a period
    // when the start lies ahead.
    return LivesRegenPeriod() - (Clock::GetUtcNow() - GetLivesRegenerationStartTime());
}

DateTime ProgressionHandler::GetLivesRegenerationEndTime() const
{
    const int missing = std::max(0, GetMaxLives() - GetNumLives());
    return GetLivesRegenerationStartTime() + TimeSpan{LivesRegenPeriod().Ticks * missing};
}

// Earlier versions stored when all lives would be back. Such a player starts with full lives.
void ProgressionHandler::TryRemoveRegenerationEndTimePlayerPref()
{
    const std::string oldKey = "LIVES_REGEN_END_TIME";
    if (!Preferences::Has(oldKey))
        return;
    // The old key goes first, on both paths, so the upgrade can't grant lives a second time.
    Preferences::Delete(oldKey);
    const int missing = GetMaxLives() - GetNumLives();
    if (missing <= 0)
    {
        Log::Info("[ProgressionHandler] Upgraded player to regen start time, lives were full");
        return;
    }
    GrowLives("regen_allowance", missing);
    Log::Info("[ProgressionHandler] Upgraded player to regen start time, awarded {} lives", missing);
}
}
