/*
 * Runs a shelf whose tiles each hold one cup. The first tile's cup belongs to the shelf itself,
 * the others to helper obstacles, and hits on either kind end in BreakCup. That method keeps the
 * shared count and starts OnMatch when it runs out.
 */
#include "TeacupShelfObstacle.h"

#include "TeacupBreakablePiece.h"
#include "TeacupHelperObstacle.h"
#include "TeacupShelfBorder.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::TeacupShelfObstacle)

namespace Match3
{
void TeacupShelfObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    // One hit per cup, so a shelf of six tiles starts at 6.
    HitsRemaining = static_cast<int>(Tiles.size());
    CreateHelpers(GetObject(), ObstacleType::TEACUPHELPER);
    _myBreakablePiece->Init(GetTile()->BoardPos);
    _border->SetBorder(*this, *GetTile());
    for (const Ref<HelperObstacle>& part : _helperObstacles)
    {
        const auto& helper = dynamic_cast<TeacupHelperObstacle&>(*part);
        helper.GetBreakablePiece()->Init(helper.GetTile()->BoardPos);
        helper.GetBorder()->SetBorder(*this, *helper.GetTile());
    }
}

bool TeacupShelfObstacle::CanBeHit() const
{
    return _myBreakablePiece->IsWhole();
}

void TeacupShelfObstacle::OnHit(int)
{
    BreakCup(*_myBreakablePiece);
}

void TeacupShelfObstacle::BreakCup(TeacupBreakablePiece& cup)
{
    // A broken cup must not lower the count or feed the goal a second time.
    if (!cup.IsWhole())
        return;
    cup.Break();
    PlaySingleInstanceSfx(SoundDictionary::TEACUP_SHELF_HIT);
    // The goal counts cups, not shelves, so OnMatch adds nothing to it.
    GoalsManager::Instance->Increment(GoalType::TEACUPSHELF, GetColorType(), 1);
    if (--HitsRemaining <= 0)
        OnMatch();
    else
        Shake();
}

void TeacupShelfObstacle::Shake()
{
    _animator->SetTrigger("HIT");
    _myBreakablePiece->Shake();
    for (const Ref<HelperObstacle>& part : _helperObstacles)
        dynamic_cast<TeacupHelperObstacle&>(*part).GetBreakablePiece()->Shake();
}

void TeacupShelfObstacle::OnMatch()
{
    PlaySingleInstanceSfx(SoundDictionary::TEACUP_SHELF_MATCH);
    ShowEffect(_onMatchedEffectPrefab);
    // ShowEffect serves the shelf itself; each helper tile gets its own copy here.
    if (_onMatchedEffectPrefab)
        for (const Ref<HelperObstacle>& part : _helperObstacles)
            Object::Create(*_onMatchedEffectPrefab, part->GetObject().GetPosition());
    RemoveFromBoard();
}
}
