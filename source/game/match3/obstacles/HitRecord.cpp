/*
 * Casts tell what a source of hits is, and its id tells whether it has been here before.
 */
#include "HitRecord.h"

#include "game/match3/consumables/Consumable.h"
#include "game/match3/powerups/Powerup.h"

namespace Match3
{
bool HitRecord::Allow(const Referable* source)
{
    if (!source)
        return true;
    const auto* hitter = dynamic_cast<const Hitter*>(source);
    // A source's first hit finds a count of 0 and passes; its second passes only if HitsAgain says
    // so.
    if (Count(*source) > 0 && !(hitter && hitter->HitsAgain()))
        return false;
    Add(*source);
    return true;
}

HitterInfo* HitRecord::GetRocketBombCombination(Referable* source)
{
    const auto* rocket = dynamic_cast<const Hitter*>(source);
    return rocket ? rocket->GetRocketBombCombination() : nullptr;
}

bool HitRecord::IsPowerupOrConsumable(const Referable* source)
{
    return dynamic_cast<const Powerup*>(source) || dynamic_cast<const Consumable*>(source);
}
}
