/*
 * Tests what a swap costs, which powerup a shape leaves, and what happens on a board without a
 * move. Boards are written as rows of letters from top to bottom, while y counts from the bottom.
 * Swap calls the pieces directly and so skips the player's input; the frames stepped after it
 * carry out the movement, the matches and the refill. The last three tests go from dealing anew,
 * through recolouring, to a board that nothing can help.
 */
#include "BoardTest.h"

#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/matching/MatchCalculator.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"

namespace Match3
{
namespace
{
class Matching : public BoardTest
{
protected:
    // Both tiles and both pieces are looked up before the first call, since OnSwapped may change
    // which tile holds which piece. The first and last flags are true only for the piece that the
    // player moves.
    static void Swap(BoardPos from, BoardPos to)
    {
        Tile& origin = At(from.X, from.Y);
        Tile& dest = At(to.X, to.Y);
        Piece& moved = *origin.Piece;
        Piece& other = *dest.Piece;
        moved.OnSwapped(&dest, true, false, true, true);
        other.OnSwapped(&origin, false, false, true, false);
    }
    static int GetMoves() { return GameModeBase::Instance->GetMovesRemaining(); }
    // Looks before each step, so it finds the powerup in the tile where it formed, before it can
    // fall or be used. Gives null if none shows up within 120 frames.
    static Tile* StepUntilPowerup()
    {
        for (int frame = 0; frame < 120; ++frame)
        {
            for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
                if (tile->Piece && tile->Piece->IsPowerup())
                    return tile;
            Step();
        }
        return nullptr;
    }
};
}

TEST_F(Matching, SwapWithoutMatchGoesThereAndBackAndCostsNothing)
{
    LoadRows({".....", ".....", "....."});
    const Ref<Piece> piece = At(1, 1).Piece;
    const float start = piece->GetObject().GetLocalPosition().X;
    Swap({1, 1}, {2, 1});
    // Six frames at 60 a second are a tenth of a second, half a cell at this speed.
    Step(6);
    EXPECT_NEAR(piece->GetObject().GetLocalPosition().X, start + 0.5f, 0.01f); // 5 units a second
    // The piece arrives after 12 frames and is half way back after 18. The tolerance is wider
    // because the turn may cost part of a frame.
    Step(12);
    EXPECT_NEAR(piece->GetObject().GetLocalPosition().X, start + 0.5f, 0.1f);
    // There and back takes 24 frames, and 26 leave two to spare.
    Step(8);
    EXPECT_EQ(At(1, 1).Piece, piece);
    EXPECT_TRUE(piece->IsAtRest());
    EXPECT_EQ(GetMoves(), 20);
}

TEST_F(Matching, MoveCostsOneAndItsCascadeNothing)
{
    LoadRows({".....", "..R..", "RR.R.", "....."});
    // Fills the gap in RR.R, so four hearts stand in row 1. The move takes the count from 20 to
    // 19, and matches made by the refill must not lower it further.
    Swap({2, 2}, {2, 1});
    StepUntilRest();
    Step();
    EXPECT_EQ(GetMoves(), 19);
    ExpectFullAndInOrder();
}

TEST_F(Matching, LargerShapesLeaveAPowerupWhereThePieceWasMoved)
{
    struct Case
    {
        const char* Shape;
        std::vector<std::string> Rows;
        BoardPos From;
        BoardPos To;
        PieceType Powerup;
    };
    // To is the cell that completes the shape. For the square, the heart at (3, 1) moves to (2,
    // 1), below the heart at (2, 2) and beside the one at (1, 1).
    const Case cases[] = {
        {"a row of five", {".......", "...R...", ".RR.RR.", "......."}, {3, 2}, {3, 1}, PieceType::DISCO},
        {"a row of four", {".......", "...R...", ".RR.R..", "......."}, {3, 2}, {3, 1}, PieceType::ROCKET_HORIZONTAL},
        {"a column of four", {"..R..", "..R..", ".R...", "..R..", "....."}, {1, 2}, {2, 2}, PieceType::ROCKET_VERTICAL},
        {"an L", {"..R..", "..R..", ".R.RR", "....."}, {1, 1}, {2, 1}, PieceType::BOMB},
        {"a T", {".....", "..R..", ".R.R.", "..R..", "..R.."}, {2, 3}, {2, 2}, PieceType::BOMB},
        {"a square", {".....", ".RR..", ".R.R.", "....."}, {3, 1}, {2, 1}, PieceType::HELICOPTER}};
    for (const Case& one : cases)
    {
        SCOPED_TRACE(one.Shape);
        LoadRows(one.Rows);
        Swap(one.From, one.To);
        const Tile* formed = StepUntilPowerup();
        ASSERT_TRUE(formed);
        // Compared by name, so that a failure shows the kinds in words.
        EXPECT_EQ(NameOf(formed->Piece->GetPieceType()), NameOf(one.Powerup));
        EXPECT_EQ(formed, &At(one.To.X, one.To.Y));
    }
}

// The rocket is on its way into the empty cell below the crates when another piece gets there and matches.
TEST_F(Matching, PieceThatMatchesInTheWayOfASwapStillBreaks)
{
    // Crates fill the upper row, so nothing can fall into the empty cell at (1, 0) between the
    // rocket and the heart.
    Load(R"({"Width": 3, "Height": 2, "TotalMoves": 20, "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
             "EmptyAtStartTiles": [{"PositionX": 1}], "Goals": [{"_goalType": 3, "_threshold": 1000}],
             "Obstacles": [{"PositionY": 1, "ObstacleType": "CRATE_4"},
                           {"PositionX": 1, "PositionY": 1, "ObstacleType": "CRATE_4"},
                           {"PositionX": 2, "PositionY": 1, "ObstacleType": "CRATE_4"}],
             "SpecifiedPieces": [{"PieceType": "ROCKET_VERTICAL"}, {"PositionX": 2, "PieceType": "RED"}]})");
    Step(200);
    const Ref<Piece> rocket = At(0, 0).Piece;
    const Ref<Piece> red = At(2, 0).Piece;
    ASSERT_FALSE(At(1, 0).Piece);
    rocket->OnSwapped(&At(1, 0), true, false, true, true);
    // Half of the way to the next cell, so the rocket has left its place but not arrived.
    Step(6);
    // The heart takes the rocket's destination and matches there at once. Both have to be gone in
    // the end; neither may be left hanging over the other.
    red->MoveToTile(At(1, 0), true);
    red->OnMatched(nullptr, std::make_shared<Match>(), true);
    Step(120);
    EXPECT_FALSE(rocket);
    EXPECT_FALSE(red);
}

