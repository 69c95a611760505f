#pragma once

#include "ObstacleInfo.h"

#include "engine/world/Component.h"

namespace Match3
{
class Board;
class HelperObstacle;
class Obstacle;
class Tile;
struct LevelConfigFile;

// Where all obstacles come from. None is answered when one cannot be placed; the log says why.
class ObstacleFactory : public Component
{
public:
    static inline Ref<ObstacleFactory> Instance;

    void CreateInitialObstacles(const Board& board, const LevelConfigFile& config);
    Obstacle* CreateObstacle(const ObstacleInfo& obstacleInfo, int x, int y, Object* targetParent = nullptr);
    Obstacle* CreateObstacle(ObstacleType obstacleType, PieceType colorType, int x, int y);
    // The cells that one of this kind covers, its anchor first.
    static std::vector<BoardPos> LayOut(const Obstacle& kind, const ObstacleInfo& info, BoardPos anchor);
    HelperObstacle* CreateHelperObstacle(ObstacleType helperType, Obstacle& parentObstacle, int x, int y,
                                         Object* targetParent = nullptr);

    void OnCreated() override;

private:
    Ref<Object> _obstaclesParent;

    FIELDS(_obstaclesParent)
};
}
