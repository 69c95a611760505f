/*
 * Shows the wear of one soil tile by switching between stage objects, with an effect for each hit
 * and another when it is cleared.
 */
#include "SoilGround.h"

#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Match3::SoilGround)

namespace Match3
{
void SoilGround::Init(int hitsRemaining, const Common::SpriteAutotiler::Neighbours& neighbours)
{
    _spriteAutotiler->BuildTileQuad8Directions(neighbours);
    ShowStage(hitsRemaining);
}

void SoilGround::ShowStage(int hitsRemaining)
{
    // Only the object at hits minus one is on: 3 left show index 2, and 0 would hide them all.
    for (std::size_t stage = 0; stage < _backingStageObjects.size(); ++stage)
        _backingStageObjects[stage]->SetActive(static_cast<int>(stage) == hitsRemaining - 1);
}

void SoilGround::ShowHit(int hitsRemaining)
{
    // Moves on by one for each call, however many hits it stood for.
    if (_hitEffectIndex < _onHitEffectPrefabs.size())
        Object::Create(*_onHitEffectPrefabs[_hitEffectIndex++], GetObject().GetPosition());
    // The stage in view stays until Clear hides the whole tile.
    if (hitsRemaining <= 0)
        return;
    ShowStage(hitsRemaining);
    _animator->SetTrigger("HIT");
}

void SoilGround::Clear()
{
    if (_onMatchedEffectPrefab)
        Object::Create(*_onMatchedEffectPrefab, GetObject().GetPosition());
    GetObject().SetActive(false);
}
}
