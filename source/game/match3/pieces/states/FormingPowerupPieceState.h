#pragma once

#include "PieceState.h"
#include "game/match3/board/Match.h"

namespace Match3
{
class Tile;

// Slides into the powerup that its match forms; the master piece becomes it.
class FormingPowerupPieceState : public PieceState
{
public:
    Ref<Tile> DestTile;
    SharedMatch Match;
    bool FormBurstCombo = false;
    bool IsMasterPiece = false;

};
}
