#pragma once

#include "engine/world/Component.h"
#include "game/common/sound/SoundDescriptions.h"

class Animator;

namespace Common
{
class AnimatorStateHandler;
}

namespace Match3
{
// The way some kinds of pieces go: an animation whose numbered state means that the piece is gone.
class VariantExplodeAnimationSystem : public Component
{
public:
    virtual void StartAnimator();
    virtual void AddListenerToExplode(std::function<void()> action);
    virtual void PlaySound() = 0;

    void OnCreated() override;

protected:
    static constexpr const char* START_TRIGGER_NAME = "START";

    int EXPLODE_STATE = 0;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    Asset<SoundManager::SoundInfo> _customMatchSoundId;

    FIELDS(EXPLODE_STATE, _customMatchSoundId)
};
}
