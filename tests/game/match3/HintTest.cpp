/*
 * Checks which tiles the hint outlines and when it appears. The hint is read from the scene
 * itself, through the outline object below each tile, after stepping the world until one lights
 * up. Rows of a level are written from the top down, so the last string is y = 0.
 */
#include "BoardTest.h"

namespace Match3
{
namespace
{
class HintTest : public BoardTest
{
protected:
    using Cells = std::set<std::pair<int, int>>;

    static Cells GetOutlined()
    {
        Cells cells;
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (tile->GetObject().FindChild("Hint/Outline")->IsActive())
                cells.insert({tile->BoardPos.X, tile->BoardPos.Y});
        return cells;
    }
    static Cells StepUntilHint()
    {
        // Gives up after 600 frames and then returns an empty set, so a missing hint fails the
        // comparison instead of hanging.
        for (int frame = 0; frame < 600 && GetOutlined().empty(); ++frame)
            Step();
        return GetOutlined();
    }
};
}

TEST_F(HintTest, ShowsTheBestMoveAsItWillLook)
{
    // Outlines show the result of the move, not its start: the red at (3, 2) drops to (3, 1), and
    // that cell is lit. Two neighbouring powerups win over the row of four.
    const struct
    {
        const char* Best;
        std::vector<std::string> Rows;
        std::vector<std::pair<BoardPos, PieceType>> Powerups;
        Cells Outline;
    } cases[] = {{"a row of four", {".......", "...R...", ".RR.R..", "......."}, {}, {{1, 1}, {2, 1}, {3, 1}, {4, 1}}},
                 {"three in a row", {".....", "...R.", ".RR..", "....."}, {}, {{1, 1}, {2, 1}, {3, 1}}},
                 {"two powerups",
                  {".......", "...R...", ".RR.R..", "......."},
                  {{{6, 2}, PieceType::BOMB}, {{6, 3}, PieceType::DISCO}},
                  {{6, 2}, {6, 3}}},
                 {"a powerup alone", {".....", ".....", "....."}, {{{2, 2}, PieceType::BOMB}}, {{2, 2}}}};
    for (const auto& one : cases)
    {
        LoadRows(one.Rows);
        for (const auto& [pos, type] : one.Powerups)
            At(pos.X, pos.Y).Piece->SetPieceType(type);
        EXPECT_EQ(StepUntilHint(), one.Outline) << one.Best;
    }
}

TEST_F(HintTest, ComesFiveSecondsAfterTheLastStirAndGoesWithTheNext)
{
    LoadRows({".......", "...R...", ".RR.R..", "......."});
    StepUntilHint();
    At(6, 3).Piece->OnShuffled();
    Step(2);
    EXPECT_TRUE(GetOutlined().empty());
    StepUntilRest();
    // Five seconds are 300 steps. 290 must be too early, and 310 enough.
    Step(290);
    EXPECT_TRUE(GetOutlined().empty());
    Step(20);
    EXPECT_FALSE(GetOutlined().empty());
}
}
