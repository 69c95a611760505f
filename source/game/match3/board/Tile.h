#pragma once

#include "BoardPos.h"
#include "Match.h"
#include "engine/world/Component.h"
#include "game/match3/input/Directions.h"
#include "game/match3/obstacles/ObstacleType.h"

class SpriteRenderer;

namespace Match3
{
class Obstacle;
class Piece;
class TileBorder;
class TileHintController;

// A cell of the board: the piece that stands on it, the obstacles placed on it, and its own looks. A hole in the
// board is a tile too, flagged as missing.
class Tile : public Component
{
public:
    Match3::BoardPos BoardPos;
    Ref<Match3::Piece> Piece; // a piece of several tiles is named by each of them
    bool IsMissingTile = false;
    bool IsClaimedByFlyingGem = false;   // a flying piece is on its way here
    bool IsClaimedBySpawningGem = false; // the column's spawner has a piece ready for it

    // Obstacles, in the order in which they were placed.
    bool HasObstacle() const { return !_obstacles.empty(); }
    bool HasObstacle(ObstacleType type) const { return GetObstacle(type) != nullptr; }
    Obstacle* GetObstacle(ObstacleType type) const;
    const std::vector<Ref<Obstacle>>& GetObstacles() const { return _obstacles; }
    void AddObstacle(Obstacle& obstacle);
    void RemoveObstacle(Obstacle& obstacle);
    void RemoveObstacle(ObstacleType type);
    bool ObstacleBlocksFalling() const;
    bool ObstacleBlocksMatching() const;
    bool IsPieceCovered() const; // it stays where it is
    bool IsPieceLocked() const;
    // The one that hits on this tile reach: it locks the piece, else fills the cell, else lies lowest.
    Obstacle* GetObstacleOnTop() const;
    Obstacle* GetTopFallBlockingObstacle() const;
    Obstacle* GetTopMatchBlockingObstacle() const;

    // Hits. The source limits how often one thing may hit an obstacle.
    void MatchObstacles(Referable* source, int numHits);
    void MatchObstaclesAdjacent(const SharedMatch& match, int numHits);
    void MatchAllObstacles(Referable* source, int numHits);

    // Nothing will move here any more.
    bool IsAtRest() const;

    // Looks.
    void HideImage();
    void SetMissingTile(bool empty);
    void StretchImage(); // the top cells reach up a little, towards the frame
    void SetBorder();
    void ToggleMask(bool isOn);

    // Hints, while the mode has them switched on.
    void BuildHintBorders(const std::vector<Ref<Tile>>& tiles);
    void TogglePieceHighlight(bool turnOn);
    void ShimmyPiece(Directions direction);
    void TurnOffHintEffects();

    void OnStarted() override;

private:
    std::vector<Ref<Obstacle>> _obstacles;
    Ref<Object> _image;
    float _stretchAmount = 0.2f;
    Ref<TileBorder> _tileBorder;
    Ref<Object> _spriteMask;
    Ref<TileHintController> _hintController;

    TileHintController* GetHintController() const;

    FIELDS(_image, _stretchAmount, _tileBorder, _spriteMask, _hintController)
    WATCH(BoardPos, Piece, IsMissingTile, IsClaimedByFlyingGem, IsClaimedBySpawningGem, _obstacles)
};
}
