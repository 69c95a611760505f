#pragma once

#include "engine/core/Fields.h"
#include "game/common/sound/SoundName.h"

#include <string>

namespace Match3
{
// The sound of one of several hits.
struct IndexedHitSfx
{
    int HitIndex = 0;
    SoundName HitSfxName;
    FIELDS(HitIndex, HitSfxName)
};
}
