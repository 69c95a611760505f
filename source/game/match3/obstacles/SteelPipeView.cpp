/*
 * Creates the hit effect at the spawn point that belongs to the hit's direction, turned that way
 * if the view asks for it. Without a prefab or a matching point, nothing appears.
 */
#include "SteelPipeView.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::SteelPipeView)

namespace Match3
{
namespace
{
float GetAngle(Directions direction)
{
    // Quarter turns from 0, which also serves any direction not listed.
    switch (direction)
    {
    case Directions::UP: return 90;
    case Directions::LEFT: return 180;
    case Directions::DOWN: return 270;
    default: return 0;
    }
}
}

const Object* SteelPipeView::GetSpawnPoint(Directions direction) const
{
    if (direction == _positiveDir)
        return _onHitParticleSpawnPointPositive;
    return direction == _negativeDir ? _onHitParticleSpawnPointNegative : nullptr;
}

void SteelPipeView::CreateOnHitParticles(Directions direction)
{
    const Object* place = GetSpawnPoint(direction);
    if (!_onHitEffectPrefab || !place)
        return;
    Object& effect = Object::Create(*_onHitEffectPrefab, place->GetPosition());
    if (_usingDirectionalParticles)
        effect.SetRotation(GetAngle(direction));
}
}
