#pragma once

#include "game/common/sound/SoundManager.h"

namespace Match3
{
// Whether it plays over itself is the sound's own rule.
inline void PlayOverlapSfx(const std::string& id)
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->PlayOverlap(id);
}
}
