#pragma once

#include "SoundDescriptions.h"

#include "engine/world/Component.h"

namespace SoundManager
{
enum class SFXType
{
    NONE,
    CUSTOM,
    CLICK,
    BACK,
    TOGGLE
};
NAMES(SFXType, NONE, CUSTOM, CLICK, BACK, TOGGLE)

// What the button on the same object sounds like.
class ButtonSound : public Component
{
public:
    static constexpr const char* CLICK_SFX = "button_click";
    static constexpr const char* BACK_SFX = "button_click_back";
    static constexpr const char* TOGGLE_SFX = "button_toggle_select";

    void OnCreated() override;

private:
    Asset<SoundInfo> soundId; // for a custom sound
    SFXType _buttonSFX = SFXType::CUSTOM;

    void PlaySound();
    FIELDS(soundId, _buttonSFX)
};
}
