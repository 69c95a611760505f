#pragma once

#include "engine/Component.h"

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
    std::string _selectedSoundId;
    std::string _deselectedSoundId;
    bool _wasOn = false;

    void PlaySound(bool isOn);
    FIELDS(_toggle, _selectedSoundId, _deselectedSoundId)
};
}
