#pragma once

#include "Match3EventGoalTypes.h"

#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class FlyingPieceUISpawner;
class ObstacleFlyingPieceSpawner;
class Piece;
class PieceCollectObstacle;
class Tile;
struct PieceInfo;

// Hears of everything the board collects and decides where it counts: at the goals, on a piece that flies there, in
// a running event.
class PieceCollectionManager : public Component, public BoardListener
{
public:
    static inline Ref<PieceCollectionManager> Instance;

    void NofityMatch(const PieceInfo& pieceInfo, Tile* spawnTile, Vector2 dingDongSpawnPosition);
    void NotifyObstacleMatched(ObstacleType obstacleType, Vector2 dingDongSpawnPosition);
    void NotifyPowerupFormed(PieceType powerupType, Vector2 dingDongSpawnPosition);
    void NotifyComboFormed(Vector2 dingDongSpawnPosition);
    void NotifyPieceReplacedByPowerupEvent(Match3EventGoalTypes replacedGemType, int replacedGemAmount,
                                           Match3EventGoalTypes powerupType, int powerupAmount);
    void NotifyPieceReplacedByPowerup(PieceType pieceType, Tile* spawnTile);

    // Obstacles that are fed with pieces, in the order of the level file.
    void AddCollectObstacle(ObstacleType obstacleType, PieceCollectObstacle& collectObstacle, int index);
    // How many pieces of a colour they still need, and needed at first; none when nothing collects it.
    std::optional<int> GetCollectableTotalRemaining(PieceType colorType) const;
    std::optional<int> GetCollectablesStartingTotal(PieceType colorType) const;

    // Over the board, when a running event counts it.
    static void ShowDingDong(Match3EventGoalTypes goalType, int amount, Vector2 position);

    static Match3EventGoalTypes GetEventGoalType_Goal(PieceType pieceType);
    static Match3EventGoalTypes GetEventGoalType_Obstacle(ObstacleType obstacleType);
    static Match3EventGoalTypes GetEventGoalType_Powerup(PieceType powerupType);

    void Reset();
    void OnBoardCleared() override { Reset(); }
    void OnEndGameSequenceStart(); // pieces cease to fly
    void OnResumeGame();

    // They hear of each move of the player: the moved piece, the one it changed places with, and the type that one had.
    template <class Owner, class Base>
    void AddOnMoveCompleteListener(Owner* owner, void (Base::*callback)(Piece*, Piece*, PieceType))
    {
        _onMoveComplete.Add(owner, callback);
    }
    template <class Owner, class Base>
    void RemoveOnMoveCompleteListener(Owner* owner, void (Base::*callback)(Piece*, Piece*, PieceType))
    {
        _onMoveComplete.Remove(owner, callback);
    }
    void OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType);

    void OnCreated() override;

private:
    using SpawnerTotal = std::optional<int> (ObstacleFlyingPieceSpawner::*)(PieceType colorType) const;

    std::vector<Ref<ObstacleFlyingPieceSpawner>> _obstacleFlyingPieceSpawners; // one for each type that collects
    Ref<FlyingPieceUISpawner> _flyingPieceUISpawner;
    Action<Piece*, Piece*, PieceType> _onMoveComplete;

    std::optional<int> SumUp(SpawnerTotal total, PieceType colorType) const;
    void FeedObstacles(PieceType pieceType, Tile* spawnTile);
    ObstacleFlyingPieceSpawner* GetValidSpawnerToNotify(PieceType pieceType) const;
    bool DoSpawnFlyingPieceUI(PieceType pieceType) const;

    FIELDS(_obstacleFlyingPieceSpawners, _flyingPieceUISpawner)
};
}
