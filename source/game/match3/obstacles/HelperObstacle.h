#pragma once

#include "Obstacle.h"

namespace Match3
{
// One further tile of an obstacle that spans several: whatever reaches it reaches its parent.
class HelperObstacle : public Obstacle
{
public:
    Ref<Obstacle> ParentObstacle;

    ObstacleType GetObstacleType() const override;
    PieceType GetColorType() const override;
    const std::vector<PieceType>& GetIgnoreColorTypes() const override;
    void OnTileMatched(Referable* source, int numHits) override;
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override;
    bool BlocksMatching() const override;
    ObstacleLayer GetObstacleLayer() const override;
    bool CanBeHit() const override;
    DamageStates GetDamageState() const override;
    bool CoversPiece() const override;
    bool LocksPiece() const override;
    bool BlocksGrassSpawning() const override;
    bool IsHitByEachPieceOfDisco() const override;
    bool IsWorthAHelicopter() const override;
    bool IsStruckDespitePowerup() const override;
    bool MindsMatchOf(PieceType color) const override;
    std::vector<Ref<Tile>> GetTilesWithMostHits() const override;
    // For kinds whose tiles wear down one by one: what reaches this tile ends in its own OnHit.
    virtual bool TakesOwnHits() const { return false; }
    void OnHit(int) override {}
    void OnMatch() override {}

    void DoDestroy(); // off its tile; once

private:
    FIELDS_OF(Obstacle)
};
}
