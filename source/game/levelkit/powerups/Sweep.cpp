/*
 * Plays the rocket sound and launches the burst, then triggers DONE once the burst is gone.
 */
#include "Sweep.h"

#include "game/common/sound/SoundManager.h"

void Sweep::OnStrike()
{
    SoundManager::SoundManager::TryPlay("rocket");
    _burst->GetObject().SetActive(true);
    _burst->SetEnabled(true);
}

void Sweep::Update()
{
    if (!_burst)
        _animator->SetTrigger("DONE");
}
