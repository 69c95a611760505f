#pragma once

#include "PieceState.h"
#include "HoldPieceShowDingDong.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
// Is held in place by a powerup or obstacle that works on it.
class HoldPieceState : public PieceState
{
public:
    Ref<Referable> Source;
    PieceType NewPieceType = PieceType::NONE;
    bool IsDisco = false;
    bool FinishFall = false;
    bool NotifyReplacedByPowerupForEvents = false;
    HoldPieceShowDingDong ShowDingDong = HoldPieceShowDingDong::DontShow;

};
}
