/*
 * Checks what wears a dynamite box down and what its blast does to the board. The first test hands
 * matches and powerup strikes to a placed box and reads its remaining hits and the goal counter.
 * The second lays a Gauge on each tile, sets the box off and watches the board frame by frame
 * until the DynamiteBoxBomb has gone. The third starts a bomb without tiles and expects it to
 * vanish with a logged complaint.
 */
#include "BoardTest.h"

#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/DynamiteBoxObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/powerups/DynamiteBoxBomb.h"

namespace Match3
{
namespace
{
// Lies on a tile and counts how often it is struck.
class Gauge : public Obstacle
{
public:
    int Strikes = 0;

    void OnTileMatched(Referable*, int) override { ++Strikes; }
    bool BlocksFalling() const override { return false; }
    void OnHit(int) override {}
    void OnMatch() override {}
};

// Carries no data: each instance merely serves as a distinct source of strikes.
struct Spark : Referable
{
};

class DynamiteBoxTest : public BoardTest
{
protected:
    static Ref<Obstacle> PlaceBox(int x, int y)
    {
        // The box takes 2 x 2 cells with x, y as its lowest corner, so the pieces there must go
        // first.
        for (const BoardPos pos : {BoardPos{x, y}, {x + 1, y}, {x, y + 1}, {x + 1, y + 1}})
            Remove(pos.X, pos.Y);
        return ObstacleFactory::Instance->CreateObstacle(ObstacleType::DYNAMITEBOX, PieceType::NONE, x, y);
    }
    static SharedMatch MatchOf(int x, int y)
    {
        // Each call makes a new Match, so two calls for one cell are two matches, while a copied
        // SharedMatch stays the same one.
        auto match = std::make_shared<Match>();
        match->Tiles.emplace_back(&At(x, y));
        return match;
    }
    static int CountGoal() { return GoalsManager::Instance->GetCurrentVal(GoalType::DYNAMITEBOX, PieceType::NONE); }
};
}
}
REGISTER_COMPONENT(Match3::Gauge)

namespace Match3
{
TEST_F(DynamiteBoxTest, MatchesSetOffTheirColourAndPowerupsAny)
{
    LoadRows({"R....", "....P", ".....", ".....", "....."});
    const Ref<Obstacle> box = PlaceBox(2, 1);
    const SharedMatch first = MatchOf(0, 4);
    // The box starts with 8 hits: the repeated match takes one and a fresh red match the second,
    // which leaves 6. The last entry is a null match.
    for (const SharedMatch& match : {first, first, MatchOf(0, 4), MatchOf(0, 4), MatchOf(4, 3), SharedMatch()})
        box->OnAdjacentTileMatched(match, 1);
    EXPECT_EQ(box->HitsRemaining, 6); // two hearts: the same match twice, a third one and a moon do nothing
    EXPECT_EQ(CountGoal(), 2);

    // Twelve calls come from six sources, and a source counts once, so the 6 hits go down to 0.
    // The strike after that leaves the goal at 8.
    Spark sparks[6];
    for (Spark& spark : sparks)
        for (int time = 0; time < 2; ++time)
            At(3, 2).MatchObstacles(&spark, 1);
    EXPECT_EQ(box->HitsRemaining, 0);
    At(3, 2).MatchObstacles(nullptr, 1);
    EXPECT_EQ(CountGoal(), 8);
}

TEST_F(DynamiteBoxTest, TheBlastStrikesEachTileOnceAndNothingFallsMeanwhile)
{
    struct Size
    {
        int Width;
        int Height;
    };
    for (const Size size : {Size{9, 11}, {5, 5}, {2, 6}})
        for (int corner = 0; corner < 3; ++corner)
        {
            // Integer division moves the box from one corner over the middle to the opposite one:
            // 9 x 11 gives 0 0, 3 4 and 7 9. Subtracting 2 keeps its second row and column on the
            // board.
            const int x = (size.Width - 2) * corner / 2;
            const int y = (size.Height - 2) * corner / 2;
            SCOPED_TRACE(fmt::format("{} x {}, box at {} {}", size.Width, size.Height, x, y));
            World::Clear();
            LoadRows(std::vector<std::string>(size.Height, std::string(size.Width, '.')));
            PlaceBox(x, y);
            StepUntilRest();
            std::vector<Ref<Gauge>> gauges;
            for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            {
                gauges.emplace_back(&Object::Create("Gauge").Add<Gauge>());
                gauges.back()->Tiles.push_back(tile);
                tile->AddObstacle(*gauges.back());
            }
            At(x, y).MatchObstacles(nullptr, 99); // more than it has
            EXPECT_EQ(CountGoal(), 8);
            for (int frame = 0; frame < 200 && World::All<DynamiteBoxBomb>().empty(); ++frame)
                Step();

            std::vector<Ref<Piece>> before;
            for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
                before.push_back(tile->Piece);
            for (int frame = 0; !World::All<DynamiteBoxBomb>().empty(); ++frame)
            {
                ASSERT_LT(frame, 100);
                // A cell may lose its piece to the blast, but a different piece there means that
                // something moved in.
                for (std::size_t place = 0; place < before.size(); ++place)
                {
                    const Ref<Piece> piece = GetBoard().GetAllTiles()[place]->Piece;
                    ASSERT_TRUE(!piece || piece == before[place]) << "something fell in frame " << frame;
                }
                Step();
            }
            for (const Ref<Gauge>& gauge : gauges)
                EXPECT_EQ(gauge->Strikes, 1) << gauge->Tiles[0]->GetObject().Name;
            StepUntilRest();
            ExpectFullAndInOrder();
        }
}

TEST_F(DynamiteBoxTest, ABlastWithoutItsFourTilesIsReported)
{
    LoadRows({"...", "...", "..."});
    Object::Create("Blast").Add<DynamiteBoxBomb>().Init({}, {});
    Step();
    EXPECT_TRUE(World::All<DynamiteBoxBomb>().empty());
    EXPECT_EQ(CountLogged("was not given exactly 4 starting tiles"), 1);
}
}
