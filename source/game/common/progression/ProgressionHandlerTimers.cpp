// Infinite timers.

#include "ProgressionHandler.h"

#include "StatDescriptions.h"
#include "engine/world/Clock.h"

#include <algorithm>

namespace Common
{
namespace Stats = StatDescriptions;

void ProgressionHandler::SetInfiniteEndTime(const std::string& itemKey, int infiniteDurationMinutes)
{
    // Lives are filled up front; since UpdateLives ignores losses during infinite time, they
    // aren't used up while it lasts.
    if (itemKey == Stats::INFINITE_LIVES_END_TIME && GetNumLives() < GetMaxLives())
        GrowLives("infinite_lives_regen", GetMaxLives() - GetNumLives());
    const DateTime now = Clock::GetUtcNow();
    // Time still running is extended, not replaced: 10 minutes left plus 30 gives 40 from now,
    // while an expired timer starts from now.
    const DateTime from = std::max(now, GetInfiniteEndTime(itemKey));
    SetString(itemKey, (from + TimeSpan::FromMinutes(infiniteDurationMinutes)).ToText());
}

DateTime ProgressionHandler::GetInfiniteEndTime(const std::string& itemKey) const
{
    return GetDate(itemKey);
}

bool ProgressionHandler::HasInfiniteTimeExpired(const std::string& itemKey) const
{
    return Clock::GetUtcNow() >= GetInfiniteEndTime(itemKey);
}
}
