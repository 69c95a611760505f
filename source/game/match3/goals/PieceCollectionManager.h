#pragma once

#include "Match3EventGoalTypes.h"

#include "engine/Component.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class FlyingPieceUISpawner;
class Piece;
class Tile;
struct PieceInfo;

// Hears of everything the board collects and decides where it counts: at the goals, on a piece that flies there, in
// a running event.
class PieceCollectionManager : public Component
{
public:
    static inline Ref<PieceCollectionManager> Instance;

    void NofityMatch(const PieceInfo& pieceInfo, Tile* spawnTile, Vector2 dingDongSpawnPosition);
    void NotifyObstacleMatched(ObstacleType obstacleType, Vector2 dingDongSpawnPosition);
    void NotifyPowerupFormed(PieceType powerupType, int amount);
    void NotifyComboFormed(Vector2 dingDongSpawnPosition);
    void NotifyPieceReplacedByPowerupEvent(Match3EventGoalTypes replacedGemType, int replacedGemAmount,
                                           Match3EventGoalTypes powerupType, int powerupAmount);
    void NotifyPieceReplacedByPowerup(PieceType pieceType, Tile* spawnTile);

    // How many pieces of a colour the collecting obstacles of the level still need; none when nothing collects it.
    std::optional<int> GetCollectableTotalRemaining(PieceType /*colorType*/) const { return std::nullopt; }

    static Match3EventGoalTypes GetEventGoalType_Goal(PieceType pieceType);
    static Match3EventGoalTypes GetEventGoalType_Obstacle(ObstacleType obstacleType);
    static Match3EventGoalTypes GetEventGoalType_Powerup(PieceType powerupType);

    void Reset();
    void OnEndGameSequenceStart(); // pieces cease to fly
    void OnResumeGame();

    // After each move of the player: the moved piece, the one it changed places with, and the type that one had.
    Action<Piece*, Piece*, PieceType> MoveCompleted;
    void OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType);

    void OnCreated() override;

private:
    Ref<FlyingPieceUISpawner> _flyingPieceUISpawner;

    bool DoSpawnFlyingPieceUI(PieceType pieceType) const;

    FIELDS(_flyingPieceUISpawner)
};
}
