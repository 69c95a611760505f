#include "ToggleSound.h"

#include "engine/interface/Toggle.h"
#include "SoundManager.h"

REGISTER_COMPONENT(SoundManager::ToggleSound)

namespace SoundManager
{
void ToggleSound::OnCreated()
{
    if (!_toggle)
        return;
    _wasOn = _toggle->IsOn;
    _toggle->Changed.Add(this, &ToggleSound::PlaySound);
}

void ToggleSound::PlaySound(bool isOn)
{
    if (isOn || _wasOn)
        SoundManager::TryPlay((isOn && !_wasOn ? _selectedSoundId : _deselectedSoundId).GetName());
    _wasOn = isOn;
}
}
