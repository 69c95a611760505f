/*
 * Grass goes through its hits one layer at a time: OnTileMatched filters the source, OnHit takes
 * off layers, and the hit that uses up the last one goes to OnMatch, which credits the goal and
 * removes it. Grass that is set up through SetObstacleType is ready at once, while SpawnIn starts
 * a growth that ends when the animator handler calls OnSpawned. The two paths share
 * _animationState, which decides whether a hit counts.
 */
#include "GrassObstacle.h"

#include "BreakablePiece.h"
#include "PieceCollectCover.h"

#include "engine/animation/Animator.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/GoalsManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::GrassObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<GrassObstacle>(GrassObstacle::AnimationState::FINISHED));

namespace
{
constexpr const char* GrowFlag = "SPAWN";
constexpr float BehindCover = 0.9f; // else its blades stick out at the edge
}

void GrassObstacle::OnCreated()
{
    // The listener is registered under the integer value of FINISHED, so it has to name the same
    // state as the Await above.
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimationState::FINISHED), this,
                                                     &GrassObstacle::OnSpawned);
}

void GrassObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    if (obstacle == ObstacleType::GRASS)
        HitsRemaining = 1;
    if (obstacle == ObstacleType::GRASS_2)
        HitsRemaining = 2;
    // With GRASS, layer 0 gets true and layer 1 gets false; with GRASS_2 both get true.
    // HitsRemaining must therefore be set before this loop.
    for (std::size_t layer = 0; layer < _pieces.size(); ++layer)
        _pieces[layer]->Init(static_cast<int>(layer) < HitsRemaining);
    if (GetTile() && GetTile()->IsPieceCovered())
        ChangeSortOrder(PieceCollectCover::BEHIND_OBSTACLE_HIGHEST_LAYER_ORDER);
    // This overwrites SPAWN, so SpawnIn has to come after the type is set or the growth would
    // count as finished.
    _animationState = AnimationState::FINISHED;
}

void GrassObstacle::SetColorType(PieceType color)
{
    Obstacle::SetColorType(color);
    for (const Ref<BreakablePiece>& layer : _pieces)
        layer->SetColor(color);
}

void GrassObstacle::SetTypeAndColor(ObstacleType grassType, PieceType color)
{
    SetObstacleType(grassType);
    SetColorType(color);
}

bool GrassObstacle::IsValidSpawnLocation(const Tile& tile) const
{
    // Empty entries are skipped, and a tile without obstacles passes.
    return std::ranges::none_of(tile.GetObstacles(), [](const Ref<Obstacle>& obstacle)
                                { return obstacle && (obstacle->BlocksGrassSpawning() || obstacle->IsGrass()); });
}

void GrassObstacle::OnTileMatched(Referable* source, int numHits)
{
    if (DefaultCheckForAllowHit(source))
        OnHit(numHits);
}

void GrassObstacle::OnHit(int numHits)
{
    // Hits during growth are dropped here, not kept for later.
    if (_animationState != AnimationState::FINISHED)
        return;
    PlaySingleInstanceSfx(SoundDictionary::MATCH_GRASS);
    // BreakParts needs the count from both sides of the hit: two layers hit once give 2 and 1. A
    // hit of two or more skips it and ends in OnMatch.
    const int before = HitsRemaining;
    HitsRemaining -= numHits;
    if (HitsRemaining <= 0)
        OnMatch();
    else
        BreakParts(_pieces, before, HitsRemaining);
}

void GrassObstacle::OnMatch()
{
    // One grass adds 1 to the goal, however many layers it had.
    GoalsManager::Instance->Increment(GoalType::GRASS, GetColorType(), 1);
    PieceTypeGameObjectPair::Create(_matchEffectPrefabs, GetColorType(), GetObject().GetPosition());
    RemoveFromBoard();
}

void GrassObstacle::SpawnIn()
{
    _animationState = AnimationState::SPAWN;
    _animator->SetBool(GrowFlag, true);
}

void GrassObstacle::OnSpawned()
{
    _animator->SetBool(GrowFlag, false);
    _animationState = AnimationState::FINISHED;
}

void GrassObstacle::ChangeSortOrder(int highestOrder)
{
    // Orders are handed out from the top layer down: with two layers and a highest order of 10,
    // the upper gets 10 and the lower 9, so they keep their stacking.
    for (auto layer = _pieces.rbegin(); layer != _pieces.rend(); ++layer)
    {
        (*layer)->ChangeSortOrder(highestOrder--);
        (*layer)->GetObject().SetLocalScale({BehindCover, BehindCover});
    }
}

void GrassObstacle::ResetSortOrder()
{
    for (const Ref<BreakablePiece>& layer : _pieces)
    {
        // Undoes both changes of ChangeSortOrder, the order and the smaller scale.
        layer->ResetSortOrder();
        layer->GetObject().SetLocalScale({1, 1});
    }
}
}