TEST_F(Matching, BoardWithoutAMoveIsDealtAnew)
{
    // Eight rows of seven letters. The first string is the top row, hence 7 - y below.
    std::vector<std::string> rows(8, std::string(7, ' '));
    // The letter index grows by 1 to the right and by 2 upwards, modulo 5, so equal colours are
    // never one or two cells apart in a line. A swap moves at most one piece of a new match, and
    // the others would already have to be that close, so no swap can match.
    for (int x = 0; x < 7; ++x)
        for (int y = 0; y < 8; ++y)
            rows[7 - y][x] = "BGYRP"[(x + 2 * y) % 5];
    LoadRows(rows);
    Step(200); // the entrance, the deal, the glide
    StepUntilRest();
    EXPECT_TRUE(NoMovesRemainingCalculator::Instance->HasMovesRemaining());
    // The new deal must offer a move without containing a finished match.
    EXPECT_TRUE(MatchCalculator::Instance->CalcAutoMatches(false).empty());
    ExpectFullAndInOrder();
}

TEST_F(Matching, PiecesAreRecolouredWhenNoDealGivesAMove)
{
    // Four different colours in four cells: no order of them makes three alike, so dealing cannot
    // help and colours have to change.
    LoadRows({"BGYP"});
    Step(300);
    StepUntilRest();
    EXPECT_TRUE(NoMovesRemainingCalculator::Instance->HasMovesRemaining());
    EXPECT_EQ(CountLogged("even after replacing"), 0);
    ExpectFullAndInOrder();
}

TEST_F(Matching, HopelessBoardNeverLocksThePlayerOut)
{
    // With only three cells a swap just reorders them, so three alike after it would have been
    // three alike before. Not even new colours can give a move; the game has to log that once and
    // still accept input.
    LoadRows({"BGY"});
    Step(300);
    EXPECT_EQ(CountLogged("even after replacing"), 1);
    EXPECT_TRUE(HandlePlayerClicks::Instance->IsAtRest());
    ExpectFullAndInOrder();
}
}
