/*
 * Shows one link for each hit left. A hit breaks the surplus links and shakes the rest, and the
 * last one removes the chain.
 */
#include "ChainObstacle.h"

#include "ChainBreakablePiece.h"

#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::ChainObstacle)

namespace Match3
{
void ChainObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    BreakablePiece::InitForHits(_pieces, HitsRemaining, "Chain");
}

void ChainObstacle::OnHit(int numHits)
{
    const int before = HitsRemaining;
    HitsRemaining -= numHits;
    if (HitsRemaining <= 0)
        return OnMatch();
    PlayRestartSfx(SoundDictionary::CHAIN_HIT);
    // From three hits to one, the links at index 2 and 1 break and the first stays.
    BreakParts(_pieces, before, HitsRemaining);
    for (const Ref<ChainBreakablePiece>& link : _pieces)
        link->Shake();
}

void ChainObstacle::OnMatch()
{
    PlayRestartSfx(SoundDictionary::CHAIN_MATCH);
    ShowEffect(_onMatchedEffectPrefab);
    RemoveFromBoard();
}
}
