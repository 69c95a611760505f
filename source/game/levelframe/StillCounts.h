#pragma once

#include "engine/world/World.h"

#include <algorithm>

namespace Common
{
// For components that may still bring a goal while they are under way. Nobody registers: no mode takes a level for lost
// before they are done.
class StillCounts
{
public:
    virtual ~StillCounts() = default;
    virtual bool MayStillCount() const { return true; }
    static bool IsAny() { return std::ranges::any_of(World::Working<StillCounts>(), &StillCounts::MayStillCount); }
};
}
