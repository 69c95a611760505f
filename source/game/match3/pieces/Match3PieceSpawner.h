#pragma once

#include "PieceSpawner.h"

class ClipArea;

namespace Match3
{
// Stands right above the first real cell of its column, and follows it.
class Match3PieceSpawner : public PieceSpawner
{
public:
    using PieceSpawner::Init;
    void Init(Tile* tile, int column) override;
    void UpdateSpawnInfo() override;
    void Update() override;

protected:
    virtual int GetPendingSpawnLength() const { return _pendingSpawnLength; } // how many pieces wait in it
    virtual Piece* CreatePendingPiece();

private:
    Ref<ClipArea> _spriteMask; // hides what still waits above the edge
    int _pendingSpawnLength = 1;
    Ref<Tile> _landingTile;

    Tile* FindFirstTileBelow() const;
    void SetLandingTile(Tile* tile);
    void SetPositionOverLandingTile();
    bool CanSpawn() const;
    bool SpawnPending();

    FIELDS(_spriteMask, _pendingSpawnLength)
    WATCH(_landingTile)
};
}
