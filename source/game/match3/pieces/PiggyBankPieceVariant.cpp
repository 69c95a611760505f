/*
 * Gives the piggy bank as many hits as the level's start state asks for, and picks picture,
 * animation and sound by the hits that are left. Once it breaks, a separate object plays the end,
 * so that this doesn't depend on the piece.
 */
#include "PiggyBankPieceVariant.h"

#include "Piece.h"
#include "PiggyBankExplodeAnimationSystem.h"
#include "engine/animation/Animator.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::PiggyBankPieceVariant)

namespace Match3
{
void PiggyBankPieceVariant::SetExtraDetails(int startState, const std::vector<std::string>&)
{
    // At least 1, so that the clamp below has a valid range even without pictures. With three
    // pictures a start state of 0 gives one hit, 2 gives three, and 5 is cut down to three as
    // well.
    const int thickest = std::max(static_cast<int>(_visualsList.size()), 1);
    _numHits = std::clamp(startState, 0, thickest - 1) + 1;
    HitsRemaining = _numHits;
    IncrementSprite();
}

void PiggyBankPieceVariant::OnSelected()
{
    MultiHitPieceVariant::OnSelected();
    IncrementSprite();
}

bool PiggyBankPieceVariant::IsValidMatch(Match3::PieceType matchedColor) const
{
    return Match3::Piece::IsPowerup(matchedColor);
}

// Its pictures are listed by the hits that are left.
void PiggyBankPieceVariant::IncrementSprite()
{
    // One hit left shows the picture at index 0, three hits left the one at index 2.
    Show(HitsRemaining - 1);
}

void PiggyBankPieceVariant::OnHitTaken()
{
    if (_animator)
    {
        _animator->SetInteger(HITS_REMAINING_PARAM, HitsRemaining);
        _animator->SetTrigger(RUN_TRIGGER);
    }
    SoundManager::SoundManager::TryPlayRestart(HitsRemaining == 1   ? SoundDictionary::PIGGY_BANK_ICE_BREAK
                                               : HitsRemaining == 2 ? SoundDictionary::PIGGY_BANK_ICE_CRACK
                                                                    : SoundDictionary::PIGGY_BANK_MATCH);
}

bool PiggyBankPieceVariant::OnLastHit()
{
    ShowEffect(_onMatchedEffectPrefab);
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::PIGGY_BANK_MATCH);
    return true;
}

VariantExplodeAnimationSystem* PiggyBankPieceVariant::GetVariantExplodeAnimationSystem()
{
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->PiggyBankExplodeAnimationSystemPrefab;
    // Without a prefab in the settings there is no such animation, and the caller gets null.
    if (!prefab)
        return nullptr;
    auto* system = Object::Create(*prefab, GetObject().GetPosition()).Get<PiggyBankExplodeAnimationSystem>();
    // Has to be called here: it adds the listener that destroys the system at its end.
    system->SetUp();
    return system;
}
}
