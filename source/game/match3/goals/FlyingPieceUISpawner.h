#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceType.h"

#include <deque>
#include <map>

namespace Match3
{
class Tile;

// Sends matched pieces from their tiles to the goals, one after another from each tile.
class FlyingPieceUISpawner : public Component
{
public:
    void NotifyMatch(PieceType pieceType, Tile* spawnTile);
    static void SpawnFlyingPieceUI(PieceType pieceType, const Tile& spawnTile);
    void Reset();
    void OnEndGameSequenceStart() { _disableFlyingPieces = true; } // those that wait still fly
    void OnResumeGame() { _disableFlyingPieces = false; }

private:
    float _spawnDelay = 0.1f;
    bool _disableFlyingPieces = false;
    std::map<Ref<Tile>, std::deque<PieceType>> _spawns; // a tile is listed while its routine runs

    Routine SpawnFrom(Ref<Tile> tile);

    FIELDS(_spawnDelay)
    WATCH(_disableFlyingPieces)
};
}
