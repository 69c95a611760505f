#pragma once

#include "engine/Component.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/board/Match.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class Piece;
class Tile;

// Makes what a powerup turns into when it fires.
class PowerupsFactory : public Component
{
public:
    static inline Ref<PowerupsFactory> Instance;

    // `origin` is what the rockets of one rocket-and-bomb combination share.
    void CreateHorizontalRocket(BoardPos /*pos*/, Referable* /*origin*/, bool /*helicopterFerried*/) {}
    void CreateVerticalRocket(BoardPos /*pos*/, Referable* /*origin*/, bool /*helicopterFerried*/) {}
    void CreateBomb(BoardPos /*pos*/, bool /*isBigBomb*/, bool /*helicopterFerried*/) {}
    void CreateHelicopter(BoardPos /*pos*/, PieceType /*ferried*/, bool /*hitAdjacent*/, unsigned /*spawnOffset*/) {}
    void CreateDisco(BoardPos /*pos*/, PieceType /*targetColor*/, PieceType /*powerup*/, const SharedMatch& /*match*/) {}
    void CreateDiscoBomb(BoardPos /*pos*/) {}
    void CreateRocketBomb(Tile& /*powerTile*/, Piece& /*matchedPiece*/) {}
};
}
