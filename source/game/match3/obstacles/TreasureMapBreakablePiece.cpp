/*
 * Clears one cell's sand in two steps: Break creates the effect and triggers RUN, and Hide follows
 * when the animator reports DONE. Init must come before Break, as it adds that listener.
 */
#include "TreasureMapBreakablePiece.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/board/Tile.h"

REGISTER_COMPONENT(Match3::TreasureMapBreakablePiece)

namespace Match3
{
AT_START(
    Common::AnimatorStateHandler::Await<TreasureMapBreakablePiece>(TreasureMapBreakablePiece::AnimationStates::DONE));

void TreasureMapBreakablePiece::Init(Match3::Tile& tile)
{
    Tile = &tile;
    // Break picks its effect prefab by this type.
    ColorType = PieceType::TREASUREBOTTLE;
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimationStates::DONE), this,
                                                     &TreasureMapBreakablePiece::Hide);
}

void TreasureMapBreakablePiece::Break()
{
    PieceTypeGameObjectPair::Create(_matchEffectPrefabs, ColorType, GetObject().GetPosition());
    _animator->SetTrigger(NameOf(AnimationStates::RUN));
}
}
