/*
 * Checks how special pieces take hits, move and count towards goals, on a small board loaded anew
 * for each case. The tests mostly skip the player's input: they call the pieces and the game mode
 * directly through the fixture's helpers, then step the game until the effect should have shown.
 * Some act without a step in between, others wait for a piece to start falling, because the moment
 * of the hit is what they test.
 */
#include "BoardTest.h"

#include "game/match3/consumables/HammerConsumable.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/matching/Automatcher.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
namespace
{
// A 6 by 6 board on which nothing matches, with special pieces among the others.
class SpecialPieceTest : public BoardTest
{
protected:
    struct Special
    {
        int X, Y;
        std::string Type;
        std::string More; // further fields of its record
    };

    // The extra text lands between two fields of the level, so unless empty it must end with a
    // comma.
    void LoadWith(const std::vector<Special>& specials, const std::string& more = "")
    {
        std::string pieces;
        for (int x = 0; x < 6; ++x)
            for (int y = 0; y < 6; ++y)
            {
                const auto special =
                    std::ranges::find_if(specials, [&](const Special& one) { return one.X == x && one.Y == y; });
                const bool isSpecial = special != specials.end();
                // Neighbours in a row differ by 1 and in a column by 2, modulo 4, so no two that
                // touch are alike: (0,0) is BLUE, (1,0) GREEN, (0,1) YELLOW. RED is left out,
                // though new pieces may have it.
                constexpr const char* Colors[] = {"BLUE", "GREEN", "YELLOW", "PURPLE"};
                pieces += fmt::format(R"({}{{"PieceType": "{}", "PositionX": {}, "PositionY": {}{}}})",
                                      pieces.empty() ? "" : ",", isSpecial ? special->Type : Colors[(x + 2 * y) % 4], x,
                                      y, isSpecial ? special->More : "");
            }
        Load(fmt::format(R"({{"Width": 6, "Height": 6, "TotalMoves": 20, "SpecifiedPieces": [{}], {}
                              "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
                              "Goals": [{{"_goalType": 3, "_threshold": 1000}}]}})",
                         pieces, more));
        Step();
    }
    static PieceType TypeAt(int x, int y) { return At(x, y).Piece ? At(x, y).Piece->GetPieceType() : PieceType::NONE; }
    // What a match of that colour next to it does, each time another one.
    static void MatchBeside(int x, int y, PieceType color = PieceType::RED)
    {
        // An empty tile is passed over, so a series of hits may go on after the piece has gone.
        if (At(x, y).Piece)
            At(x, y).Piece->OnAdjacentTileMatched(color, std::make_shared<Match>());
    }
    // The hits all arrive in one blow, which differs from as many calls: a bow tie that shrugs off
    // single hits gives way to 99.
    static void HitByPowerup(int x, int y, int hits = 1)
    {
        if (At(x, y).Piece)
            At(x, y).Piece->OnExplodedByPowerup({-1, -1}, &Object::Create("Powerup"), nullptr, hits, false);
    }
    // Needs a piece on the tile. The hammer is handed over as the consumable behind the break,
    // which sets this apart from a powerup's hit.
    static void Hammer(int x, int y)
    {
        At(x, y).Piece->OnBroken(false, PieceType::BOMB, nullptr, &Object::Create("Hammer").Add<HammerConsumable>());
    }
    // Ends a move that names no pieces, then leaves 40 steps for what follows, such as bow ties
    // turning or frogs leaping.
    static void CompleteMove()
    {
        GameModeMatch3::Instance->OnMoveComplete(nullptr, nullptr, PieceType::NONE);
        Step(40);
    }
    // Can be negative: grass that grows during the level lowers its count.
    static int Count(GoalType goal, PieceType color = PieceType::NONE)
    {
        return GoalsManager::Instance->GetCurrentVal(goal, color, 0);
    }
};
}

