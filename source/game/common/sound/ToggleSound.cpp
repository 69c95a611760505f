/*
 * Plays one of two sounds each time a toggle changes, by handing the chosen one's name to
 * SoundManager::TryPlay.
 */
#include "ToggleSound.h"

#include "engine/interface/Toggle.h"
#include "SoundManager.h"

REGISTER_COMPONENT(SoundManager::ToggleSound)

namespace SoundManager
{
void ToggleSound::OnCreated()
{
    if (_toggle)
        _toggle->Changed.Add(this, &ToggleSound::PlaySound);
}

void ToggleSound::PlaySound(bool isOn)
{
    SoundManager::TryPlay((isOn ? _selectedSoundId : _deselectedSoundId).GetName());
}
}
