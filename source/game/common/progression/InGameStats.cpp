/*
 * Starts a fresh tally for each attempt at a level and hands out the boosters ordered for it. The
 * orders are counts under three keys: BeginAttempt carries them into the emptied tally, and
 * TakeBoosters turns them into a list and sets them to 0.
 */
#include "InGameStats.h"

#include "StatDescriptions.h"
#include "game/common/singletons/BecomeInstance.h"

#include <algorithm>
#include <utility>

namespace Common
{
namespace
{
const std::string BoosterKeys[] = {StatDescriptions::NUM_BOOST + "1", StatDescriptions::NUM_BOOST + "2",
                                   StatDescriptions::NUM_BOOST + "3"};
}

void InGameStats::BeginAttempt(const std::string& gameMode)
{
    const Common::StatsCache former = std::exchange(StatsCache, {});
    StatsCache.Set(StatDescriptions::GAME_TYPE, gameMode);
    for (const std::string& booster : BoosterKeys)
        StatsCache.Set(booster, former.Get(booster, 0));
}

std::vector<std::string> InGameStats::TakeBoosters()
{
    std::vector<std::string> ordered;
    for (const std::string& booster : BoosterKeys)
    {
        // A count of 2 puts the key into the list twice. A negative count is raised to 0 first, as
        // the cast would make it huge.
        ordered.insert(ordered.end(), static_cast<std::size_t>(std::max(StatsCache.Get(booster, 0), 0)), booster);
        StatsCache.Set(booster, 0);
    }
    return ordered;
}

void InGameStats::OnCreated()
{
    BecomeInstance(Instance, *this);
}
}

REGISTER_COMPONENT(Common::InGameStats)
