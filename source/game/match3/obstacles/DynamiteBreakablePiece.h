#pragma once

#include "BreakablePiece.h"

class Animator;

namespace Match3
{
// A stick of dynamite. It shakes while others go off, and shoots out of the box when its turn has come.
class DynamiteBreakablePiece : public BreakablePiece
{
public:
    enum class AnimationState
    {
        NONE,
        BREAK,
        SHAKE,
        DONE
    };

    void SetColor(PieceType color) override;
    void Break() override;
    void Shake();

    void OnStarted() override;

private:
    Ref<SpriteRenderer> _fuseRend;
    std::vector<PieceTypeSpritePair> _fusePieceTypeSpritePairs; // unknown colours keep the fuse of the template
    Ref<Animator> _animator;
    bool _isBroken = false;

    void OnShaken();

    FIELDS_OF(BreakablePiece, _fuseRend, _fusePieceTypeSpritePairs, _animator)
};
}
