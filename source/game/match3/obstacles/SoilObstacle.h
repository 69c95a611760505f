#pragma once

#include "Obstacle.h"

#include "game/common/animation/SpriteAutotiler.h"

namespace Match3
{
class SoilGround;

// A patch of ground over any number of tiles. Each of them takes its own hits; the first one that is worn through makes
// the whole patch crumble, ring by ring.
class SoilObstacle : public Obstacle
{
public:
    static constexpr int MAX_HITS = 5; // of each tile

    void SetObstacleType(ObstacleType obstacle) override;
    bool BlocksFalling() const override { return true; }
    bool CanBeHit() const override { return !IsMatching(); }
    void OnHit(int numHits) override;
    void OnHit(int numHits, Obstacle& part, SoilGround& ground);
    void OnMatch() override;
    std::vector<Ref<Tile>> GetTilesWithMostHits() const override;

    bool IsMatching() const { return DamageState == DamageStates::MATCH; }

private:
    Ref<SoilGround> _ground; // of its first tile
    float _chainReactionDelay = 0.15f;

    void OnMatch(Tile& startTile);
    Routine DoMatch(Ref<Tile> startTile);
    void ClearPart(Tile& tile);

    FIELDS_OF(Obstacle, _ground, _chainReactionDelay)
};
}
