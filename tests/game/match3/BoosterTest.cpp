/*
 * Checks how boosters bought or won before play reach the board. SetUp loads a level and waits
 * until its entrance is over and the board rests, so what appears afterwards comes from the test.
 * The tests then hand booster names to the boost manager and count the resulting pieces by type.
 */
#include "BoardTest.h"

#include "game/match3/boosts/Match3BoostManager.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"

#include <algorithm>

using namespace Match3;

namespace
{
class BoosterTest : public BoardTest
{
protected:
    // Counts tiles whose piece is of one of the types, and passes over empty tiles.
    static int Count(std::initializer_list<PieceType> types)
    {
        return static_cast<int>(std::ranges::count_if(
            GetBoard().GetAllTiles(), [&](const Ref<Tile>& tile)
            { return tile->Piece && std::ranges::find(types, tile->Piece->GetPieceType()) != types.end(); }));
    }
    static int CountRockets() { return Count({PieceType::ROCKET_HORIZONTAL, PieceType::ROCKET_VERTICAL}); }
    static Common::BoostManager& Boosts() { return *Common::BoostManager::Instance; }

    void SetUp() override
    {
        BoardTest::SetUp();
        // Two colours to a row: nothing matches while the test looks.
        Load(R"({"Width": 5, "Height": 5, "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
                 "Goals": [{"_goalType": 8, "_threshold": 5}]})");
        Step(90); // the board's entrance, after which the level gives its own boosters
        StepUntilRest();
    }
};
}

TEST_F(BoosterTest, AppearOneByOneBeforeThePlayerMoves)
{
    Boosts().StartBoosts({"NUM_BOOST1", "NUM_BOOST2", "NUM_BOOST3"});
    Step(3);
    // The rocket may lie either way, so both kinds are counted. The bomb and the disco follow,
    // each within 15 more frames.
    EXPECT_EQ(CountRockets(), 1);
    EXPECT_EQ(Count({PieceType::BOMB}), 0);
    // The player's input stays closed while boosters are still to come.
    EXPECT_FALSE(HandlePlayerClicks::Instance->IsAtRest());
    Step(15);
    EXPECT_EQ(Count({PieceType::BOMB}), 1);
    EXPECT_EQ(Count({PieceType::DISCO}), 0);
    Step(15);
    EXPECT_EQ(Count({PieceType::DISCO}), 1);
}

TEST_F(BoosterTest, ThatWaitForTheBoardArePlacedOnceAndNeverLost)
{
    Remove(2, 0); // the column falls
    Step();
    // Makes sure the board is moving. At rest, nothing would have to wait and the test would prove
    // nothing.
    ASSERT_FALSE(GetBoard().IsBoardAtRest());
    Boosts().StartBoosts({"NUM_BOOST2"});
    Boosts().DoDelayedBoosts(); // two moves land
    Boosts().DoDelayedBoosts();
    // An empty request must not throw away the bomb that waits, and the next one must join it, not
    // replace it.
    Boosts().StartBoosts({}); // a continue that brings none
    Boosts().StartBoosts({"NUM_BOOST3"});
    StepUntilRest();
    // Long enough for both to appear, and for a second bomb to show up if one had been placed
    // twice.
    Step(90);
    EXPECT_EQ(Count({PieceType::BOMB}), 1);
    EXPECT_EQ(Count({PieceType::DISCO}), 1);
}
