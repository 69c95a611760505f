/*
 * Tests level files from reading to saving, and the levels that come with the game. Small JSON
 * texts show how missing, odd or broken values are treated: some are replaced by defaults, some
 * dropped and some make the level unplayable, with the number of log lines checked as well. Other
 * tests walk through the game's own levels from number 1 until one is missing, and hold them to
 * rules of design such as size, goals and difficulty.
 */
#include "TemporaryFolder.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/obstacles/ObstacleInfo.h"
#include "game/match3/session/Match3GameSettings.h"

#include <gtest/gtest.h>

#include <map>

namespace Match3
{
namespace
{
LevelConfigFile ReadLevel(std::string_view text)
{
    // A failed read is reported but doesn't stop the test, which then goes on with whatever was
    // filled in.
    LevelConfigFile level;
    EXPECT_TRUE(Json::Read(text, level));
    return level;
}

std::string TakeFrom(LevelConfigFile& level, int count)
{
    std::string taken;
    for (int draw = 0; draw < count; ++draw)
    {
        // Every draw uses up a piece of column 2's queue, so the level changes and can't be const.
        // An empty queue shows as a dash.
        const auto info = level.GetSpecifiedColumnPiece(2, -1);
        taken += info ? NameOf(info->PieceType) + " " : "- ";
    }
    return taken;
}
}

TEST(LevelFile, KeepsItsDefaultsForWhatTheFileLacks)
{
    const LevelConfigFile level = ReadLevel(R"({"Width": 7, "Height": 8})");
    EXPECT_EQ(level.LevelName, "MyLevel");
    EXPECT_EQ(level.TotalMoves, 15);
    EXPECT_EQ(level.GetObstaclePieceSpawnRate(), 0);
    EXPECT_FLOAT_EQ(level.GetObstaclePieceMaxPercentage(), 0.8f);
    EXPECT_FALSE(level.TutorialGameInfo.TriggerOnStart);
}

TEST(LevelFile, EveryLevelFitsTheView)
{
    // The view's size comes from the settings, so a smaller MaxBoardSize there can make existing
    // levels fail here.
    const auto* settings = Common::GameModeSettings::GetSettings<Match3GameSettings>("Match3");
    ASSERT_TRUE(settings);
    for (int number = 1; Common::LoadLevelConfig::HasLevel("Match3", number); ++number)
    {
        const auto level = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>("Match3", number, "");
        ASSERT_TRUE(level) << number;
        EXPECT_LE(level->Width, settings->MaxBoardSize.X) << number;
        EXPECT_LE(level->Height, settings->MaxBoardSize.Y) << number;
    }
}

TEST(LevelFile, TheLastCrateOrTuftIsTheWin)
{
    for (int number = 1; Common::LoadLevelConfig::HasLevel("Match3", number); ++number)
    {
        const auto level = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>("Match3", number, "");
        ASSERT_TRUE(level) << number;
        // Obstacles add one, whatever their layers, and goals take their threshold away. Four
        // crates with a goal of four end at 0. A crate too many gives 1, and a goal that can't be
        // met gives -1.
        std::map<GoalType, int> unwanted; // what stands on the board beyond the goals
        bool growsGrass = false;
        for (const SpecifiedObstaclePosition& obstacle : level->Obstacles)
        {
            const std::string kind = obstacle.ObstacleType;
            // A seedbox makes grass during play, so the count at the start says nothing about the
            // goal, and the check on grass is skipped below.
            growsGrass |= kind == "SEEDBOX";
            if (kind.starts_with("CRATE") || kind.starts_with("GRASS"))
                ++unwanted[kind.starts_with("CRATE") ? GoalType::CRATE : GoalType::GRASS];
        }
        for (const LevelGoal& goal : level->Goals)
            unwanted[goal.GetGoalType()] -= goal.GetThreshold();
        EXPECT_EQ(unwanted[GoalType::CRATE], 0) << number;
        EXPECT_TRUE(growsGrass || unwanted[GoalType::GRASS] == 0) << number;
    }
}

TEST(LevelFile, HardLevelsAreNews)
{
    int levels = 0;
    int hardLevels = 0;
    int inARow = 0;
    for (int number = 1; Common::LoadLevelConfig::HasLevel("Match3", number); ++number, ++levels)
    {
        const auto level = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>("Match3", number, "");
        ASSERT_TRUE(level) << number;
        const auto difficulty = static_cast<LevelDifficulty>(level->LevelDifficulty);
        const bool isHard = difficulty == LevelDifficulty::MEDIUM || difficulty == LevelDifficulty::DIFFICULT;
        hardLevels += isHard;
        // An easier level sets the row back to 0, so no more than two hard ones may follow each
        // other.
        inARow = isHard ? inARow + 1 : 0;
        EXPECT_LE(inARow, 2) << number;
    }
    // At most a third may be hard. Multiplying avoids rounding: of 10 levels 3 may be, since 9 <=
    // 10, but not 4.
    EXPECT_LE(hardLevels * 3, levels);
}

TEST(LevelFile, ColumnQueuesRunOutOrBeginAgain)
{
    // The text stops before the value of LoopSpawn, so that both variants share the same queue.
    const std::string queue = R"({"ColumnSpecifiedPieces": [{"Column": 2, "Pieces": [{"PieceType": "red"},
        {"PieceType": "BOMB"}], "LoopSpawn": )";
    LevelConfigFile once = ReadLevel(queue + "false}]}");
    EXPECT_EQ(TakeFrom(once, 3), "RED BOMB - ");
    // Brings the used pieces back, so the next draw is the first one again.
    once.ResetColumnSpecifiedPieces();
    EXPECT_EQ(TakeFrom(once, 1), "RED ");

    LevelConfigFile looping = ReadLevel(queue + "true}]}");
    EXPECT_EQ(TakeFrom(looping, 3), "RED BOMB RED ");
}

