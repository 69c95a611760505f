/*
 * Checks the cards themselves: their numbers, completed lines, scores, crates, the switch between
 * cards and the weighting of the draw. Many tests match squares directly to set up a position
 * quickly, then use a real tap or drag for the step under test. Results are mostly read from the
 * tallies in the level's stats.
 */
#include "BingoLevelTest.h"

#include <set>

namespace Bingo
{
class CardTest : public BingoLevelTest
{
};

TEST_F(CardTest, EachColumnHasItsOwnNumbersOnce)
{
    Load("[{}, {}]");
    for (int card = 0; card < 2; ++card)
        for (int x = 0; x < 5; ++x)
        {
            std::set<int> numbers;
            for (int y = 0; y < 5; ++y)
                numbers.insert(Square(x, y, card).Number);
            EXPECT_EQ(5u, numbers.size());
            // Column x holds numbers from x * 15 + 1 to x * 15 + 15, so column 2 runs from 31 to
            // 45. The set is sorted, so its ends are the smallest and the largest.
            EXPECT_GT(*numbers.begin(), x * 15);
            EXPECT_LE(*numbers.rbegin(), x * 15 + 15);
        }
}

TEST_F(CardTest, OneTapCompletesFiveLines)
{
    Load("[{}]");
    ASSERT_TRUE(StepUntilCalled());
    // Centre column and row, both diagonals, but not the centre itself.
    for (int i = 0; i < 5; ++i)
        for (const TilePosition place : {TilePosition{2, i}, {i, 2}, {i, i}, {i, 4 - i}})
            if (place != TilePosition{2, 2})
                Square(place.X, place.Y).Match(false);
    // With the centre open none of the lines is complete yet, so the five below all come from the
    // one tap.
    ASSERT_EQ(0, Tally("GOAL_BINGOS"));
    const int score = Tally("SCORE");
    Call(Square(2, 2));
    TapOn(Square(2, 2));
    EXPECT_EQ(5, Tally("GOAL_BINGOS"));
    // 100 for the square and 500 for each line, 2600 together.
    EXPECT_EQ(score + 100 + 5 * 500, Tally("SCORE"));
    // Row, column, two diagonals and one more line that also holds the corner (0, 0), whose own
    // count is therefore 2.
    EXPECT_EQ(5, Square(2, 2).BingoCount);
    EXPECT_EQ(2, Square(0, 0).BingoCount);
}

TEST_F(CardTest, FullCardsAreClearedOneByOne)
{
    Load("[{}, {}]", 20, "BOARD_CLEARS", 2);
    for (int card = 0; card < 2; ++card)
    {
        for (const Ref<Tile>& tile : Cards().Boards[card]->Tiles)
            tile->Match(true);
        EXPECT_EQ(card + 1, Tally("GOAL_BOARD_CLEARS"));
        // A full card has 13 lines: five rows, five columns, two diagonals and the extra one
        // through corner and centre. Two cards make 26.
        EXPECT_EQ((card + 1) * 13, Tally("GOAL_BINGOS"));
    }
    Step();
    EXPECT_TRUE(Mode().HasWon());
}

TEST_F(CardTest, WrongTapCostsPointsButNoneThatArentThere)
{
    Load("[{}]");
    ASSERT_TRUE(StepUntilCalled());
    Call(Square(0, 0));
    TapOn(Square(0, 0));
    TapOn(Square(4, 4));
    // 100 for the right tap less 20 for the wrong one.
    EXPECT_EQ(80, Tally("SCORE"));
    TapOn(Square(4, 4)); // a double click
    EXPECT_EQ(80, Tally("SCORE"));
    for (int tap = 0; tap < 5; ++tap)
    {
        // Spaced out so that the taps aren't taken for double clicks. Five of them would cost 100,
        // but only 80 points are there, and the score stops at 0.
        Step(20);
        TapOn(Square(4, 4));
    }
    EXPECT_EQ(0, Tally("SCORE"));
    EXPECT_FALSE(Square(4, 4).IsMatched());
}

// The two cards spell the obstacle type in different case, and both must get their crate.
TEST_F(CardTest, CrateKeepsItsNumberOutOfTheDraw)
{
    // The second card isn't shown yet, but its crate counts.
    Load(R"([{"Obstacles": [{"ObstacleType": "crate", "PositionX": 1, "PositionY": 1}]},
             {"Obstacles": [{"ObstacleType": "CRATE", "PositionX": 3, "PositionY": 3}]}])");
    // Asks for the list anew at each call, because breaking a crate changes it.
    const auto isInPool = [](int number)
    {
        const std::vector<int> open = BallNumberGenerator::Instance->GetAvailableNumbersOnBoard();
        return std::ranges::find(open, number) != open.end();
    };
    EXPECT_FALSE(isInPool(Square(3, 3, 1).Number));
    ASSERT_FALSE(isInPool(Square(1, 1).Number));

