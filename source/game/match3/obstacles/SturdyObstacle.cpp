/*
 * Counts down from five hits, showing the matching stage and an effect each time. The hit that
 * uses up the count goes to OnMatch, which adds one to the goal and then calls Vanish.
 */
#include "SturdyObstacle.h"

#include "game/match3/goals/GoalsManager.h"

namespace Match3
{
void SturdyObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = HitsToBreak;
    ShowStage(_pieceRenderers, HitsRemaining);
}

void SturdyObstacle::OnHit(int numHits)
{
    HitsRemaining -= numHits;
    ShowStage(_pieceRenderers, HitsRemaining);
    ShowHitEffect();
    if (HitsRemaining <= 0)
        return OnMatch();
    _animator->SetTrigger(_manner.HitTrigger);
    PlaySingleInstanceSfx(_manner.HitSfx);
}

void SturdyObstacle::ShowHitEffect()
{
    if (_onHitEffectPrefabs.empty())
        return;
    ShowEffect(_onHitEffectPrefabs[_hitEffectIndex]);
    // Moves one step per call, whatever numHits was: three prefabs give 0, 1, 2, 2.
    _hitEffectIndex = std::min(_hitEffectIndex + 1, _onHitEffectPrefabs.size() - 1);
}

void SturdyObstacle::OnMatch()
{
    PlaySingleInstanceSfx(_manner.MatchSfx);
    GoalsManager::Instance->Increment(_manner.Goal, GetColorType(), 1);
    ShowEffect(_onMatchedEffectPrefab);
    Vanish();
}
}