TEST(LevelFile, NamesItsObstaclesInAnyCaseAndSkipsUnknownOnes)
{
    const LevelConfigFile level = ReadLevel(R"({"Obstacles": [{"ObstacleType": "dragon"},
        {"ObstacleType": "crate", "HitsRemaining": 0, "Direction": "left"}]})");
    const auto obstacles = level.GetObstacles(0, 0);
    ASSERT_EQ(obstacles.size(), 1u);
    EXPECT_EQ(obstacles[0].ObstacleType, ObstacleType::CRATE);
    // No hits left would make no sense for an obstacle on the board, so 0 is raised to 1.
    EXPECT_EQ(obstacles[0].HitsRemaining, 1);
    EXPECT_EQ(obstacles[0].Direction, Directions::LEFT);
    // The index is the place in the file, not in this result: the unknown dragon still takes up 0.
    EXPECT_EQ(obstacles[0].Index, 1);
}

TEST(LevelFile, BirdhousesBringTheirOwnDucks)
{
    const LevelConfigFile level = ReadLevel(R"({"Goals": [{"_goalType": 15, "_threshold": 9},
        {"_goalType": 28, "_threshold": 2}, {"_goalType": 17, "_threshold": 4}, {"_goalType": 17, "_threshold": 1}]})");
    // Two birdhouses bring three ducks each, so of the 9 wanted only 9 - 2 * 3 = 3 have to come as
    // pieces. The two goals of type 17 are added up to 5.
    const auto counts = level.GetObstaclePieceGoalCounts();
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts[0].second, 3);
    EXPECT_EQ(counts[1].second, 5);
}

TEST(LevelFile, FilesThatAreNoLevelsAreRefusedAndStrangeValuesLeftOut)
{
    // Text that can't be parsed gives no level at all. A value of the wrong type costs only that
    // value: the list given as width falls back to 5, and the bad height leaves the width of 7
    // alone.
    const struct
    {
        const char* Text;
        int Width; // 0 when the level can't be played
    } cases[] = {{R"({"Width": 7, "AvailableGems": ["RED"], "Goa)", 0},
                 {"", 0},
                 {R"({"Width": 7, "Height": "high", "AvailableGems": ["RED"]})", 7},
                 {R"({"Width": [7], "AvailableGems": ["RED"]})", 5}};
    const TemporaryFolder folder;
    for (const auto& damaged : cases)
    {
        folder.Write("level", damaged.Text);
        Common::LoadLevelConfig::UseFile("Match3", folder.GetPath() / "level");
        // Cleared right before loading, so the one line expected below comes from this file.
        Log::Clear();
        const auto level = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>("Match3", 1);
        EXPECT_EQ(level ? level->Width : 0, damaged.Width) << damaged.Text;
        EXPECT_EQ(Log::GetLines().size(), 1u) << damaged.Text;
    }
    // What UseFile sets outlasts this test, and later ones must not read from the temporary
    // folder.
    Common::LoadLevelConfig::UseFile("Match3", "");
}

TEST(LevelFile, SavedLevelsReadBackAsTheyWere)
{
    LevelConfigFile level = ReadLevel(R"({"LevelName": "Pond", "Width": 7, "MissingTiles": [{"PositionX": 3}]})");
    const TemporaryFolder folder;
    ASSERT_TRUE(level.SaveToFile(folder.GetPath() / "level"));
    std::ifstream file(folder.GetPath() / "level");
    const LevelConfigFile copy = ReadLevel(std::string(std::istreambuf_iterator<char>(file), {}));
    EXPECT_EQ(copy.Summarize(), level.Summarize());
    // Only the column was given, so the row is 0. This looks at the tile itself and doesn't depend
    // on what the summary contains.
    EXPECT_TRUE(copy.IsMissingTile(3, 0));
}

TEST(LevelFile, RefusesOrRepairsDamageWithOneLine)
{
    struct Case
    {
        const char* Text;
        bool Playable;
        std::size_t Lines;
    };
    // A board of impossible size is refused, while gems and positions are repaired. Without a
    // width the board is 5 wide, so column 5 is just outside. The last case has three bad
    // positions but still logs a single line.
    const Case cases[] = {
        {R"({"AvailableGems": ["RED"]})", true, 0},
        {R"({"AvailableGems": []})", true, 1},
        {R"({"AvailableGems": ["pink", "VASE"]})", true, 1},
        {R"({"Width": 10000})", false, 1},
        {R"({"Height": -3})", false, 1},
        {R"({"AvailableGems": ["RED"], "MissingTiles": [{"PositionX": 5}, {"PositionY": -1}],
             "SpecifiedPieces": [{"PositionX": 900}]})",
         true, 1},
    };
    for (const Case& damaged : cases)
    {
        LevelConfigFile level = ReadLevel(damaged.Text);
        Log::Clear();
        EXPECT_EQ(level.Repair("Test"), damaged.Playable) << damaged.Text;
        EXPECT_EQ(Log::GetLines().size(), damaged.Lines) << damaged.Text;
        if (damaged.Playable)
        {
            // A playable level must always have gems to draw from, even if the file named none
            // that can be used.
            EXPECT_FALSE(level.GetAvailableGems().empty()) << damaged.Text;
            EXPECT_TRUE(level.MissingTiles.empty()) << damaged.Text;
            EXPECT_TRUE(level.SpecifiedPieces.empty()) << damaged.Text;
        }
    }
}
}
