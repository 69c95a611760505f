#include "PlaySFX.h"

#include "SoundManager.h"

REGISTER_COMPONENT(SoundManager::PlaySFXOnEnable)
REGISTER_COMPONENT(SoundManager::PlaySFXOnDestroy)

namespace SoundManager
{
void PlaySFXOnEnable::OnEnabled()
{
    if (!_sfxID.empty())
        SoundManager::TryPlay(_sfxID);
}

void PlaySFXOnDestroy::OnDestroyed()
{
    if (!_sfxID.empty())
        SoundManager::TryPlay(_sfxID);
}
}
