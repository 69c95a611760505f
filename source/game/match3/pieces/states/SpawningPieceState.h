#pragma once

#include "PieceState.h"

namespace Match3
{
// Waits above its column until the spawner lets it in.
class SpawningPieceState : public PieceState
{
public:
    bool SpawnFromPending = false;

    void OnEnter() override;
    void OnStateUpdate() override;
};
}
