#pragma once

#include "SturdyObstacle.h"

namespace Match3
{
class Piece;

// Its birds become ducks where they land. Matches hit it from beside, on its own cells only powerups and consumables do.
class BirdhouseObstacle : public SturdyObstacle
{
public:
    enum class ObstacleState
    {
        NONE,
        SPAWNING // it is gone from the board, and its birds leave
    };
    static constexpr int NUM_BIRDS_TO_SPAWN = 3;

    BirdhouseObstacle();
    void OnTileMatched(Referable* source, int numHits) override;

    void Update() override;

protected:
    void Vanish() override;

private:
    Asset<Template> _flyingBirdPrefab;
    ObstacleState _currentState = ObstacleState::NONE;
    int _spawned = 0;

    static bool CanBecomeDuck(const Piece& piece);
    static bool IsAvailable(const Tile& tile);
    static Tile* ChooseTile();
    void SpawnBird(Vector2 position, Tile& tile);

    FIELDS_OF(SturdyObstacle, _flyingBirdPrefab)
    WATCH(_currentState, _spawned)
};
NAMES(BirdhouseObstacle::ObstacleState, NONE, SPAWNING)
}
