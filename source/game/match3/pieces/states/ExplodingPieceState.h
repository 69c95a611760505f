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
    void OnExit() override { _isWaiting = false; }
    void DestroyPiece(); // off the board at once, whatever state it is in

private:
    bool _isWaiting = false; // for the moment to go

    void ShowEffects() const;
    void ScheduleDestruction();
    void NotifyTileExploded(const char* caller) const;
};
}