    Square(1, 2).Match(false); // a powerup beside it
    EXPECT_TRUE(Square(1, 1).Obstacle);
    // A neighbour matched with true breaks the crate, while the one matched with false above did
    // not. The square below becomes open and callable, not matched.
    Square(0, 1).Match(true); // a tap
    EXPECT_FALSE(Square(1, 1).Obstacle);
    EXPECT_TRUE(isInPool(Square(1, 1).Number));
    EXPECT_FALSE(Square(1, 1).IsMatched());
    EXPECT_EQ(1, Tally("GOAL_CRATES"));

    Square(3, 3, 1).Match(false); // breaks the crate and no more
    EXPECT_FALSE(Square(3, 3, 1).IsMatched());
    EXPECT_EQ(2, Tally("GOAL_CRATES"));
}

TEST_F(CardTest, CardsChangeByDragAndByIcon)
{
    Load("[{}, {}, {}]");
    Drag(-60);
    EXPECT_EQ(1, Cards().GetCurrentBoardIndex());
    Drag(60);
    // From card 0 a drag to the right wraps round to the last card, 2.
    Drag(60);
    EXPECT_EQ(2, Cards().GetCurrentBoardIndex());
    TapOn(*MultiboardSelection::Instance->GetOptions()[1]);
    EXPECT_EQ(1, Cards().GetCurrentBoardIndex());
    EXPECT_TRUE(Square(0, 0, 1).GetObject().IsActive());
    EXPECT_FALSE(Square(0, 0, 2).GetObject().IsActive());
    EXPECT_EQ(0, Tally("SCORE"));
}

TEST_F(CardTest, TheIconTellsWhichCardHasTheNumber)
{
    Load("[{}, {}]");
    ASSERT_TRUE(StepUntilCalled());
    const auto isMarked = [](int card)
    { return MultiboardSelection::Instance->GetOptions()[card]->GetObject().FindChild("Called")->IsActive(); };
    Tile& square = Square(0, 4, 1);
    // Both cards may have the same number in column 0. Matching it on card 0 makes sure that it is
    // open on card 1 alone.
    for (const Ref<Tile>& tile : Cards().Boards[0]->Tiles)
        if (tile->Number == square.Number)
            tile->Match(false);
    Call(square);
    Step();
    EXPECT_FALSE(isMarked(0));
    EXPECT_TRUE(isMarked(1));
    square.Match(false);
    Step();
    EXPECT_FALSE(isMarked(1));
}

TEST_F(CardTest, DrawLeansTowardsOpenNumbers)
{
    Load("[{}]");
    BallNumberGenerator& pool = *BallNumberGenerator::Instance;
    pool.OnBoardWeight = 4;
    const auto on = static_cast<float>(pool.GetAvailableNumbersOnBoard().size());
    const auto off = static_cast<float>(pool.GetAvailableNumbersOffBoard().size());
    int hits = 0;
    for (int draw = 0; draw < 2000; ++draw)
        hits += Cards().HasBoardWithNumber(pool.GenerateRandomNumberAdjusted());
    // An open number weighs 4 and any other 1. With 25 open and 50 others the expected share is
    // 100 / 150, about 0.67. Over 2000 draws chance moves that by roughly 0.01, so 0.05 leaves
    // ample room. The sizes were taken before the loop, so draws must not shrink the pool.
    EXPECT_NEAR(4 * on / (4 * on + off), hits / 2000.0, 0.05);
}
}