TEST_F(SpecialPieceTest, EachMindsItsOwnHits)
{
    struct Case
    {
        std::string Type;
        std::string More;
        std::string Hits; // m: a match beside it, p: a powerup
        int GoneAfter;    // none of them: 0
    };
    // Matches and powerups don't weigh the same: a ROCKGEM lasts for four mixed hits but only two
    // powerups. For a BOWTIE the start state decides whether a match counts at all.
    const Case cases[] = {
        {"VASE", "", "mm", 2},
        {"OYSTER", "", "pm", 2},
        {"PUMPKIN", "", "mp", 2},
        {"SOAP", "", "pp", 2},
        {"TREASUREBOTTLE", "", "mm", 2},
        {"ROCKGEM", "", "mmpm", 4},
        {"ROCKGEM", "", "pp", 2},
        {"PIGGYBANK", "", "mmp", 3},
        {"PIGGYBANK", R"(, "StartState": 2)", "mppp", 4},
        {"PIGGYBANK", R"(, "StartState": 10)", "ppp", 3},
        {"HONEYPOT", "", "mm", 2},
        {"POTTEDPLANT", "", "mp", 2},
        {"LANTERN", "", "mm", 2},
        {"BOWTIE", "", "mpm", 0},
        {"BOWTIE", R"(, "StartState": 1)", "m", 1},
        {"DUCK", "", "mpm", 0},
        {"FROG", "", "mpm", 0},
    };
    for (const Case& one : cases)
    {
        SCOPED_TRACE(one.Type + " " + one.Hits);
        LoadWith({{3, 3, one.Type, one.More}});
        // Held here because the tile may let go of the piece once it is consumed.
        const Ref<Piece> piece = At(3, 3).Piece;
        int goneAfter = 0;
        for (int hit = 1; hit <= std::ssize(one.Hits); ++hit)
        {
            one.Hits[hit - 1] == 'm' ? MatchBeside(3, 3) : HitByPowerup(3, 3);
            // Keeps the first hit that consumed it, so a piece that goes too early shows. With
            // "mm" a VASE is still there after hit 1 and gives 2; one that survives leaves 0.
            if (goneAfter == 0 && piece->IsBeingConsumed())
                goneAfter = hit;
        }
        EXPECT_EQ(goneAfter, one.GoneAfter);
    }
}

TEST_F(SpecialPieceTest, AMatchThatTouchesItTwiceHitsOnce)
{
    LoadWith({{3, 3, "VASE", ""}});
    const auto match = std::make_shared<Match>();
    At(3, 3).Piece->OnAdjacentTileMatched(PieceType::RED, match);
    At(3, 3).Piece->OnAdjacentTileMatched(PieceType::RED, match);
    // A VASE takes two hits. Had the same match counted twice, this would be 0.
    EXPECT_EQ(At(3, 3).Piece->GetCurrentPieceVariant()->HitsRemaining, 1);
}

TEST_F(SpecialPieceTest, APouchBecomesOneOfItsPowerups)
{
    // The first pouch has a powerup in small letters beside a colour and must still give the bomb.
    // The second names no powerup at all, so any will do.
    LoadWith(
        {{3, 3, "POUCH", R"(, "ExtraDetails": ["bomb", "RED"])"}, {1, 3, "POUCH", R"(, "ExtraDetails": ["RED"])"}});
    for (const int x : {1, 3})
    {
        MatchBeside(x, 3);
        MatchBeside(x, 3);
        EXPECT_TRUE(At(x, 3).Piece->IsPowerup());
    }
    EXPECT_EQ(TypeAt(3, 3), PieceType::BOMB);
}

