/*
 * Counts hits on a lantern and takes them back when the move ends before it has had enough.
 * OnMatched lowers HitsRemaining; OnMoveComplete marks a lantern that has been hit, and Update
 * resets it once the hit has been shown and the board is quiet. The animator's exits from HIT and
 * REVERT come back as OnHitShown and OnReverted, and the latter frees _transitionState for the
 * next move.
 */
#include "LanternPieceVariant.h"

#include "Piece.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Template.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::LanternPieceVariant)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<LanternPieceVariant>(LanternPieceVariant::AnimationState::HIT,
                                                                  LanternPieceVariant::AnimationState::REVERT));

void LanternPieceVariant::OnCreated()
{
    PieceVariant::OnCreated();
    _rend = Get<SpriteRenderer>();
    _animator = Get<Animator>();
    auto* states = Get<Common::AnimatorStateHandler>();
    states->AddListenerExit(static_cast<int>(AnimationState::REVERT), this, &LanternPieceVariant::OnReverted);
    states->AddListenerExit(static_cast<int>(AnimationState::HIT), this, &LanternPieceVariant::OnHitShown);
}

bool LanternPieceVariant::OnMatched(int numHits, Referable* source, const SharedMatch& match)
{
    if (!AllowsHit(source, match))
        return false;
    // Holds back the revert in Update until the HIT animation has ended and OnHitShown clears it.
    _isMatching = true;
    HitsRemaining -= numHits;
    if (HitsRemaining <= 0)
    {
        if (_onMatchedEffectPrefab)
            Object::Create(*_onMatchedEffectPrefab, GetObject().GetPosition());
        SoundManager::SoundManager::TryPlayRestart(SoundDictionary::LANTERN_MATCH);
        return true;
    }
    ShowHitsTaken();
    _animator->SetTrigger(NameOf(AnimationState::HIT));
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::LANTERN_HIT);
    return false;
}

void LanternPieceVariant::ShowHitsTaken()
{
    if (_changeSpriteThroughAnimation || _visualsList.empty() || HitsRemaining <= 0)
        return;
    const int last = static_cast<int>(_visualsList.size()) - 1;
    // The index is the number of hits taken: with _numHits 2 and one hit left it is 1, and after a
    // revert 0. The clamp keeps a short list on its last picture.
    _rend->Sprite = _visualsList[std::clamp(_numHits - HitsRemaining, 0, last)];
}

void LanternPieceVariant::OnHitShown()
{
    _isMatching = false;
    _transitionState = TransitionState::NONE;
}

void LanternPieceVariant::OnReverted()
{
    _transitionState = TransitionState::NONE;
}

void LanternPieceVariant::OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece, Match3::PieceType)
{
    if (!HasBeenHit() || !MayTransition())
        return;
    Remember(movedPiece, swappedPiece);
    _transitionState = TransitionState::CAN_TRANSITION;
}

void LanternPieceVariant::Update()
{
    if (_transitionState != TransitionState::CAN_TRANSITION || _isMatching || !CanInitiateTransition())
        return;
    // Set before the rest, so that the next Update does not start the same revert again;
    // OnReverted puts it back to NONE when the animation ends.
    _transitionState = TransitionState::IS_TRANSITIONING;
    OnTransition();
    HitsRemaining = _numHits;
    ShowHitsTaken();
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::LANTERN_REVERT);
    _animator->SetTrigger(NameOf(AnimationState::REVERT));
}
}
