/*
 * Turns the text in a level file into kinds of squares and obstacles, and checks level files for
 * what would make them unplayable. Reading is lenient: an unknown kind is logged and becomes NONE,
 * and the level goes on. The check is strict and rejects the same text, so such a mistake shows up
 * there with its place on the card. The getters of BoardDescription go through Find, and a place
 * that isn't listed is a plain square.
 */
#include "LevelConfigFile.h"

#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"
#include "game/bingo/session/GoalsManager.h"
#include "game/common/utilities/EnumExtensions.h"

#include <algorithm>

namespace Bingo
{
namespace
{
// Has to agree with the Width and Height of Board, by which the squares are spawned.
constexpr int Side = 5; // squares of a card

template <class T>
T ReadKind(const std::string& name)
{
    // An empty name is no error: a square may be listed for its TileName alone.
    if (name.empty())
        return T::NONE;
    if (const auto kind = EnumExtensions::TryParseEnum<T>(name, true))
        return *kind;
    Log::Error("Error parsing piece type: {}", name);
    return T::NONE;
}

bool IsInside(int x, int y)
{
    return x >= 0 && x < Side && y >= 0 && y < Side;
}

std::string FindMistake(const BoardDescription& card)
{
    for (const SpecifiedTile& tile : card.SpecifiedTiles)
        if (!IsInside(tile.PositionX, tile.PositionY) ||
            (!tile.TileType.empty() && !EnumExtensions::TryParseEnum<Tile::TileType>(tile.TileType, true)))
            return fmt::format("no card has a {} square at {}, {}", tile.TileType, tile.PositionX, tile.PositionY);
    // Stricter than ReadKind: an empty name, NONE and an unknown one all differ from CRATE and
    // count as mistakes.
    for (const ObstacleDescription& obstacle : card.Obstacles)
        if (!IsInside(obstacle.PositionX, obstacle.PositionY) ||
            EnumExtensions::TryParseEnum<Obstacle::ObstacleType>(obstacle.ObstacleType, true) !=
                Obstacle::ObstacleType::CRATE)
            return fmt::format("no card has a {} at {}, {}", obstacle.ObstacleType, obstacle.PositionX,
                               obstacle.PositionY);
    return "";
}

// What would leave the player before a level that can't be played.
std::string FindMistake(const LevelConfigFile& level)
{
    // The first mistake found ends the search, so a level with several reports one at a time.
    if (!level.AutodrawBalls || level.BallCount < 1)
        return "no ball is ever drawn";
    if (level.BoardDescriptions.empty())
        return "it has no card";
    for (const LevelGoal& goal : level.LevelGoals.Goals)
        if (!ValueOf<GoalsManager::GoalTypes>(goal.Goal))
            return fmt::format("there is no goal {}", goal.Goal);
    for (const BoardDescription& card : level.BoardDescriptions)
        if (const std::string mistake = FindMistake(card); !mistake.empty())
            return mistake;
    return "";
}

AT_START(ContentCheck::Add("levels/Bingo/*",
                           [](const std::string&, std::string_view text, Json::Problems& problems)
                           {
                               LevelConfigFile level;
                               Json::Read(text, level, &problems);
                               if (const std::string mistake = FindMistake(level); !mistake.empty())
                                   problems.push_back({1, mistake});
                           }));
}

Tile::TileType SpecifiedTile::GetTileType() const
{
    return ReadKind<Tile::TileType>(TileType);
}

Obstacle::ObstacleType ObstacleDescription::GetObstacleType() const
{
    return ReadKind<Obstacle::ObstacleType>(ObstacleType);
}

const SpecifiedTile* BoardDescription::Find(int x, int y) const
{
    const auto found = std::ranges::find_if(SpecifiedTiles, [&](const SpecifiedTile& tile)
                                            { return tile.PositionX == x && tile.PositionY == y; });
    return found == SpecifiedTiles.end() ? nullptr : &*found;
}

Tile::TileType BoardDescription::GetTileType(int x, int y) const
{
    const SpecifiedTile* tile = Find(x, y);
    return tile ? tile->GetTileType() : Tile::TileType::NONE;
}

// Empty for a place that isn't listed, and then SpawnTile leaves the name of the object alone.
std::string BoardDescription::GetTileName(int x, int y) const
{
    const SpecifiedTile* tile = Find(x, y);
    return tile ? tile->TileName : "";
}
}
