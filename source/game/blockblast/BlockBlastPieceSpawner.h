#pragma once

#include "game/match3/pieces/Match3PieceSpawner.h"

namespace BlockBlast
{
// Keeps a piece for each empty cell of its column, one above the other: a blasted group is refilled in one fall.
class BlockBlastPieceSpawner : public Match3::Match3PieceSpawner
{
private:
    int _spawnHeightOffset = 3; // rows above the edge
    float _padding = 0.25f;     // between them

    int GetPendingSpawnLength() const override;
    Match3::Piece* CreatePendingPiece() override;

    FIELDS_OF(Match3PieceSpawner, _spawnHeightOffset, _padding)
};
}
