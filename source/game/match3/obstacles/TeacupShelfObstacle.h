#pragma once

#include "Obstacle.h"

class Animator;

namespace Match3
{
class TeacupBreakablePiece;
class TeacupShelfBorder;

// A shelf of any shape with a teacup on each tile. A hit on a tile, or a match beside it, breaks that tile's cup; the
// shelf goes with the last one.
class TeacupShelfObstacle : public Obstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    bool BlocksFalling() const override { return true; }
    bool CanBeHit() const override;
    int GetHitsOnTile() const override { return 1; }
    void OnHit(int numHits) override; // on its first tile
    void OnMatch() override;

    void BreakCup(TeacupBreakablePiece& cup); // once

private:
    Ref<TeacupBreakablePiece> _myBreakablePiece;
    Ref<TeacupShelfBorder> _border;
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab; // for each tile

    void Shake();

    FIELDS_OF(Obstacle, _myBreakablePiece, _border, _animator, _onMatchedEffectPrefab)
};
}
