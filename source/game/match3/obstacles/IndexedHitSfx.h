#pragma once

#include "engine/core/Fields.h"

#include <string>

namespace Match3
{
// The sound of one of several hits.
struct IndexedHitSfx
{
    int HitIndex = 0;
    std::string HitSfxName;
    FIELDS(HitIndex, HitSfxName)
};
}
