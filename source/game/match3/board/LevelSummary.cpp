/*
 * Builds a readable text report of a level from its fields. Summarize first walks the obstacles
 * once to derive the tile, jelly and bottle numbers, then appends line after line in a fixed
 * order. CountKinds supplies the two breakdowns, for pieces and for obstacles. Nothing in the
 * level is changed.
 */
#include "LevelConfigFile.h"

#include "game/common/utilities/Utilities.h"
#include "game/match3/session/LevelDifficulty.h"

#include <cctype>

namespace Match3
{
namespace
{
// "CRATE | RED: 3", one line for each kind, in the order in which they first appear.
template <class Record, class Type>
std::string CountKinds(const std::vector<Record>& records, Type Record::*type)
{
    // A vector with a linear search, since a sorted or hashed map would lose the order of first
    // appearance.
    std::vector<std::pair<std::string, int>> counts;
    for (const Record& record : records)
    {
        // Upper case makes "Red" and "red" one kind, and a record without a colour counts under
        // NONE.
        const std::string color = record.ColorType.empty() ? "NONE" : Utilities::ToUpper(record.ColorType);
        const std::string key = Utilities::ToUpper(record.*type) + " | " + color;
        const auto known = std::ranges::find(counts, key, &std::pair<std::string, int>::first);
        if (known == counts.end())
            counts.emplace_back(key, 1);
        else
            ++known->second;
    }
    std::string text;
    for (const auto& [key, count] : counts)
        text += fmt::format("\n    {}: {}", key, count);
    return text;
}
}

std::string LevelConfigFile::Summarize() const
{
    // With 5 by 5 cells, 2 missing tiles, one mailbox and 3 jellies, playable becomes 25 - 2 - 1 =
    // 22 and the jelly target below 22 - 3 = 19.
    int playable = Width * Height - static_cast<int>(MissingTiles.size());
    int jellies = 0;
    int bottles = 0;
    for (const SpecifiedObstaclePosition& obstacle : Obstacles)
        switch (GetObstacleType(obstacle.ObstacleType))
        {
        case ObstacleType::MAILBOX:
        case ObstacleType::MAGICHAT:
        case ObstacleType::CAULDRON:
        case ObstacleType::SEEDBOX: --playable; break;
        case ObstacleType::JELLY: ++jellies; break;
        // A map of 2 by 3 adds 6 bottles.
        case ObstacleType::TREASUREMAP: bottles += obstacle.Width * obstacle.Height; break;
        default: break;
        }
    // The field LevelDifficulty hides the enum of the same name here, hence the Match3:: in front.
    // If no name comes back, the number is printed instead.
    const std::string difficulty = NameOf(static_cast<Match3::LevelDifficulty>(LevelDifficulty));

    std::string text = LevelName + "\n\n";
    text += fmt::format("Num Total Tiles: {}", Width * Height);
    text += fmt::format("\nTotal Moves: {}", TotalMoves);
    text += fmt::format("\nLevel Difficulty: {}", difficulty.empty() ? std::to_string(LevelDifficulty) : difficulty);
    text += "\nAvailable Gems: [";
    for (const std::string& gem : AvailableGems)
        text += Utilities::ToUpper(gem) + ", ";
    text += fmt::format("]\nMissing Tile Count: {}", MissingTiles.size());
    text += fmt::format("\nNum Playable Tiles: {}", playable);
    text += fmt::format("\nExpected Goal Target For Jelly: {}", playable - jellies);
    text += fmt::format("\nExpected Treasure Bottles for Treasure Maps: {}", bottles);
    text += fmt::format("\n\nTotal Specified Pieces: {}", SpecifiedPieces.size());
    text += "\nStarting Specified Pieces Breakdown: [";
    text += CountKinds(SpecifiedPieces, &SpecifiedPiecePosition::PieceType) + "\n]";
    text += fmt::format("\n\nTotal Starting Obstacles: {}", Obstacles.size());
    text += "\nStarting Obstacles Breakdown: [" + CountKinds(Obstacles, &SpecifiedObstaclePosition::ObstacleType);
    text += "\n]\n\nGoals: [";
    for (const LevelGoal& goal : Goals)
        text += fmt::format("\n    Type: {} | Color: {} | Threshold: {}", NameOf(goal.GetGoalType()),
                            NameOf(goal.GetColorPieceType()), goal.GetThreshold());
    return text + "\n]";
}
}
