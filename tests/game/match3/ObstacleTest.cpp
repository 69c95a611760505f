/*
 * Tests obstacles on loose tiles without a board: which hits get through, and what they do to
 * crates and grass. A stub obstacle adds up the hits that reach it, and small stub sources stand
 * for pieces, helicopters and combined rockets, so that the rule of one hit for each source can be
 * checked alone. Crates and grass come from their real blueprints and are hit through their tile,
 * which also shows when the tile is set free and when the goal is counted.
 */
#include "WorldTest.h"

#include "engine/world/Template.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/BreakablePhysicsPiece.h"
#include "game/match3/obstacles/GrassObstacle.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/obstacles/HitterInfo.h"

using namespace Match3;

namespace
{
// Overrides OnHit to add up what gets past the filtering in OnTileMatched, and takes no damage
// from it. Set Locks before a hit to make it an obstacle that blocks matching.
class Statue : public Obstacle
{
public:
    int Hits = 0;
    bool Locks = false;

    bool BlocksFalling() const override { return true; }
    bool BlocksMatching() const override { return Locks; }
    void OnHit(int numHits) override { Hits += numHits; }
    void OnMatch() override {}
};

// A source with nothing but its identity, which is what an obstacle remembers.
struct Stone : Referable
{
};
// Lifts the rule of one hit for each source, so the same object can strike repeatedly.
struct Copter : Referable, Hitter
{
    bool HitsAgain() const override { return true; }
};
// Rockets of one combination share a HitterInfo, through which they count their hits together. It
// is held by reference, so it has to outlive the rockets.
struct ComboRocket : Referable, Hitter
{
    explicit ComboRocket(HitterInfo& combination) : Combination(combination) {}
    HitterInfo* GetRocketBombCombination() const override { return &Combination; }
    HitterInfo& Combination;
};

class ObstacleTest : public WorldTest
{
protected:
    // Set up with the fixture, so the goals exist before an obstacle is made and can count it when
    // it breaks.
    GoalsManager& goals = Object::Create("Goals").Add<GoalsManager>();

    static Tile& MakeTile(int x, int y)
    {
        Tile& tile = Object::Create("Tile").Add<Tile>();
        tile.BoardPos = {x, y};
        return tile;
    }
    // Links both ways: the tile passes its hits to the obstacle, and the obstacle knows from its
    // tiles where it stands.
    static void Place(Obstacle& obstacle, Tile& tile)
    {
        obstacle.Tiles.emplace_back(&tile);
        tile.AddObstacle(obstacle);
    }
    // The blueprint must exist, as the result of the search is used unchecked. The type sets the
    // number of hits: CRATE_3 starts with 3 and GRASS_2 with 2.
    static Obstacle& Make(const char* blueprint, ObstacleType type, Tile& tile, PieceType color = PieceType::NONE)
    {
        Obstacle& obstacle = *Object::Create(*Template::Find(blueprint)).Get<Obstacle>();
        Place(obstacle, tile);
        obstacle.SetObstacleType(type);
        obstacle.SetColorType(color);
        return obstacle;
    }
    static int CountShownPlanks(const Obstacle& crate)
    {
        int count = 0;
        for (const BreakablePhysicsPiece* plank : crate.GetObject().GetAllInChildren<BreakablePhysicsPiece>())
            count += plank->IsShowing();
        return count;
    }
};
}

REGISTER_COMPONENT(Statue)

TEST_F(ObstacleTest, EachSourceHitsOnceButAHelicopterEachTime)
{
    Statue& statue = Object::Create("Statue").Add<Statue>();
    Stone first, second;
    Copter copter;
    for (Referable* source : std::initializer_list<Referable*>{&first, &first, &second, &copter, &copter})
        statue.OnTileMatched(source, 1);
    // The first stone counts once, the second once and the helicopter twice: 1 + 1 + 2 = 4.
    EXPECT_EQ(statue.Hits, 4);
}

TEST_F(ObstacleTest, OneCombinationOfRocketAndBombHitsTwiceAtMostAndOnlyNearItsOrigin)
{
    HitterInfo combination({4, 4});
    ComboRocket rockets[] = {ComboRocket(combination), ComboRocket(combination), ComboRocket(combination)};
    Statue& near = Object::Create("Near").Add<Statue>();
    Statue& far = Object::Create("Far").Add<Statue>();
    Place(near, MakeTile(5, 5));
    Place(far, MakeTile(4, 8));
    // Each rocket tries the near statue twice and the far one once. Near (5, 5), the second rocket
    // may add a hit but the third may not, so 2. At (4, 8), four cells from the origin, the first
    // rocket's hit is the last, so 1.
    for (ComboRocket& rocket : rockets)
        for (Statue* statue : {&near, &near, &far})
            statue->OnTileMatched(&rocket, 1);
    EXPECT_EQ(near.Hits, 2);
    EXPECT_EQ(far.Hits, 1);
    EXPECT_FALSE(combination.HitObstacleBlocksMatching);

    Statue& chain = Object::Create("Chain").Add<Statue>();
    chain.Locks = true;
    Place(chain, MakeTile(4, 5));
    // The flag was still false after the plain statues. Hitting one obstacle that blocks matching
    // sets it on the shared info, for the whole combination.
    chain.OnTileMatched(&rockets[0], 1);
    EXPECT_TRUE(combination.HitObstacleBlocksMatching);
}

