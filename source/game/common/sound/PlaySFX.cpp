/*
 * Plays a named sound when an object is enabled or destroyed; a field without a name is skipped.
 */
#include "PlaySFX.h"

#include "SoundManager.h"

REGISTER_COMPONENT(SoundManager::PlaySFXOnEnable)
REGISTER_COMPONENT(SoundManager::PlaySFXOnDestroy)

namespace SoundManager
{
void PlaySFXOnEnable::OnEnabled()
{
    if (!_sfxID.GetName().empty())
        SoundManager::TryPlay(_sfxID.GetName());
}

void PlaySFXOnDestroy::OnDestroyed()
{
    // The sound outlives this object, because the manager plays it from a child of its own.
    if (!_sfxID.GetName().empty())
        SoundManager::TryPlay(_sfxID.GetName());
}
}
