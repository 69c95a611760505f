/*
 * Holds a level as it stands in its file: the balls, the goals and the cards. Kinds of squares and
 * obstacles are kept as text and turned into enums on request. A card needs to list only what
 * differs from a plain square, so an empty description still makes a full card.
 */
#pragma once

#include "Tile.h"

#include "game/bingo/obstacles/Obstacle.h"
#include "game/common/json/ConfigFile.h"
#include "game/levelkit/goals/LevelGoals.h"
#include "game/tutorial/TutorialGameInfo.h"

namespace Bingo
{
// A square that differs from a plain one.
struct SpecifiedTile
{
    // From 0 to 4, counted as in TilePosition.
    int PositionX = 0;
    int PositionY = 0;
    // Empty or the name of a Tile::TileType; both empty and NORMAL mean a plain square.
    std::string TileType;
    std::string TileName; // by which a tutorial finds it

    Tile::TileType GetTileType() const;

    FIELDS(PositionX, PositionY, TileType, TileName)
};

struct ObstacleDescription
{
    // The level check accepts CRATE alone.
    std::string ObstacleType;
    int PositionX = 0;
    int PositionY = 0;

    Obstacle::ObstacleType GetObstacleType() const;

    FIELDS(ObstacleType, PositionX, PositionY)
};

// One card.
struct BoardDescription
{
    std::vector<SpecifiedTile> SpecifiedTiles; // the first one at a place counts
    std::vector<ObstacleDescription> Obstacles;

    Tile::TileType GetTileType(int x, int y) const;
    std::string GetTileName(int x, int y) const;

    FIELDS(SpecifiedTiles, Obstacles)

private:
    const SpecifiedTile* Find(int x, int y) const;
};

struct LevelConfigFile : Common::ConfigFile<LevelConfigFile>
{
    int BallCount = 10;
    bool AutodrawBalls = false; // without it no ball is ever drawn
    // Cast to the enum as it stands, so it must be one of its values.
    int DifficultyLevel = 1;
    ::LevelGoals LevelGoals;
    std::vector<int> ScoreThresholds{500, 1000, 2000};
    std::vector<BoardDescription> BoardDescriptions;
    Common::TutorialKit::TutorialGameInfo TutorialGameInfo;

    ::DifficultyLevel GetDifficultyLevel() const { return static_cast<::DifficultyLevel>(DifficultyLevel); }

    FIELDS(BallCount, AutodrawBalls, DifficultyLevel, LevelGoals, ScoreThresholds, BoardDescriptions, TutorialGameInfo)
};
}
