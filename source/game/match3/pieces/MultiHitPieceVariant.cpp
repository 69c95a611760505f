/*
 * Takes a piece through several hits, with a picture, an effect and a sound on the way. OnMatched
 * does the counting and calls virtual steps, of which OnLastHit decides whether the piece goes.
 */
#include "MultiHitPieceVariant.h"

#include "Piece.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Template.h"
#include "game/common/sound/SoundManager.h"

namespace Match3
{
void MultiHitPieceVariant::OnCreated()
{
    PieceVariant::OnCreated();
    _rend = Get<SpriteRenderer>();
    _animator = Get<Animator>();
}

bool MultiHitPieceVariant::OnMatched(int numHits, Referable* source, const SharedMatch& match)
{
    if (!AllowsHit(source, match))
        return false;
    // Counts calls, not strength: a first hit worth 2 still shows picture 1 and plays effect 0,
    // while HitsRemaining drops by 2.
    ++_particleHitCounter;
    HitsRemaining -= numHits;
    if (!_changeSpriteThroughAnimation)
        IncrementSprite();
    if (_particleHitCounter <= std::ssize(_matchParticles))
        ShowEffect(_matchParticles[_particleHitCounter - 1]);
    // Zero or less, since a strong hit can overshoot: 1 left and numHits 2 gives -1.
    if (HitsRemaining <= 0)
        return OnLastHit();
    OnHitTaken();
    return false;
}

void MultiHitPieceVariant::IncrementSprite()
{
    Show(_particleHitCounter);
}

void MultiHitPieceVariant::OnHitTaken()
{
    if (_animator)
        _animator->SetTrigger(_hitTrigger);
    SoundManager::SoundManager::TryPlayRestart(_hitSoundKey);
}

bool MultiHitPieceVariant::OnLastHit()
{
    SoundManager::SoundManager::TryPlayRestart(_matchSoundKey);
    return true;
}

void MultiHitPieceVariant::Show(int visual)
{
    if (_rend && visual >= 0 && visual < std::ssize(_visualsList))
        _rend->Sprite = _visualsList[visual];
}

void MultiHitPieceVariant::ShowEffect(const Asset<Template>& effect) const
{
    if (effect)
        Object::Create(*effect, Piece->GetObject().GetPosition());
}
}
