#pragma once

#include "BreakablePiece.h"

class Animator;

namespace Match3
{
// A link of a chain. It rattles when another one breaks.
class ChainBreakablePiece : public BreakablePiece
{
public:
    enum class AnimationState
    {
        NONE,
        SHAKE
    };

    void Shake();
    void Break() override;

    void OnStarted() override;

private:
    Ref<Animator> _animator;
    bool _isBroken = false;

    void OnShakeComplete();

    FIELDS_OF(BreakablePiece, _animator)
};
}
