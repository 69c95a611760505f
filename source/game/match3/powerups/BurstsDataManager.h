#pragma once

#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceType.h"

#include <map>
#include <set>

namespace Match3
{
class Helicopter;
class Obstacle;
class Piece;
class Tile;
struct LevelConfigFile;

// What firing powerups tell each other: the colours that disco balls hunt, and where helicopters are heading.
class BurstsDataManager : public Component, public BoardListener
{
public:
    static inline Ref<BurstsDataManager> Instance;

    void Init(const LevelConfigFile& config);
    void OnBoardBuilt(const LevelConfigFile& config) override { Init(config); }

    // Disco balls.
    void AddValidDiscoPieceType(PieceType pieceType); // colours only
    PieceType GetMostNumerousPieceColor() const;      // of those that no disco ball hunts; NONE when there is none
    void AddTargetedDiscoColor(PieceType color) { _targetedDiscoColors.insert(color); }
    void RemoveTargetedDiscoColor(PieceType color) { _targetedDiscoColors.erase(color); }
    // False when the move fires a single disco ball on its own.
    bool IsDiscoCombo(const Piece& movedPiece, PieceType swappedPieceType) const;

    // Helicopters reserve what they fly to. A tile or piece reserves its colour too; without a helicopter, all of them
    // let go.
    void AddHelicopterTarget(Tile* tile, PieceType pieceType);
    void RemoveHelicopterTarget(Tile* tile, PieceType pieceType);
    bool ContainsHelicopterTarget(Tile* tile) const { return GetNumHelicoptersTargeting(tile) > 0; }
    int GetNumHelicoptersTargeting(Tile* tile) const;

    void AddHelicopterTarget(Piece* piece, Helicopter* helicopter);
    void RemoveHelicopterTarget(Piece* piece, Helicopter* helicopter = nullptr);
    bool ContainsHelicopterTarget(Piece* piece) const { return GetNumHelicoptersTargeting(piece) > 0; }
    bool IsHelicopterTargeting(Piece* piece, Helicopter* helicopter) const;
    int GetNumHelicoptersTargeting(Piece* piece) const;

    void AddHelicopterTarget(Obstacle* obstacle, Helicopter* helicopter);
    void RemoveHelicopterTarget(Obstacle* obstacle, Helicopter* helicopter = nullptr);
    bool ContainsHelicopterTarget(Obstacle* obstacle) const { return GetNumHelicoptersTargeting(obstacle) > 0; }
    bool IsHelicopterTargeting(Obstacle* obstacle, Helicopter* helicopter) const;
    int GetNumHelicoptersTargeting(Obstacle* obstacle) const;

    void AddHelicopterColorTarget(PieceType colorType);
    void RemoveHelicopterColorTarget(PieceType colorType);
    int GetNumHelicoptersTargetingColor(PieceType colorType) const;

    // What the level wants helicopters to go for first.
    bool HasHighPriorityHelicopterPiece(PieceType type) const
    {
        return _highestPriorityHelicopterPieces.contains(type);
    }
    bool HasHighPriorityHelicopterObstacle(ObstacleType type) const
    {
        return _highestPriorityHelicopterObstacles.contains(type);
    }

    void OnCreated() override;

private:
    template <class T>
    using Reservations = std::map<Ref<T>, std::vector<Ref<Helicopter>>>;

    std::vector<PieceType> _validDiscoPieceTypes; // in the order of the level; it settles ties
    std::set<PieceType> _targetedDiscoColors;
    std::map<Ref<Tile>, int> _targetedHelicopterTiles;
    std::map<PieceType, int> _targetedHelicopterColors;
    Reservations<Piece> _targetedHelicopterPieces;
    Reservations<Obstacle> _targetedHelicopterObstacles;
    std::set<PieceType> _highestPriorityHelicopterPieces;
    std::set<ObstacleType> _highestPriorityHelicopterObstacles;
};
}