TEST_F(SpecialPieceTest, APouchOpenedOnItsWayStillLands)
{
    LoadWith({{3, 3, "POUCH", R"(, "ExtraDetails": ["BOMB"])"}});
    Remove(3, 2);
    Remove(3, 1);
    const Ref<Piece> pouch = At(3, 3).Piece;
    // Two gaps below give the pouch a way to fall; the bound ends the wait if it doesn't.
    for (int frame = 0; frame < 60 && !pouch->IsFalling(); ++frame)
        Step();
    Step(2);
    // Asks the pouch for its tile, since it may have left (3,3) by now. Two hits in one blow open
    // it in mid-fall.
    HitByPowerup(pouch->Tile->BoardPos.X, pouch->Tile->BoardPos.Y, 2);
    EXPECT_EQ(pouch->GetPieceType(), PieceType::BOMB);
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(SpecialPieceTest, APlantGrowsPurpleGrassAroundIt)
{
    LoadWith({{0, 0, "POTTEDPLANT", ""}},
             R"("Obstacles": [{"ObstacleType": "GRASS", "ColorType": "RED", "PositionX": 1, "PositionY": 1},
                              {"ObstacleType": "GRASS_2", "PositionX": 0, "PositionY": 1}],)");
    MatchBeside(0, 0);
    MatchBeside(0, 0);
    // From the corner the plant reaches four cells. Two had grass, so (0,0) and (1,0) are new and
    // lower the count by 2.
    EXPECT_EQ(Count(GoalType::GRASS, PieceType::PURPLE), -2); // the other two were grass before
    EXPECT_EQ(At(1, 1).GetObstacle(ObstacleType::GRASS)->GetColorType(), PieceType::PURPLE);
    EXPECT_TRUE(At(0, 1).HasObstacle(ObstacleType::GRASS_2));
    EXPECT_TRUE(At(0, 0).HasObstacle(ObstacleType::GRASS));
    // Two cells away is out of reach.
    EXPECT_FALSE(At(2, 0).HasObstacle());
}

TEST_F(SpecialPieceTest, BowTiesTakeTurnsFromMoveToMove)
{
    LoadWith({{3, 3, "BOWTIE", ""}, {1, 3, "BOWTIE", ""}, {5, 3, "BOWTIE", ""}});
    Step(30);
    const Ref<Piece> bowTie = At(3, 3).Piece;
    EXPECT_FALSE(bowTie->CanBeHit());
    CompleteMove();
    EXPECT_TRUE(bowTie->CanBeHit());
    CompleteMove();
    EXPECT_FALSE(bowTie->CanBeHit());
    // This one has been through the same two moves and is closed as well, but a hammer breaks it
    // all the same.
    Hammer(1, 3);
    EXPECT_NE(TypeAt(1, 3), PieceType::BOWTIE);
    HitByPowerup(5, 3, 99); // a drill
    EXPECT_NE(TypeAt(5, 3), PieceType::BOWTIE);
}

TEST_F(SpecialPieceTest, ABowTieWaitsUntilTheMoveHasSettled)
{
    LoadWith({{3, 3, "BOWTIE", ""}});
    Step(30);
    // Makes the piece above fall, so that the move is completed while the board is still in
    // motion.
    Remove(0, 0);
    const Ref<Piece> moved = At(0, 1).Piece;
    for (int frame = 0; frame < 60 && !moved->IsFalling(); ++frame)
        Step();
    // Called directly because the 40 steps in CompleteMove would run past the moment to be
    // watched.
    GameModeMatch3::Instance->OnMoveComplete(moved, nullptr, PieceType::NONE);
    while (!moved->IsAtRest())
    {
        EXPECT_FALSE(At(3, 3).Piece->CanBeHit());
        Step();
    }
    Step(40);
    EXPECT_TRUE(At(3, 3).Piece->CanBeHit());
}

TEST_F(SpecialPieceTest, ALanternGoesOutAfterTheNextMove)
{
    LoadWith({{3, 3, "LANTERN", ""}});
    // Refers to the piece's own variant, so the later reads see its hits change.
    const PieceVariant& lantern = *At(3, 3).Piece->GetCurrentPieceVariant();
    MatchBeside(3, 3);
    Step(30);
    EXPECT_EQ(lantern.HitsRemaining, 1);
    EXPECT_TRUE(lantern.HasBeenHit());
    CompleteMove();
    // The move has restored the lost hit. Two matches put it out only when no move ends between
    // them.
    EXPECT_EQ(lantern.HitsRemaining, 2);
    MatchBeside(3, 3);
    EXPECT_EQ(lantern.HitsRemaining, 1);
}

