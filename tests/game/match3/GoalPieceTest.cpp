/*
 * Tests pieces that are themselves the goal, here balloons, which enter among the pieces falling
 * from above. Tests empty the lowest row, let the board refill and count what came. How many may
 * come depends on the spawn rate, on a limit for the board and on how many the goal still needs,
 * and the tests tighten one of these at a time.
 */
#include "BoardTest.h"

#include "game/match3/matching/Automatcher.h"
#include "game/match3/pieces/ObstaclePieceGoalTracker.h"

namespace Match3
{
namespace
{
// Pieces that a goal asks for, and that come into play from above.
class GoalPieceTest : public BoardTest
{
protected:
    // The text goes in as the last members of the level's JSON, so it must hold at least one
    // member and no comma at its end.
    void LoadLevel(const std::string& more)
    {
        Load(
            fmt::format(R"({{"Width": 6, "Height": 6, "TotalMoves": 20, "Goals": [{{"_goalType": {}, "_threshold": 3}}],
                             "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"], {}}})",
                        static_cast<int>(GoalType::BALLOON), more));
        // Refilled pieces could otherwise match by themselves and bring more balloons than the
        // test asked for.
        Automatcher::Instance->SetEnabled(false);
    }
    static int CountBalloons()
    {
        return static_cast<int>(
            std::ranges::count_if(GetBoard().GetAllTiles(), [](const Ref<Tile>& tile)
                                  { return tile->Piece && tile->Piece->GetPieceType() == PieceType::BALLOON; }));
    }
    static void DropARow()
    {
        // Balloons are no colour pieces and stay where they are, so a row that already holds some
        // opens fewer gaps.
        for (int x = 0; x < 6; ++x)
            if (At(x, 0).Piece->IsColorPiece())
                Remove(x, 0);
        StepUntilRest();
    }
};
}

TEST_F(GoalPieceTest, ComeAsLongAsTheyAreWantedAndTheBoardHasRoom)
{
    LoadLevel(
        R"("ObstaclePieceSpawnRate": 1, "ObstaclePieceBoardLimits": [{"PieceType": "BALLOON", "BoardLimit": 2}])");
    // Six gaps open and every spawn could be a balloon, yet the board limit stops at two.
    DropARow();
    EXPECT_EQ(CountBalloons(), 2);

    const auto balloon = std::ranges::find_if(GetBoard().GetAllTiles(), [](const Ref<Tile>& tile)
                                              { return tile->Piece->GetPieceType() == PieceType::BALLOON; });
    (*balloon)->Piece->OnBroken(false, PieceType::NONE, nullptr, nullptr);
    Step(90);
    StepUntilRest();
    // The broken balloon made room for one more, the third and last that the goal wants.
    DropARow();
    EXPECT_EQ(CountBalloons(), 2);

    ObstaclePieceGoalTracker::Instance->IncrementNumActive(PieceType::BALLOON, -2); // room for more, but all three came
    DropARow();
    EXPECT_EQ(CountBalloons(), 2);
}

TEST_F(GoalPieceTest, StayAwayWhenTheBoardMayHoldNone)
{
    LoadLevel(R"("ObstaclePieceSpawnRate": 1, "ObstaclePieceMaxPercentage": 0)");
    DropARow();
    EXPECT_EQ(CountBalloons(), 0);
}

TEST_F(GoalPieceTest, BalloonsMindTheirColourAndPowerups)
{
    LoadLevel(
        R"("SpecifiedPieces": [{"PieceType": "BALLOON", "ColorType": "BLUE"}, {"PositionX": 5, "PieceType": "BALLOON"}])");
    // A specified piece without a position lies at (0, 0), and one with only a column lies in the
    // lowest row.
    const PieceVariant& blue = *At(0, 0).Piece->GetCurrentPieceVariant();
    const PieceVariant& plain = *At(5, 0).Piece->GetCurrentPieceVariant();
    EXPECT_TRUE(blue.IsValidMatch(PieceType::BLUE));
    EXPECT_TRUE(blue.IsValidMatch(PieceType::BOMB));
    EXPECT_FALSE(blue.IsValidMatch(PieceType::RED));
    EXPECT_TRUE(plain.IsValidMatch(PieceType::RED));
}
}
