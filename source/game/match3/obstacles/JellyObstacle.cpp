/*
 * Shows one jelly: it stays hidden after setup, grows in from a side or the centre, and draws
 * edges that fit its neighbours. SetObstacleType hides it and registers it with JellyManager,
 * SpawnIn counts it and notes its origin, and StartAnimate reveals it when the manager says so.
 * IsAnimating and DoneAnimating are what the manager polls to decide when the next jelly may
 * start.
 */
#include "JellyObstacle.h"

#include "JellyManager.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/animation/SpriteAutotiler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::JellyObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<JellyObstacle>(JellyObstacle::AnimationState::DONE));

namespace
{
using AnimationState = JellyObstacle::AnimationState;

// Turns the side into a direction of growth: from UP it runs top to bottom. NONE as a result means
// that there is nothing to play.
AnimationState GetGrowth(JellySpawnOrigin origin)
{
    switch (origin)
    {
    case JellySpawnOrigin::UP: return AnimationState::TOP_TO_BOTTOM;
    case JellySpawnOrigin::DOWN: return AnimationState::BOTTOM_TO_TOP;
    case JellySpawnOrigin::LEFT: return AnimationState::LEFT_TO_RIGHT;
    case JellySpawnOrigin::RIGHT: return AnimationState::RIGHT_TO_LEFT;
    case JellySpawnOrigin::HELICOPTER:
    case JellySpawnOrigin::DISCO: return AnimationState::CENTER;
    case JellySpawnOrigin::NONE:
    case JellySpawnOrigin::BOMB: break; // simply there
    }
    return AnimationState::NONE;
}
}

void JellyObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    if (!JellyManager::Instance)
    {
        // Without a manager the jelly can't be registered, so it takes itself off the tile and
        // stops before the code below needs the instance.
        GetTile()->RemoveObstacle(*this);
        GetObject().Destroy();
        return;
    }
    // Read before anything changes the order, so that ResetSortOrder can return to it. It needs at
    // least one border renderer.
    _startLayerOrder = _borderRends.front()->Order;
    _mainVisualsTransform->SetActive(false);
    // Must stay last: the manager destroys this jelly when its tile already has one.
    JellyManager::Instance->AddJellyObstacle(*this);
}

void JellyObstacle::SpawnIn(SpawnOrigin spawnOrigin)
{
    // Added before the growth can start, so that its end is not missed; DoneAnimating depends on
    // it.
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimationState::DONE), this,
                                                     &JellyObstacle::OnAnimateDone);
    // The goal counts the jelly when it is spawned, not when it has grown, so the manager's next
    // check already takes it into account.
    GoalsManager::Instance->Increment(GoalType::JELLY, GetColorType(), 1);
    PlaySingleInstanceSfx(SoundDictionary::JELLY_SPREAD);
    if (_onSpawnedEffectPrefab)
        Object::Create(*_onSpawnedEffectPrefab, GetObject().GetPosition());
    _spawnOrigin = spawnOrigin;
}

void JellyObstacle::StartAnimate()
{
    const AnimationState growth = GetGrowth(_spawnOrigin);
    // Exactly one of the two flags is set after this. LEFT gives LEFT_TO_RIGHT and waits for
    // OnAnimateDone, while BOMB gives NONE and is done right here.
    IsAnimating = growth != AnimationState::NONE;
    DoneAnimating = !IsAnimating;
    if (IsAnimating)
    {
        // Looked up by origin, not by direction, so HELICOPTER and DISCO can have different
        // anchors although both grow from the CENTER. Without a match the visuals keep their
        // parent.
        const auto anchor = std::ranges::find(_animationAnchors, _spawnOrigin, &JellyAnimationAnchor::PivotOrigin);
        if (anchor != _animationAnchors.end())
            _mainVisualsTransform->SetParent(anchor->PivotParent);
        // The trigger is the name of the enum value, so renaming one means renaming it in the
        // animator too.
        _animator->SetTrigger(NameOf(growth));
    }
    _mainVisualsTransform->SetActive(true);
}

void JellyObstacle::OnAnimateDone()
{
    IsAnimating = false;
    DoneAnimating = true;
}

// Fills a grid of three by three with itself in the middle: offset -1,-1 goes to [0][0] and 1,1 to
// [2][2]. Obstacles aren't checked, so jelly hidden under something still joins up, and its edges
// don't depend on what lies above.
void JellyObstacle::BuildBorder()
{
    Common::SpriteAutotiler::Neighbours neighbours{};
    for (int column = -1; column <= 1; ++column)
        for (int row = -1; row <= 1; ++row)
        {
            const Tile* tile = Board::Instance->GetTile(GetTile()->BoardPos + BoardPos{column, row});
            neighbours[column + 1][row + 1] = JellyManager::Instance->HasTileWithJelly(tile, false);
        }
    _spriteAutotiler->BuildTileQuad8Directions(neighbours);
}

// Gives all the border renderers the same order.
void JellyObstacle::ChangeSortOrder(int order)
{
    for (const Ref<SpriteRenderer>& border : _borderRends)
        border->Order = order;
}
}
