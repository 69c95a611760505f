/*
 * Makes a button audible by adding PlaySound to its click event. The type picks one of the fixed
 * ids or, for CUSTOM, the id in soundId.
 */
#include "ButtonSound.h"

#include "SoundManager.h"

#include "engine/interface/Button.h"

REGISTER_COMPONENT(SoundManager::ButtonSound)

namespace SoundManager
{
void ButtonSound::OnCreated()
{
    // On an object without a button nothing is bound.
    if (Button* button = Get<Button>())
        button->OnClick.Add(this, &ButtonSound::PlaySound);
}

void ButtonSound::PlaySound()
{
    switch (_buttonSFX)
    {
    case SFXType::NONE: return;
    case SFXType::CUSTOM: return SoundManager::TryPlay(soundId.GetName());
    case SFXType::CLICK: return SoundManager::TryPlay(CLICK_SFX);
    case SFXType::BACK: return SoundManager::TryPlay(BACK_SFX);
    case SFXType::TOGGLE: return SoundManager::TryPlay(TOGGLE_SFX);
    }
}
}
