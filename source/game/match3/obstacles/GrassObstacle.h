/*
 * Grass lies on the bottom layer, lets pieces fall and takes hits through its own tile, once its
 * animation state is FINISHED.
 */
#pragma once

#include "Obstacle.h"

#include "game/match3/pieces/PieceTypePairs.h"

class Animator;

namespace Match3
{
class BreakablePiece;

// Grass under a piece. Only what happens on its own tile wears it down.
class GrassObstacle : public Obstacle
{
public:
    // Only FINISHED lets OnHit through, so NONE refuses hits just as SPAWN does.
    enum class AnimationState
    {
        NONE,
        SPAWN, // growing; it can't be hit yet
        FINISHED
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void SetColorType(PieceType color) override;
    void SetTypeAndColor(ObstacleType grassType, PieceType color);
    void OnTileMatched(Referable* source, int numHits) override;
    // The empty body keeps matches on neighbouring tiles from reaching OnHit.
    void OnAdjacentTileMatched(const SharedMatch&, int) override {}
    bool BlocksFalling() const override { return false; }
    ObstacleLayer GetObstacleLayer() const override { return ObstacleLayer::BOTTOM; }
    bool IsValidSpawnLocation(const Tile& tile) const override;
    bool IsGrass() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;
    void SpawnIn() override;
    void ChangeSortOrder(int highestOrder) override;
    void ResetSortOrder() override;

    void OnCreated() override;

private:
    // The order matters: a layer's index is compared with HitsRemaining, and sort orders are
    // handed out from the back.
    std::vector<Ref<BreakablePiece>> _pieces; // layers, the lowest first
    Ref<Animator> _animator;
    std::vector<PieceTypeGameObjectPair> _matchEffectPrefabs;
    // SetObstacleType or OnSpawned moves it on to FINISHED.
    AnimationState _animationState = AnimationState::NONE;

    void OnSpawned();

    FIELDS_OF(Obstacle, _pieces, _animator, _matchEffectPrefabs)
};
}
