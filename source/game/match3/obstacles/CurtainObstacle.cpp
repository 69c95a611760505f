/*
 * Counts down the pieces that a curtain still wants and then opens it, with the animator setting
 * the pace. FinishCollect lowers the count and sets either the HIT flag or the MATCH trigger; the
 * states that the animator enters then call back. IDLE clears the flag, MATCH drops the badge and
 * counts the obstacle, and DONE frees the tiles and destroys the object.
 */
#include "CurtainObstacle.h"

#include "CurtainBadge.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"

REGISTER_COMPONENT(Match3::CurtainObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<CurtainObstacle>(CurtainObstacle::AnimationState::IDLE,
                                                              CurtainObstacle::AnimationState::MATCH,
                                                              CurtainObstacle::AnimationState::DONE));

namespace
{
constexpr float FoldWidth = 0.5f;
}

void CurtainObstacle::OnCreated()
{
    auto* states = Get<Common::AnimatorStateHandler>();
    states->AddListener(static_cast<int>(AnimationState::IDLE), this, &CurtainObstacle::OnIdle);
    states->AddListener(static_cast<int>(AnimationState::MATCH), this, &CurtainObstacle::OnMatch);
    states->AddListener(static_cast<int>(AnimationState::DONE), this, &CurtainObstacle::DoDestroy);
}

void CurtainObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    // A curtain that fails the check gets no badge text, cloth or helpers.
    if (!CheckSize())
        return;
    TotalRemaining = HitsRemaining;
    _badge->SetText(std::to_string(HitsRemaining));
    _badge->SetObstacleSize(GetWidth(), GetHeight());
    CreateHelpers(GetObject());
    Hang();
    AdjustBehindLayerObstacles(false);
    _destPos = &_badge->GetObject();
}

// The cloth hangs from its upper edge, so that it can be drawn up.
void CurtainObstacle::Hang()
{
    const Vector2 size{static_cast<float>(GetWidth()), static_cast<float>(GetHeight())};
    // Measured from the cloth, whose own place is the upper edge. With a height of 4 the cloth
    // sits at 2 and the sprite at -2 below it, which is the curtain's centre again.
    const Vector2 middle{0, -size.Y / 2};
    _cloth->SetLocalPosition({0, size.Y / 2});
    _curtainRenderer->Size = size;
    _curtainRenderer->GetObject().SetLocalPosition(middle);
    _railRenderer->Size.X = size.X;
    // Keeps the rail's top flush with the upper edge: a rail 0.5 high on a curtain 4 high sits at
    // 1.75.
    _railRenderer->GetObject().SetLocalPosition({0, (size.Y - _railRenderer->Size.Y) / 2});

    _fold->Get<SpriteRenderer>()->Size = {FoldWidth, size.Y};
    _fold->SetLocalPosition(middle + Vector2{-size.X / 2 + FoldWidth, 0});
    // Starts one step after the template fold. With a width of 3 that one hangs at -1 and the
    // copies at -0.5, 0, 0.5 and 1; with a width of 1 there are no copies.
    for (float x = -size.X / 2 + 2 * FoldWidth; x < size.X / 2; x += FoldWidth)
        Object::Clone(*_fold, _cloth).SetLocalPosition({x, middle.Y});
}

void CurtainObstacle::SetColorType(PieceType color)
{
    Obstacle::SetColorType(color);
    _badge->SetBadgeColor(color);
    // A colour without an entry keeps the sprite that is already there.
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _colorTypeCurtainVisuals))
        _curtainRenderer->Sprite = pair->_sprite;
}

void CurtainObstacle::FinishCollect()
{
    --HitsRemaining;
    _badge->SetText(std::to_string(HitsRemaining));
    PlaySingleInstanceSfx(SoundDictionary::CURTAIN_HIT);
    if (HitsRemaining > 0)
        return _animator->SetBool("HIT", true);
    _animator->SetTrigger("MATCH");
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(GetObject());
}

void CurtainObstacle::OnIdle()
{
    _animator->SetBool("HIT", false);
}

void CurtainObstacle::OnMatch()
{
    _badge->BreakOff();
    CountObstacleMatched();
}

void CurtainObstacle::DoDestroy()
{
    // Undoes the call with false made during setup, so that the obstacles behind get their turn
    // once the curtain is gone.
    AdjustBehindLayerObstacles(true);
    PlaySingleInstanceSfx(SoundDictionary::CURTAIN_MATCH);
    PieceTypeParticleRecolorer::Create(_onMatchedEffectPrefab, GetColorType(), GetObject().GetPosition());
    LeaveTiles();
    GetObject().Destroy();
}
}
