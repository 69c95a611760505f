#pragma once

#include "LevelRecords.h"
#include "engine/core/Named.h"
#include "game/common/json/ConfigFile.h"
#include "game/match3/goals/LevelGoal.h"
#include "game/match3/input/Directions.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceInfo.h"
#include "game/tutorial/TutorialGameInfo.h"

#include <memory>
#include <optional>

namespace Match3
{
struct ObstacleInfo;

// A level as its file describes it. During play it also remembers how far the column queues have got.
struct LevelConfigFile : Common::ConfigFile<LevelConfigFile>
{
    std::string LevelName = "MyLevel";
    int Width = 5;
    int Height = 5;
    int TotalMoves = 15;
    int LevelDifficulty = 1; // a Match3::LevelDifficulty
    std::vector<Named<PieceType>> AvailableGems;
    std::vector<Match3::ColumnSpecifiedPieces> ColumnSpecifiedPieces;
    std::vector<SpecifiedObstaclePosition> Obstacles;
    std::vector<SpecifiedPiecePosition> SpecifiedPieces;
    std::vector<TilePosition> MissingTiles;
    std::vector<TilePosition> EmptyAtStartTiles;
    std::vector<TilePosition> OnBoardPieceSpawners;
    std::vector<LevelGoal> Goals;
    float ObstaclePieceSpawnRate = 0;
    float ObstaclePieceMaxPercentage = 0.8f;
    std::vector<ObstaclePieceBoardLimit> ObstaclePieceBoardLimits;
    std::vector<ValidRandomPieceSpawnInfo> ValidRandomPieceSpawnInfos;
    std::vector<std::string> HighestPriorityHelicopterTargets;
    Common::TutorialKit::TutorialGameInfo TutorialGameInfo;

    // After reading: takes out what no board can hold and says so in one line of the log. False when nothing playable
    // is left.
    bool Repair(std::string_view name);

    bool IsMissingTile(int x, int y) const;
    bool IsEmptyAtStart(int x, int y) const;
    bool AddPieceSpawnerObject(BoardPos boardPos) const; // answers whether the level wants one there
    std::vector<PieceInfo> GetAvailableGems() const;
    const std::vector<SpecifiedPiecePosition>& GetSpecifiedPieces() const { return SpecifiedPieces; }
    std::optional<PieceInfo> GetSpecifiedPiece(int x, int y) const;
    // The next one of a spawner's queue, which moves on.
    std::optional<PieceInfo> GetSpecifiedColumnPiece(int column, int row);
    void ResetColumnSpecifiedPieces();
    std::vector<ObstacleInfo> GetObstacles(int x, int y) const;
    // How many pieces of each kind the goals ask for, in the order of the goals.
    std::vector<std::pair<PieceInfo, int>> GetObstaclePieceGoalCounts() const;
    const LevelGoal* GetGoal(GoalType goalType) const;
    float GetObstaclePieceSpawnRate() const;
    float GetObstaclePieceMaxPercentage() const;
    const std::vector<ObstaclePieceBoardLimit>& GetObstaclePieceBoardLimits() const { return ObstaclePieceBoardLimits; }
    const std::vector<int>* GetRandomPieceSpawnStates(const PieceInfo& info) const;
    const std::vector<std::string>& GetHighestPriorityHelicopterTargets() const
    {
        return HighestPriorityHelicopterTargets;
    }
    std::string Summarize() const;

    // By name, in any case; NONE for everything else.
    static PieceType GetPieceType(std::string_view name);
    static ObstacleType GetObstacleType(std::string_view name);
    static Directions GetDirection(std::string_view name);

    static constexpr int LargestSide = 32; // far beyond what a screen can show

    FIELDS(LevelName, Width, Height, TotalMoves, LevelDifficulty, AvailableGems, ColumnSpecifiedPieces, Obstacles,
           SpecifiedPieces, MissingTiles, EmptyAtStartTiles, OnBoardPieceSpawners, Goals, ObstaclePieceSpawnRate,
           ObstaclePieceMaxPercentage, ObstaclePieceBoardLimits, ValidRandomPieceSpawnInfos,
           HighestPriorityHelicopterTargets, TutorialGameInfo)
};
}
