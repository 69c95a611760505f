#pragma once

#include "Obstacle.h"

namespace Match3
{
// A cabinet full of coloured things. A match beside it breaks one of its own colour, whatever strikes the cabinet itself
// breaks any.
class CabinetObstacle : public Obstacle
{
public:
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override { return true; }
    void OnHit(int numHits) override { OnHit(numHits, PieceType::BOMB); }
    virtual void OnHit(int numHits, PieceType color) = 0;
};
}
