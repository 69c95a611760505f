#pragma once

#include "game/common/states/StateMachine.h"

namespace Match3
{
class Piece;

// One thing that a piece can be doing. Only Piece switches its states.
class PieceState : public Common::State
{
public:
    Ref<Match3::Piece> Piece;

    void OnCreated() override;
    void OnEnter() override {}
    void OnExit() override {}
    void OnStateUpdate() override {}
};
}
