#pragma once

#include "game/match3/pieces/FlyingGemToTile.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class Piece;

// Becomes a piece where it lands, or turns the one there into its own kind.
class ObstacleSpawnedFlyingGem : public FlyingGemToTile
{
protected:
    void OnReachedDestination() override;

private:
    PieceType _pieceType = PieceType::NONE;
    bool _replaceExistingPiece = false; // it brings a new one, of any shape, and the old ones go

    void Change(Piece& piece) const;
    void Place(Tile& tile) const;

    FIELDS_OF(FlyingGemToTile, _pieceType, _replaceExistingPiece)
};
}
