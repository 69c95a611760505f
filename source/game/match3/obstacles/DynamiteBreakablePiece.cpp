/*
 * Shows one stick through its animator. Shake raises a flag that falls again when the SHAKE state
 * is left, so the next hit on the box can raise it anew. Break fires a trigger instead and is
 * final: the stick ignores Shake from then on.
 */
#include "DynamiteBreakablePiece.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Match3::DynamiteBreakablePiece)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<DynamiteBreakablePiece>(DynamiteBreakablePiece::AnimationState::SHAKE));

namespace
{
constexpr const char* BreakTrigger = "BREAK";
constexpr const char* TremorFlag = "SHAKE";
}

void DynamiteBreakablePiece::OnStarted()
{
    Get<Common::AnimatorStateHandler>()->AddListenerExit(static_cast<int>(AnimationState::SHAKE), this,
                                                         &DynamiteBreakablePiece::OnShaken);
}

void DynamiteBreakablePiece::SetColor(PieceType color)
{
    BreakablePiece::SetColor(color);
    // Kept for Break, which chooses the effect by this colour.
    ColorType = color;
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _fusePieceTypeSpritePairs))
        _fuseRend->Sprite = pair->_sprite;
}

// Its animation takes it away, past the pieces.
void DynamiteBreakablePiece::Break()
{
    // The stick and its fuse are separate sprites and must change layers together, or one would be
    // left behind the pieces.
    for (SpriteRenderer* renderer : {_rend.Get(), _fuseRend.Get()})
        renderer->SortingLayer = "GameElementTop";
    _animator->SetTrigger(BreakTrigger);
    PieceTypeGameObjectPair::Create(_matchEffectPrefabs, ColorType, GetObject().GetPosition());
    _isBroken = true;
}

void DynamiteBreakablePiece::Shake()
{
    if (!_isBroken)
        _animator->SetBool(TremorFlag, true);
}

void DynamiteBreakablePiece::OnShaken()
{
    _animator->SetBool(TremorFlag, false);
}
}
