/*
 * Counts hits on a gummy container and, at the last one, queues a gummy spawn for each tile that
 * its piece covers. OnSelected prepares the hit count and fits the collider to the size; OnMatched
 * then updates the animator, particles and sound, and returns true only when the container breaks.
 */
#include "GummyContainerPieceVariant.h"

#include "Piece.h"
#include "engine/animation/Animator.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/GummySpawnManager.h"

REGISTER_COMPONENT(Match3::GummyContainerPieceVariant)

namespace Match3
{
void GummyContainerPieceVariant::OnSelected()
{
    HitsRemaining = HITS_TO_BREAK;
    SoundManager::SoundManager::TryPlayOverlap(SoundDictionary::GUMMY_CONTAINER_LAND);
    const Vector2 size{static_cast<float>(_gummyWidth), static_cast<float>(_gummyHeight)};
    _collider->Size = size;
    // Moves the collider from the piece's own tile to the middle of the whole: a size of 1 by 2
    // gives (0, 0.5). GetCenter relies on this offset.
    _collider->Offset = size * 0.5f - Vector2{0.5f, 0.5f};
}

bool GummyContainerPieceVariant::OnMatched(int numHits, Referable* source, const SharedMatch& match)
{
    if (!AllowsHit(source, match))
        return false;
    // A strong hit cannot overshoot: one hit taken plus three more gives 2, and leaves
    // HitsRemaining at 0.
    _hits = std::clamp(_hits + numHits, 0, HITS_TO_BREAK);
    HitsRemaining = HITS_TO_BREAK - _hits;
    Get<Animator>()->SetInteger(ANIMATOR_PARAM, _hits);
    if (_onHitParticlesPrefab)
        Object::Create(*_onHitParticlesPrefab, GetCenter());
    const bool isBroken = _hits == HITS_TO_BREAK;
    SoundManager::SoundManager::TryPlaySingle(isBroken ? SoundDictionary::GUMMY_CONTAINER_MATCH
                                                       : SoundDictionary::GUMMY_CONTAINER_HIT);
    if (isBroken)
        Break();
    return isBroken;
}

Vector2 GummyContainerPieceVariant::GetCenter() const
{
    return Piece->GetObject().GetPosition() + _collider->Offset;
}

void GummyContainerPieceVariant::Break() const
{
    for (const Ref<Tile>& tile : Piece->GetAllTiles())
        if (tile)
            GummySpawnManager::Instance->QueueSpawn(*tile, _flyingPrefab);
}
}
