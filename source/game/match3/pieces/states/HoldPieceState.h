#pragma once

#include "PieceState.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
// Is held in place by a powerup or obstacle that works on it, and that sends it on its way afterwards.
class HoldPieceState : public PieceState
{
public:
    Ref<Referable> Source;
    PieceType NewPieceType = PieceType::NONE;
    bool IsDisco = false;
    bool FinishFall = false;
    bool NotifyReplacedByPowerupForEvents = false;

    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;

private:
    std::vector<Ref<Object>> _discoViews; // what the ball adds to a piece, by the type it becomes
    bool _hasSetVisuals = false;

    void CountForEvents() const;
    void TakeNewType();
    void ShowDiscoView(bool isShown);

    FIELDS(_discoViews)
};
}
