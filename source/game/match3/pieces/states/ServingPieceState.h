#pragma once

#include "PieceState.h"

namespace Match3
{
// Drops from the spawner to the edge of the board and takes the first free tile.
class ServingPieceState : public PieceState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
};
}
