#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "game/match3/pieces/PieceTypePairs.h"

#include <functional>

class Animator;
class SpriteRenderer;

namespace Match3
{
// One bulb of a lightbulb cabinet: glass and glow in its colour, with the colour's mark on it.
class LightbulbPiece : public Component
{
public:
    void InitColor(PieceType color);
    void AnimateChangeColor(PieceType color, std::function<void()> onChangeComplete);
    void Match(); // it breaks; a change that was under way is never reported

    void OnCreated() override;

private:
    Ref<SpriteRenderer> _rend;
    std::vector<Ref<SpriteRenderer>> _visualsToColorTransition;
    std::vector<PieceTypeColorPair> _pieceTypeColorPairs;
    Ref<SpriteRenderer> _mark;
    std::vector<PieceTypeSpritePair> _markSprites;
    float _colorTransitionDuration = 0.25f;
    Ref<Animator> _animator; // sleeps until it breaks
    Asset<Template> _onMatchedEffectPrefab;
    PieceType _currentColor = PieceType::NONE;
    bool _matched = false;

    Routine DoChangeColor(PieceType color, std::function<void()> onChangeComplete);
    const PieceTypeColorPair* FindTint(PieceType color) const;
    void SetTint(const Color& tint);
    void ShowMark(PieceType color);

    FIELDS(_rend, _visualsToColorTransition, _pieceTypeColorPairs, _mark, _markSprites, _colorTransitionDuration,
           _animator, _onMatchedEffectPrefab)
    WATCH(_currentColor, _matched)
};
}
