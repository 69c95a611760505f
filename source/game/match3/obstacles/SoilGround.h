#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "game/common/animation/SpriteAutotiler.h"

class Animator;

namespace Match3
{
// How one tile of a patch of soil looks: its edge towards what isn't soil, and how far it is worn down.
class SoilGround : public Component
{
public:
    void Init(int hitsRemaining, const Common::SpriteAutotiler::Neighbours& neighbours);
    void ShowHit(int hitsRemaining);
    void Clear();

private:
    std::vector<Ref<Object>> _backingStageObjects; // the last one is untouched
    Ref<Common::SpriteAutotiler> _spriteAutotiler;
    Ref<Animator> _animator;
    std::vector<Asset<Template>> _onHitEffectPrefabs; // one for each hit, while they last
    Asset<Template> _onMatchedEffectPrefab;
    std::size_t _hitEffectIndex = 0;

    void ShowStage(int hitsRemaining);

    FIELDS(_backingStageObjects, _spriteAutotiler, _animator, _onHitEffectPrefabs, _onMatchedEffectPrefab)
};
}