TEST_F(SpecialPieceTest, FrogsLeapAfterAMove)
{
    // Rows run from 0 to 5, so the last frog sits in the top row. The one at (2,3) is free to leap
    // to row 4, while the one under it was blocked.
    LoadWith({{0, 2, "FROG", ""}, {2, 2, "FROG", ""}, {2, 3, "FROG", ""}, {4, 5, "FROG", ""}});
    CompleteMove();
    StepUntilRest();
    EXPECT_EQ(TypeAt(0, 3), PieceType::FROG);
    EXPECT_EQ(TypeAt(2, 2), PieceType::FROG) << "one sits on its head";
    EXPECT_EQ(TypeAt(2, 4), PieceType::FROG);
    EXPECT_EQ(TypeAt(4, 5), PieceType::FROG) << "there is nothing above it";
    ExpectFullAndInOrder();
}

TEST_F(SpecialPieceTest, AFrogStaysWhenItsPlaceIsAboutToSink)
{
    LoadWith({{0, 3, "FROG", ""}});
    Remove(0, 1);
    CompleteMove();
    StepUntilRest();
    // It sinks from row 3 to 2. Had it leapt to 4 first, it would have ended in row 3.
    EXPECT_EQ(TypeAt(0, 2), PieceType::FROG);
}

TEST_F(SpecialPieceTest, DucksAndFrogsAreCollectedAtTheBottom)
{
    for (const auto& [type, goal] : {std::pair("DUCK", GoalType::DUCK), std::pair("FROG", GoalType::FROG)})
    {
        SCOPED_TRACE(type);
        LoadWith({{1, 1, type, ""}, {4, 1, type, ""}},
                 R"("MissingTiles": [{"PositionX": 4, "PositionY": 0}],
                    "Obstacles": [{"ObstacleType": "CRATE", "PositionX": 5, "PositionY": 0}],)");
        Step(180);
        // With (4,0) missing, (4,1) is the lowest tile of its column and counts as the bottom. The
        // piece at (1,1) still has one below it.
        EXPECT_EQ(Count(goal), 1) << "below the other one is only a hole";
        EXPECT_EQ(TypeAt(1, 1) == PieceType::NONE, false);
        Remove(1, 0);
        Step(180);
        EXPECT_EQ(Count(goal), 2);
        StepUntilRest();
        ExpectFullAndInOrder();
    }
}

TEST_F(SpecialPieceTest, BigDucksShareNoPart)
{
    // A big duck covers 2 by 2 cells from its corner, so the other two would overlap the one at
    // (2,2).
    LoadWith({{2, 2, "BIGDUCK", ""}, {3, 3, "BIGDUCK", ""}, {3, 2, "BIGDUCK", ""}});
    StepUntilRest();
    const auto parts = World::All<Piece>();
    // Each quarter is a piece of its own, so 4 means a single duck. Asking the world also finds
    // pieces that lie on no tile.
    EXPECT_EQ(std::ranges::count(parts, PieceType::BIGDUCK, &Piece::GetPieceType), 4);
}

TEST_F(SpecialPieceTest, ABigDuckSwimsAsOne)
{
    LoadWith({{2, 2, "BIGDUCK", ""}});
    // Otherwise chance matches among the falling pieces could open further gaps under the duck.
    Automatcher::Instance->SetEnabled(false);
    EXPECT_EQ(TypeAt(3, 3), PieceType::BIGDUCK);
    EXPECT_FALSE(At(2, 2).Piece->IsInteractable()) << "or a quarter could be dragged out of it";
    Remove(2, 0);
    StepUntilRest();
    EXPECT_EQ(TypeAt(2, 2), PieceType::BIGDUCK) << "it rests on the right column";
    // Here row is where the lower half should arrive, and row + 1 the upper half. After the first
    // round the duck is in rows 1 and 2; after the second it has reached row 0 and is gone.
    for (int row = 1; row >= 0; --row)
    {
        Remove(2, 0);
        Remove(3, 0);
        StepUntilRest();
        EXPECT_EQ(TypeAt(3, row + 1) == PieceType::BIGDUCK, row == 1) << "at the bottom it leaves";
    }
    Step(240);
    StepUntilRest();
    // The whole duck counts once, not once for each quarter, and not as a small one.
    EXPECT_EQ(Count(GoalType::BIGDUCK), 1);
    EXPECT_EQ(Count(GoalType::DUCK), 0);
    ExpectFullAndInOrder();
    for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
        EXPECT_NE(tile->Piece->GetPieceType(), PieceType::BIGDUCK);
}
}
