/*
 * Breaks the shells around the owl as its hits run down, and counts one owl statue towards the
 * goal when none are left.
 */
#include "OwlStatueObstacle.h"

#include "BreakablePiece.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::OwlStatueObstacle)

namespace Match3
{
void OwlStatueObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    // The pieces are set up for HitsRemaining, so it must be final by now.
    BreakablePiece::InitForHits(_pieces, HitsRemaining, "OwlStatue");
}

void OwlStatueObstacle::OnHit(int numHits)
{
    const int before = HitsRemaining;
    HitsRemaining -= numHits;
    if (HitsRemaining <= 0)
        return OnMatch();
    PlaySingleInstanceSfx(SoundDictionary::OWL_STATUE_HIT);
    // Takes the counts before and after, so that one strong hit can break several parts: 2 hits on
    // 3 pass 3 and 1.
    BreakParts(_pieces, before, HitsRemaining);
    if (auto* animator = Get<Animator>())
        animator->SetTrigger("HIT");
}

void OwlStatueObstacle::OnMatch()
{
    GoalsManager::Instance->Increment(GoalType::OWLSTATUE, GetColorType(), 1);
    PlaySingleInstanceSfx(SoundDictionary::OWL_STATUE_MATCH);
    ShowEffect(_onMatchedEffectPrefab);
    RemoveFromBoard();
}
}
