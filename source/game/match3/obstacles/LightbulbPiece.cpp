/*
 * Colours a single bulb, fades it to another colour and breaks it. The cabinet sets the first
 * colour directly and later ones through a routine, which calls back when the fade is complete.
 * Breaking stops that routine, and from then on colour changes are ignored.
 */
#include "LightbulbPiece.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Clock.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"

#include <cmath>

REGISTER_COMPONENT(Match3::LightbulbPiece)

namespace Match3
{
void LightbulbPiece::OnCreated()
{
    _animator->SetEnabled(false);
}

// Null when the list has no tint for the colour. The pointer leads into the list itself.
const PieceTypeColorPair* LightbulbPiece::FindTint(PieceType color) const
{
    const auto found = std::ranges::find(_pieceTypeColorPairs, color, &PieceTypeColorPair::PieceType);
    return found == _pieceTypeColorPairs.end() ? nullptr : &*found;
}

void LightbulbPiece::SetTint(const Color& tint)
{
    _rend->Tint = tint;
    for (const Ref<SpriteRenderer>& visual : _visualsToColorTransition)
        visual->Tint = tint;
}

void LightbulbPiece::ShowMark(PieceType color)
{
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _markSprites))
        _mark->Sprite = pair->_sprite;
}

void LightbulbPiece::InitColor(PieceType color)
{
    _currentColor = color;
    if (const auto* tint = FindTint(color))
        SetTint(tint->Color);
    ShowMark(color);
}

void LightbulbPiece::AnimateChangeColor(PieceType color, std::function<void()> onChangeComplete)
{
    if (_matched)
        return;
    // A new change replaces one that is still running, whose callback is then not called. The fade
    // starts from the tint shown at that moment.
    StopRoutines();
    StartRoutine(DoChangeColor(color, std::move(onChangeComplete)));
}

// The glass fades over, while the mark shrinks away and the new one pops up. The old colour lingers, so that the move's
// own match is seen to break a bulb of that colour.
Routine LightbulbPiece::DoChangeColor(PieceType color, std::function<void()> onChangeComplete)
{
    const auto* target = FindTint(color);
    if (!target)
        co_return;
    const Color start = _rend->Tint;
    for (float time = 0; time < _colorTransitionDuration; time += Clock::GetFrameTime())
    {
        // The cube keeps the fade slow at first: halfway through the time the share is only 0.125,
        // and it reaches 0.5 at about 79% of the time.
        const float share = std::pow(time / _colorTransitionDuration, 3.0f);
        SetTint(Lerp(start, target->Color, share));
        if (share >= 0.5f)
            ShowMark(color);
        // The scale goes from 1 down to 0 at a share of 0.5 and back up to 1, so the mark is
        // swapped when it is at its smallest.
        _mark->GetObject().SetLocalScale(std::abs(2 * share - 1));
        co_await NextFrame{};
    }
    // The loop ends before the share is exactly 1, so the final tint, mark and scale are set here.
    // _currentColor changes only now, so a bulb that breaks during the fade bursts in its old
    // colour.
    InitColor(color);
    _mark->GetObject().SetLocalScale(1);
    onChangeComplete();
}

void LightbulbPiece::Match()
{
    StopRoutines();
    _matched = true;
    PieceTypeParticleRecolorer::Create(_onMatchedEffectPrefab, _currentColor, GetObject().GetPosition());
    _animator->SetEnabled(true);
    _animator->SetTrigger("MATCH");
}
}
