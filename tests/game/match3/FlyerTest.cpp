/*
 * Checks how pieces travel: the bend of their path, their speed, and what happens on arrival. The
 * flights run on stepped frames, and a Ref that turns false shows that the flyer has destroyed
 * itself. Flyers for collected goals come from the spawner instead, so those are counted in the
 * world after each NotifyMatch and Step.
 */
#include "BoardTest.h"

#include "game/match3/goals/FlyingPieceUI.h"
#include "game/match3/goals/FlyingPieceUISpawner.h"
#include "game/match3/pieces/FlyingGemToTile.h"
#include "game/match3/pieces/FlyingPiece.h"

namespace
{
// Something light to throw.
class Acorn : public Match3::FlyingGemToTile
{
    void OnReachedDestination() override { GetObject().Destroy(); }
    FIELDS_OF(Match3::FlyingGemToTile)
};
}
REGISTER_COMPONENT(Acorn)

namespace Match3
{
namespace
{
class FlyerTest : public BoardTest
{
protected:
    static std::size_t CountFlyers() { return World::All<FlyingPieceUI>().size(); }
};
}

TEST_F(FlyerTest, FlightsAreBentUpwards)
{
    // Bend is the midpoint moved sideways by the second argument, here 1. CURVE from (0, 0) to (0,
    // 4) has its midpoint at (0, 2) and bends to (1, 2); the way back bends to (-1, 2).
    const struct
    {
        CurvePattern Pattern;
        Vector2 From, To, Bend;
    } cases[] = {{CurvePattern::NONE, {0, 0}, {4, 2}, {2, 1}},     {CurvePattern::DIP, {0, 0}, {4, 0}, {2, -1}},
                 {CurvePattern::OVERARCH, {0, 0}, {4, 0}, {2, 1}}, {CurvePattern::CURVE, {0, 0}, {4, 0}, {2, 1}},
                 {CurvePattern::CURVE, {4, 0}, {0, 0}, {2, 1}},    {CurvePattern::CURVE, {0, 0}, {0, 4}, {1, 2}},
                 {CurvePattern::CURVE, {0, 4}, {0, 0}, {-1, 2}}};
    for (const auto& one : cases)
        EXPECT_EQ(FlyingGemToTile::GetControlPoint(one.Pattern, 1, one.From, one.To), one.Bend)
            << NameOf(one.Pattern) << " from " << one.From.X << ' ' << one.From.Y;
}

TEST_F(FlyerTest, ThrownThingsFlyTenTilesASecond)
{
    LoadRows({"......"});
    const Ref<Acorn> acorn = &Object::Create("Acorn").Add<Acorn>();
    acorn->Init(At(0, 0), At(5, 0));
    // Five tiles take half a second, about 30 steps, so the acorn must outlast 29 and be gone by
    // 31.
    Step(29);
    EXPECT_TRUE(acorn);
    Step(2);
    EXPECT_FALSE(acorn);

    const Ref<Acorn> dropped = &Object::Create("Acorn").Add<Acorn>();
    // A flight of no length still has to arrive.
    dropped->Init(At(1, 0), At(1, 0));
    Step(2);
    EXPECT_FALSE(dropped);
}

TEST_F(FlyerTest, CollectedPiecesLeaveTheirTileOneAfterAnother)
{
    LoadRows({"......"});
    FlyingPieceUISpawner& spawner = *World::All<FlyingPieceUISpawner>().front();
    for (int piece = 0; piece < 3; ++piece)
        spawner.NotifyMatch(PieceType::RED, &At(2, 0));
    EXPECT_EQ(CountFlyers(), 1u);
    Step(8);
    EXPECT_EQ(CountFlyers(), 2u);
    Step(6);
    EXPECT_EQ(CountFlyers(), 3u);

    spawner.OnEndGameSequenceStart();
    // A fresh tile has no queue, so only the ended game can hold this piece back.
    spawner.NotifyMatch(PieceType::RED, &At(3, 0));
    EXPECT_EQ(CountFlyers(), 3u);
}

TEST_F(FlyerTest, PieceOnItsWayToAnObstacleTellsWhenItIsThere)
{
    auto& flyer = Object::Create("Flyer").Add<FlyingPiece>();
    const Ref<FlyingPiece> known = &flyer;
    Vector2 arrivedAt;
    // The callback reads the position through the Ref, so it must run before the piece is
    // destroyed.
    flyer.Init({0, 0}, {3, 4}, PieceType::RED, [&] { arrivedAt = known->GetObject().GetPosition(); });
    Step(65);
    EXPECT_EQ(arrivedAt, Vector2(3, 4));
    EXPECT_FALSE(known);
}
}
