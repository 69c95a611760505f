#pragma once

#include "PieceState.h"

namespace Match3
{
class VariantExplodeAnimationSystem;

// Is counted, shows its effect and leaves the board.
class ExplodingPieceState : public PieceState
{
public:
    Action<>* DestroyEvent = nullptr; // the piece goes when its owner calls it; read on entry only
    bool DoColorMatchParticles = false;
    Ref<VariantExplodeAnimationSystem> VariantAnimatorSystem;
    bool DoColorMatchSfx = false;

    void OnEnter() override;

};
}
