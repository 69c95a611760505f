/*
 * Checks which mistakes LevelCheck finds in the text of a level. Each case pairs a small JSON
 * level with a part of the first problem it should report, or with nothing if the level is fine.
 * The cases cover the size of obstacles, unknown names, overlaps, colours that are not available,
 * and goals that ask for more than the board can give.
 */
#include "game/match3/board/LevelCheck.h"

#include <gtest/gtest.h>

namespace Match3
{
TEST(LevelCheck, NamesWhatCanNotBePlayedAsMeant)
{
    // Entries without a position lie at (0, 0), so the birdhouse reaches (1, 1) and meets the
    // crate there, while soil and a curtain may share a cell. Obstacles that go on producing, such
    // as SEEDBOX, satisfy any count tried here. A bush doesn't, as its grass raises the goal along
    // with it.
    const struct
    {
        const char* Text;
        const char* Mistake; // the first one, or part of it
    } cases[] = {
        {R"({"Obstacles": [{"ObstacleType": "DYNAMITEBOX"}, {"ObstacleType": "GRASS"}]})", ""},
        {R"({"Obstacles": [{"ObstacleType": "DYNAMITEBOX", "Width": 3}]})", "covers 2 by 2"},
        {R"({"Obstacles": [{"ObstacleType": "DRAGON"}]})", "no obstacle DRAGON"},
        {R"({"Obstacles": [{"ObstacleType": "BIRDHOUSE"}, {"PositionX": 1, "PositionY": 1, "ObstacleType": "CRATE"}]})",
         "BIRDHOUSE and CRATE fill the same cell (1, 1)"},
        {R"({"Obstacles": [{"ObstacleType": "SOIL", "Width": 2, "Height": 2}, {"ObstacleType": "CURTAIN"}]})", ""},
        {R"({"AvailableGems": ["RED"], "Obstacles": [{"ObstacleType": "LIGHTBULB", "ColorType": "RED"}]})", ""},
        {R"({"AvailableGems": ["RED"], "Obstacles": [{"ObstacleType": "LIGHTBULB", "ColorType": "BLUE"}]})", "colour"},
        {R"({"AvailableGems": ["RED"], "Obstacles": [{"ObstacleType": "LIGHTBULB"}]})", "colour"},
        {R"({"Obstacles": [{"ObstacleType": "BUSH"}], "Goals": [{"_goalType": 7, "_threshold": 1}]})",
         "asks for 1 GRASS, the board has 0"},
        {R"({"Obstacles": [{"ObstacleType": "SEEDBOX"}], "Goals": [{"_goalType": 7, "_threshold": 9}]})", ""},
        {R"({"Obstacles": [{"ObstacleType": "SAFE"}], "Goals": [{"_goalType": 21, "_threshold": 2}]})",
         "asks for 2 SAFE, the board has 1"},
        {R"({"Obstacles": [{"ObstacleType": "CUPBOARD"}], "Goals": [{"_goalType": 10, "_threshold": 10}]})", ""},
        {R"({"Goals": [{"_goalType": 10, "_threshold": 10}]})", "asks for 10 CUPBOARD, the board has 0"},
        {R"({"SpecifiedPieces": [{"PieceType": "HONEYPOT"}], "Goals": [{"_goalType": 20, "_threshold": 1}]})",
         "asks for 1 HONEY"},
        {R"({"SpecifiedPieces": [{"PieceType": "POTTEDPLANT"}], "Obstacles": [{"ObstacleType": "GRASS"}],
             "Goals": [{"_goalType": 7, "_threshold": 1}]})",
         "DISCO"},
        {R"({"SpecifiedPieces": [{"PieceType": "POTTEDPLANT"}], "Obstacles": [{"ObstacleType": "GRASS"}],
             "Goals": [{"_goalType": 7, "_threshold": 1, "_colorPieceType": "DISCO"}]})",
         ""}};
    for (const auto& level : cases)
    {
        // A new list for each level, so front() is this level's first problem.
        Json::Problems problems;
        LevelCheck::FindMistakes(level.Text, problems);
        const std::string first = problems.empty() ? "" : problems.front().Text;
        // An empty text begins with its terminating zero, which makes the condition false and
        // demands that no problem was found at all.
        EXPECT_TRUE(*level.Mistake ? first.find(level.Mistake) != std::string::npos : first.empty())
            << level.Text << "\n"
            << first;
    }
}
}
