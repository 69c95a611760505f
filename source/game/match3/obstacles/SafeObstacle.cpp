#include "SafeObstacle.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::SafeObstacle)

namespace Match3
{
namespace
{
constexpr int HitsToOpen = 5;
}

void SafeObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = HitsToOpen;
    ShowStage(_pieceRenderers, HitsRemaining);
}

void SafeObstacle::OnHit(int numHits)
{
    HitsRemaining -= numHits;
    ShowHitEffect();
    if (HitsRemaining <= 0)
        return OnMatch();
    _animator->SetTrigger(SHAKE_TRIGGER);
    PlaySingleInstanceSfx(SoundDictionary::SAFE_HIT);
    ShowStage(_pieceRenderers, HitsRemaining);
}

void SafeObstacle::ShowHitEffect()
{
    if (_onHitEffectPrefabs.empty())
        return;
    ShowEffect(_onHitEffectPrefabs[_hitEffectIndex]);
    _hitEffectIndex = std::min(_hitEffectIndex + 1, _onHitEffectPrefabs.size() - 1);
}

void SafeObstacle::OnMatch()
{
    PlaySingleInstanceSfx(SoundDictionary::SAFE_MATCH);
    GoalsManager::Instance->Increment(GoalType::SAFE, GetColorType(), 1);
    ShowEffect(_onMatchedEffectPrefab);
    RemoveFromBoard();
}
}
