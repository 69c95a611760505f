/*
 * Plays the sound and hits before it calls back, so the listener finds the blow already struck.
 */
#include "Hammer.h"

#include "game/common/sound/SoundManager.h"

void Hammer::OnStrike()
{
    SoundManager::SoundManager::TryPlay("hammer_hit");
    Hit();
    AnimationCompleteCallback();
}
