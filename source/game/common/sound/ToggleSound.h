#pragma once

#include "SoundDescriptions.h"

#include "engine/world/Component.h"

class Toggle;

namespace SoundManager
{
// One sound for switching on, another for switching off.
class ToggleSound : public Component
{
public:
    void OnCreated() override;

private:
    Ref<Toggle> _toggle;
    Asset<SoundInfo> _selectedSoundId;
    Asset<SoundInfo> _deselectedSoundId;

    void PlaySound(bool isOn);
    FIELDS(_toggle, _selectedSoundId, _deselectedSoundId)
};
}