TEST_F(ObstacleTest, AHitOnAHelperReachesItsParent)
{
    Statue& statue = Object::Create("Statue").Add<Statue>();
    HelperObstacle& helper = Object::Create("Helper").Add<HelperObstacle>();
    helper.ParentObstacle = &statue;
    Tile& tile = MakeTile(1, 0);
    Place(helper, tile);
    Stone stone;
    tile.MatchObstacles(&stone, 1);
    // The stone has already reached the statue through the helper, so hitting the statue directly
    // with it must add nothing.
    statue.OnTileMatched(&stone, 1);
    EXPECT_EQ(statue.Hits, 1);
    EXPECT_TRUE(tile.ObstacleBlocksFalling());
}

TEST_F(ObstacleTest, AMatchOnTwoSidesBreaksOneLayerOfACrate)
{
    Tile& tile = MakeTile(0, 0);
    // A Ref, because the crate leaves its tile at the last hit but is destroyed a frame later, and
    // both are checked below.
    Ref<Obstacle> crate = &Make("match3/crate", ObstacleType::CRATE_3, tile);
    EXPECT_EQ(CountShownPlanks(*crate), 2);

    const auto match = std::make_shared<Match>();
    // The same match from two sides takes one layer, from 3 to 2. The two new matches further down
    // take one each.
    tile.MatchObstaclesAdjacent(match, 1);
    tile.MatchObstaclesAdjacent(match, 1);
    EXPECT_EQ(crate->HitsRemaining, 2);
    // A plank needs some frames to disappear, so the count of planks lags behind HitsRemaining.
    Step(60);
    EXPECT_EQ(CountShownPlanks(*crate), 1);

    tile.MatchObstaclesAdjacent(std::make_shared<Match>(), 1);
    tile.MatchObstaclesAdjacent(std::make_shared<Match>(), 1);
    EXPECT_FALSE(tile.HasObstacle());
    // The goal counts the whole crate once, not its three layers.
    EXPECT_EQ(goals.GetCurrentVal(GoalType::CRATE, PieceType::NONE), 1);
    Step();
    EXPECT_FALSE(crate);
}

TEST_F(ObstacleTest, AHitWorthTwoTakesBothPlanks)
{
    Tile& tile = MakeTile(0, 0);
    const Obstacle& crate = Make("match3/crate", ObstacleType::CRATE_4, tile);
    tile.MatchObstacles(nullptr, 2);
    Step(60);
    // Two of four hits are left, and one plank shows, just as on the three-layer crate with two
    // hits left.
    EXPECT_EQ(crate.HitsRemaining, 2);
    EXPECT_EQ(CountShownPlanks(crate), 1);
}

TEST_F(ObstacleTest, AColouredCrateMindsNoOtherMatchButAnyPowerup)
{
    Tile& tile = MakeTile(0, 0);
    Obstacle& crate = Make("match3/crate", ObstacleType::CRATE_2, tile, PieceType::RED);
    // A match without tiles has no colour, so it can't be the red one that this crate wants.
    tile.MatchObstaclesAdjacent(std::make_shared<Match>(), 1);
    EXPECT_EQ(crate.HitsRemaining, 2);
    Stone bomb;
    tile.MatchObstacles(&bomb, 2);
    EXPECT_EQ(goals.GetCurrentVal(GoalType::CRATE, PieceType::RED), 1);
}

TEST_F(ObstacleTest, GrassIsWornDownOnItsOwnTileOnlyAndNotWhileItGrows)
{
    Tile& tile = MakeTile(0, 0);
    Obstacle& grass = Make("match3/grass", ObstacleType::GRASS_2, tile);
    // Grass ignores a match beside it, where a plain crate would lose a layer.
    tile.MatchObstaclesAdjacent(std::make_shared<Match>(), 1);
    EXPECT_EQ(grass.HitsRemaining, 2);

    grass.SpawnIn();
    Stone early, piece, later;
    // A hit while the grass grows does no damage, yet its source is remembered, which is why the
    // same source fails again after the 60 frames.
    tile.MatchObstacles(&early, 1);
    EXPECT_EQ(grass.HitsRemaining, 2);
    Step(60);
    tile.MatchObstacles(&early, 1); // it has had its try
    tile.MatchObstacles(&piece, 1);
    EXPECT_EQ(grass.HitsRemaining, 1);
    tile.MatchObstacles(&later, 1);
    EXPECT_EQ(goals.GetCurrentVal(GoalType::GRASS, PieceType::NONE), 1);
    EXPECT_FALSE(tile.HasObstacle());
}
