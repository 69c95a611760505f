#pragma once

#include "PieceState.h"

namespace Match3
{
class Tile;

// Changes places with a neighbour. One of the two is the master and decides what comes of it.
class SwappingPieceState : public PieceState
{
public:
    Ref<Tile> DestTile;
    bool IsMasterPiece = false;
    bool ForceSwap = false;
    bool TriggerMoveComplete = false;
    bool UsedMove = false;

    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;

private:
    Ref<Match3::Piece> _partner; // until they arrive
    float _swapSpeed = 5;        // units per second

    void Arrive();
    Match3::Piece* LeavePartner();
    void ExchangePieces(Tile& origin, Tile& dest);
    bool HandleMatches(Tile& origin, Tile& dest);

    FIELDS(_swapSpeed)
};
}
