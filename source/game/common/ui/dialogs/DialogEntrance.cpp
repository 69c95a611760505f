/*
 * Watches the canvas above it and acts only in the frame in which its state changes: a sound both
 * ways, the animation only on showing. A canvas that starts hidden makes no sound, as _isShown
 * begins false.
 */
#include "DialogEntrance.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Common::DialogEntrance)

namespace Common
{
void DialogEntrance::OnCreated()
{
    _canvas = GetInParents<Canvas>();
    _animator = Get<Animator>();
}

void DialogEntrance::Update()
{
    const bool isShown = _canvas && _canvas->IsEnabled();
    if (std::exchange(_isShown, isShown) == isShown)
        return;
    SoundManager::SoundManager::TryPlay(isShown ? "panel_open" : "panel_close");
    if (isShown && _animator)
        _animator->Play("Appearing");
}
}
