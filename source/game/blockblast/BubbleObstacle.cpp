/*
 * Pops a bubble when its tile is matched with an ordinary piece on it, and bounces it otherwise.
 * Popping counts toward the bubble goal, plays the effects and takes the bubble off the board.
 */
#include "BubbleObstacle.h"

#include "SoundDictionary.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(BlockBlast::BubbleObstacle)

namespace BlockBlast
{
void BubbleObstacle::OnCreated()
{
    _animator = Get<Animator>();
}

bool BubbleObstacle::CanBeHit() const
{
    return GetTile() && GetTile()->Piece;
}

void BubbleObstacle::OnTileMatched(Referable* /*source*/, int /*numHits*/)
{
    // CanBeHit goes first: it proves that tile and piece exist before the piece is asked.
    if (CanBeHit() && !GetTile()->Piece->IsObstaclePiece())
        OnMatch();
    else if (_animator)
        _animator->SetTrigger(BOUNCE_ANIMATION_TRIGGER);
}

void BubbleObstacle::OnMatch()
{
    Match3::GoalsManager::Instance->Increment(Match3::GoalType::BUBBLE, GetColorType(), 1);
    ShowEffect(_onMatchedEffectPrefab);
    PlayRestartSfx(SoundDictionary::MATCH_BUBBLE);
    RemoveFromBoard();
}
}
