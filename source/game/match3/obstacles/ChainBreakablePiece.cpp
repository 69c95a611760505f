/*
 * Shake sets an animator flag and the end of the SHAKE state clears it again, which OnStarted
 * arranges.
 */
#include "ChainBreakablePiece.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Match3::ChainBreakablePiece)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<ChainBreakablePiece>(ChainBreakablePiece::AnimationState::SHAKE));

namespace
{
constexpr const char* ShakeFlag = "SHAKE";
}

void ChainBreakablePiece::OnStarted()
{
    Get<Common::AnimatorStateHandler>()->AddListenerExit(static_cast<int>(AnimationState::SHAKE), this,
                                                         &ChainBreakablePiece::OnShakeComplete);
}

void ChainBreakablePiece::Break()
{
    // ChainObstacle shakes all its links after a hit, and this flag makes the broken ones ignore
    // it.
    _isBroken = true;
    BreakablePiece::Break();
}

void ChainBreakablePiece::Shake()
{
    if (!_isBroken)
        _animator->SetBool(ShakeFlag, true);
}

void ChainBreakablePiece::OnShakeComplete()
{
    // Without this the flag would stay set after the first rattle.
    _animator->SetBool(ShakeFlag, false);
}
}
