#pragma once

#include "Obstacle.h"

class Animator;

namespace Match3
{
// Takes four hits, then throws two gummy containers onto the board, where there is room for their shape.
class GummyMakerObstacle : public Obstacle
{
public:
    enum class ObstacleState
    {
        NONE,
        SPAWNING // it is gone from the board, and its containers leave
    };
    enum class TileState // of an area
    {
        NONE,
        ALL_PIECES,
        PARTIAL_PIECES,
        NO_PIECES
    };
    static constexpr const char* ANIMATOR_PARAM = "NumHits";
    static constexpr int HITS_TO_BREAK = 4;
    static constexpr int SPAWN_COUNT = 2;

    void SetObstacleType(ObstacleType obstacle) override;
    bool BlocksFalling() const override { return true; }
    void OnHit(int numHits) override { Hit(numHits); }
    void OnMatch() override { Hit(1); }

    void Update() override;

private:
    struct SpawnOption
    {
        Asset<Template> FlyingGemPrefab;
        std::vector<BoardPos> PieceShape; // what the container covers, seen from where it lands
        FIELDS(FlyingGemPrefab, PieceShape)
    };

    int _hits = 0;
    int _spawned = 0;
    Asset<Template> _onMatchParticlesPrefab;
    ObstacleState _currentState = ObstacleState::NONE;
    std::vector<SpawnOption> _spawnOptions;
    Ref<Animator> _animator;

    void Hit(int hitCount);
    void Break();
    void AttemptToSpawn();
    static std::vector<Ref<Tile>> GetLandingTiles(const std::vector<BoardPos>& shape);
    static TileState GetState(const Tile& tile, const std::vector<BoardPos>& shape); // NONE where there is no room

    FIELDS_OF(Obstacle, _onMatchParticlesPrefab, _spawnOptions, _animator)
    WATCH(_hits, _spawned, _currentState)
};
NAMES(GummyMakerObstacle::ObstacleState, NONE, SPAWNING)
}
