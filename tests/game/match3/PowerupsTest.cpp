/*
 * Fires powerups on a field covered in grass and compares the set of mown cells with the shape
 * that each should clear. A test loads a field, turns chosen pieces into powerups, then breaks one
 * in place or swaps two, waits for rest and reads the mown cells. Automatic matching is off from
 * the load on, so the grass records the blows of powerups and not of chance matches. Mown cells
 * stay mown until the next load, so a later shot in the same test adds to the earlier ones.
 */
#include "BoardTest.h"

#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/matching/Automatcher.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"
#include "game/match3/powerups/Bomb.h"
#include "game/match3/powerups/BurstsDataManager.h"
#include "game/match3/powerups/PowerupsFactory.h"

namespace Match3
{
namespace
{
using Cells = std::set<std::pair<int, int>>;

// A field of grass shows where powerups strike: each blow mows one cell. Falling pieces match nothing meanwhile.
class PowerupsTest : public BoardTest
{
protected:
    // The text in more goes into the level as it is, between two entries, so it must be empty or
    // end with a comma. The goal of 999 is beyond the largest field here, 99 cells, so mowing
    // can't reach it in the middle of a test.
    void LoadField(int width, int height, const std::string& more = "")
    {
        std::string grass;
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
                grass += fmt::format(R"({}{{"PositionX": {}, "PositionY": {}, "ObstacleType": "GRASS"}})",
                                     grass.empty() ? "" : ",", x, y);
        Load(fmt::format(R"({{"Width": {}, "Height": {}, "TotalMoves": 99, {}
                            "Goals": [{{"_goalType": {}, "_threshold": 999}}],
                            "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"], "Obstacles": [{}]}})",
                         width, height, more, static_cast<int>(GoalType::GRASS), grass));
        // Has to follow the load, since it acts on the Automatcher of the board that was just
        // made.
        Automatcher::Instance->SetEnabled(false);
    }

    // Changes the piece that is already there, so the cell must hold one.
    static void Put(int x, int y, PieceType type) { At(x, y).Piece->SetPieceType(type); }
    // Breaks the piece where it stands, with no swap and no partner, so a powerup goes off on its
    // own.
    static void Fire(int x, int y) { At(x, y).Piece->OnBroken(true, PieceType::NONE, nullptr, nullptr); }
    static void Swap(int fromX, int fromY, int toX, int toY)
    {
        auto& hand = dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);
        hand.Swap(At(fromX, fromY), At(toX, toY));
    }

    static Cells GetMownCells()
    {
        Cells cells;
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (!tile->HasObstacle())
                cells.insert({tile->BoardPos.X, tile->BoardPos.Y});
        return cells;
    }
    // Both corners are included: GetBox(0, 3, 6, 3) is the seven cells of row 3.
    static Cells GetBox(int left, int bottom, int right, int top)
    {
        Cells cells;
        for (int x = left; x <= right; ++x)
            for (int y = bottom; y <= top; ++y)
                cells.insert({x, y});
        return cells;
    }
    static Cells Join(Cells cells, const Cells& others)
    {
        cells.insert(others.begin(), others.end());
        return cells;
    }
    // Needs a full board, as it reads the piece of every tile without checking for an empty one.
    static Cells FindPieces(PieceType type)
    {
        Cells cells;
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (tile->Piece->GetPieceType() == type)
                cells.insert({tile->BoardPos.X, tile->BoardPos.Y});
        return cells;
    }
    // Relies on both sets being sorted, which std::set guarantees.
    static bool Includes(const Cells& all, const Cells& some) { return std::ranges::includes(all, some); }

    // A board at rest must have no powerup still firing and no gap left, so each shot is also
    // checked for a proper refill.
    static void ExpectRest()
    {
        StepUntilRest();
        EXPECT_FALSE(GetBoard().BoardView->HasFiringPowerups());
        ExpectFullAndInOrder();
    }
};
}

TEST_F(PowerupsTest, RocketsClearTheirLineAndNothingBesideIt)
{
    LoadField(7, 8);
    Put(2, 3, PieceType::ROCKET_HORIZONTAL);
    Fire(2, 3);
    ExpectRest();
    EXPECT_EQ(GetMownCells(), GetBox(0, 3, 6, 3));

    Put(6, 0, PieceType::ROCKET_VERTICAL);
    Fire(6, 0);
    ExpectRest();
    // The row from the first rocket is still mown, so the second result is that row joined with
    // column 6.
    EXPECT_EQ(GetMownCells(), Join(GetBox(0, 3, 6, 3), GetBox(6, 0, 6, 7)));
}

TEST_F(PowerupsTest, BombInTheCornerHitsOnlyCellsThatExist)
{
    LoadField(7, 8);
    Put(0, 7, PieceType::BOMB);
    Fire(0, 7);
    ExpectRest();
    // A bomb reaches two cells each way. From (0, 7) in the top left corner that leaves columns 0
    // to 2 and rows 5 to 7.
    EXPECT_EQ(GetMownCells(), GetBox(0, 5, 2, 7));
}

TEST_F(PowerupsTest, BlastHasFadedWhenTheBombGoes)
{
    LoadField(7, 7);
    Put(3, 3, PieceType::BOMB);
    Fire(3, 3);
    const Ref<Bomb> bomb = World::First<Bomb>();
    ASSERT_TRUE(bomb);
    // Starts at 1, so the check can't pass without a reading. The loop keeps the ring's alpha from
    // the last frame in which the bomb existed, and that must be 0.
    float light = 1;
    for (; bomb; Step())
        light = bomb->GetObject().FindChild("Halo/Ring")->Get<SpriteRenderer>()->Tint.A;
    EXPECT_EQ(light, 0);
}

TEST_F(PowerupsTest, PowerupsSetEachOtherOff)
{
    LoadField(7, 7);
    Put(3, 3, PieceType::ROCKET_HORIZONTAL);
    Put(6, 3, PieceType::ROCKET_VERTICAL);
    Fire(3, 3);
    ExpectRest();
    // The first rocket runs along row 3 into the one at (6, 3), which then clears column 6.
    EXPECT_EQ(GetMownCells(), Join(GetBox(0, 3, 6, 3), GetBox(6, 0, 6, 6)));
}

TEST_F(PowerupsTest, HelicopterStrikesAroundItAndOnceAtItsTarget)
{
    LoadField(9, 9);
    Put(4, 4, PieceType::HELICOPTER);
    Fire(4, 4);
    ExpectRest();
    const Cells start = Join(GetBox(3, 4, 5, 4), GetBox(4, 3, 4, 5));
    const Cells mown = GetMownCells();
    EXPECT_TRUE(Includes(mown, start));
    // Five cells around the start and one more: the target has to be a cell that the take-off
    // didn't already mow.
    EXPECT_EQ(mown.size(), start.size() + 1);
}

TEST_F(PowerupsTest, DiscoBallTakesAllPiecesOfTheColourItWasSwappedWith)
{
    LoadField(6, 6);
    Put(2, 2, PieceType::DISCO);
    const PieceType color = At(3, 2).Piece->GetPieceType();
    // Looked up before the swap, while the pieces still have their colour and place. The swap
    // moves the coloured piece to (2, 2) and the ball to (3, 2), and both cells are mown.
    Cells hunted = FindPieces(color);
    Swap(2, 2, 3, 2);
    hunted.erase({3, 2}); // where the ball now stands
    hunted.insert({2, 2});
    hunted.insert({3, 2});
    ExpectRest();
    EXPECT_EQ(GetMownCells(), hunted);
}

TEST_F(PowerupsTest, TwoDiscoBallsHuntDifferentColours)
{
    LoadField(6, 6);
    BurstsDataManager& bursts = *BurstsDataManager::Instance;
    const PieceType first = bursts.GetMostNumerousPieceColor();
    // Marks the colour as taken, so the next search passes over it and gives the second most
    // numerous.
    bursts.AddTargetedDiscoColor(first);
    const PieceType second = bursts.GetMostNumerousPieceColor();
    EXPECT_NE(second, first);
    EXPECT_GE(FindPieces(first).size(), FindPieces(second).size());
    for (const PieceType color :
         {PieceType::BLUE, PieceType::GREEN, PieceType::YELLOW, PieceType::RED, PieceType::PURPLE})
        bursts.AddTargetedDiscoColor(color);
    // With the five colours taken there is nothing left to hunt, and NONE says so.
    EXPECT_EQ(bursts.GetMostNumerousPieceColor(), PieceType::NONE);
}

TEST_F(PowerupsTest, HelicoptersShareTheWorkOut)
{
    LoadField(5, 5);
    BurstsDataManager& bursts = *BurstsDataManager::Instance;
    Tile* tile = &At(1, 1);
    bursts.AddHelicopterTarget(tile, PieceType::RED);
    bursts.AddHelicopterTarget(tile, PieceType::RED);
    EXPECT_EQ(bursts.GetNumHelicoptersTargeting(tile), 2);
    bursts.RemoveHelicopterTarget(tile, PieceType::RED);
    // Tiles and colours are counted apart. After two reservations and these two removals, red is
    // at 0, while the tile at (1, 1) lost only the one that named it and stays at 1.
    bursts.RemoveHelicopterTarget(&At(2, 2), PieceType::RED); // was never reserved, but its colour lets go
    EXPECT_EQ(bursts.GetNumHelicoptersTargeting(tile), 1);
    EXPECT_EQ(bursts.GetNumHelicoptersTargetingColor(PieceType::RED), 0);
}

TEST_F(PowerupsTest, OnlyALoneDiscoBallIsNoCombination)
{
    LoadField(5, 5);
    // The answer is false when a disco ball meets a plain colour or nothing. Two plain pieces also
    // give true, so true alone doesn't mean that a ball is involved.
    const struct
    {
        PieceType Moved, Swapped;
        bool IsCombo;
    } moves[] = {{PieceType::DISCO, PieceType::RED, false},  {PieceType::RED, PieceType::DISCO, false},
                 {PieceType::DISCO, PieceType::NONE, false}, {PieceType::DISCO, PieceType::BOMB, true},
                 {PieceType::DISCO, PieceType::DISCO, true}, {PieceType::RED, PieceType::BLUE, true}};
    for (const auto& move : moves)
    {
        Put(0, 0, move.Moved);
        EXPECT_EQ(BurstsDataManager::Instance->IsDiscoCombo(*At(0, 0).Piece, move.Swapped), move.IsCombo)
            << NameOf(move.Moved) << " onto " << NameOf(move.Swapped);
    }
}

// --- The fifteen pairs, swapped from (3, 4) onto (4, 4) -------------------------------------------------------------

namespace
{
class PairsTest : public PowerupsTest
{
protected:
    // The cells that a helicopter strikes on take-off, centred on (4, 4), where the swap ends.
    static inline const Cells Cross = {{3, 4}, {4, 4}, {5, 4}, {4, 3}, {4, 5}};

    // Loads a new field each time, so several calls in one test don't mix their mown cells.
    Cells FirePair(PieceType moved, PieceType other)
    {
        LoadField(9, 9);
        Put(3, 4, moved);
        Put(4, 4, other);
        Swap(3, 4, 4, 4);
        ExpectRest();
        return GetMownCells();
    }
};

constexpr PieceType Rockets[] = {PieceType::ROCKET_HORIZONTAL, PieceType::ROCKET_VERTICAL};
}

TEST_F(PairsTest, TwoRocketsClearARowAndAColumn)
{
    // The cross runs through (4, 4), where the moved piece lands, whichever way the two rockets
    // point.
    const Cells expected = Join(GetBox(0, 4, 8, 4), GetBox(4, 0, 4, 8));
    EXPECT_EQ(FirePair(Rockets[0], Rockets[0]), expected);
    EXPECT_EQ(FirePair(Rockets[0], Rockets[1]), expected);
    EXPECT_EQ(FirePair(Rockets[1], Rockets[1]), expected);
}

TEST_F(PairsTest, TwoBombsClearFourCellsAround)
{
    // Four cells each way from (4, 4) is exactly 0 to 8, the whole field.
    EXPECT_EQ(FirePair(PieceType::BOMB, PieceType::BOMB), GetBox(0, 0, 8, 8));
}

TEST_F(PairsTest, RocketAndBombClearThreeRowsAndThreeColumns)
{
    const Cells expected = Join(GetBox(0, 3, 8, 5), GetBox(3, 0, 5, 8));
    for (const PieceType rocket : Rockets)
    {
        EXPECT_EQ(FirePair(rocket, PieceType::BOMB), expected);
        EXPECT_EQ(FirePair(PieceType::BOMB, rocket), expected);
    }
}

TEST_F(PairsTest, TwoHelicoptersSendThree)
{
    const Cells mown = FirePair(PieceType::HELICOPTER, PieceType::HELICOPTER);
    EXPECT_TRUE(Includes(mown, Cross));
    // Five cells for the cross and one for each of three helicopters, so they must choose
    // different targets outside the cross.
    EXPECT_EQ(mown.size(), Cross.size() + 3);
}

TEST_F(PairsTest, HelicopterCarriesTheOtherPowerupWhereItHelpsMost)
{
    for (const PieceType cargo : {PieceType::ROCKET_HORIZONTAL, PieceType::ROCKET_VERTICAL, PieceType::BOMB})
    {
        const Cells mown = FirePair(PieceType::HELICOPTER, cargo);
        EXPECT_TRUE(Includes(mown, Cross));
        // The target is not fixed, so this lists each result that would be right. A rocket may
        // clear one of nine rows or columns. A bomb's centre lies between 2 and 6 both ways, where
        // its five by five cells fit on the board. The mown cells must equal one of these joined
        // with the cross, with nothing extra.
        std::vector<Cells> possible;
        for (int place = 0; place < 9; ++place)
        {
            if (cargo == PieceType::ROCKET_HORIZONTAL)
                possible.push_back(GetBox(0, place, 8, place));
            if (cargo == PieceType::ROCKET_VERTICAL)
                possible.push_back(GetBox(place, 0, place, 8));
        }
        for (int x = 2; cargo == PieceType::BOMB && x < 7; ++x)
            for (int y = 2; y < 7; ++y)
                possible.push_back(GetBox(x - 2, y - 2, x + 2, y + 2));
        EXPECT_TRUE(std::ranges::any_of(possible, [&](const Cells& cells) { return mown == Join(cells, Cross); }))
            << NameOf(cargo) << " mowed " << mown.size() << " cells";
    }
}

TEST_F(PairsTest, DiscoBallTurnsItsColourIntoTheOtherPowerup)
{
    for (const PieceType powerup :
         {PieceType::ROCKET_HORIZONTAL, PieceType::ROCKET_VERTICAL, PieceType::BOMB, PieceType::HELICOPTER})
    {
        LoadField(9, 9);
        Put(3, 4, PieceType::DISCO);
        Put(4, 4, powerup);
        // Asked after the two powerups are placed and before the swap, so that it names the colour
        // the ball is about to pick.
        Cells hunted = FindPieces(BurstsDataManager::Instance->GetMostNumerousPieceColor());
        std::erase_if(hunted, [](auto cell) { return cell.first == 3 && cell.second > 4; }); // they fall first
        Swap(3, 4, 4, 4);
        ExpectRest();
        const Cells mown = GetMownCells();
        Cells missed;
        // Collects the hunted cells that were not mown, so a failure prints just those.
        std::ranges::set_difference(hunted, mown, std::inserter(missed, missed.end()));
        EXPECT_EQ(missed, Cells{}) << NameOf(powerup);
        // The 2 stands for the swapped cells. More than that shows that the changed pieces went
        // off as powerups and didn't merely vanish.
        EXPECT_GT(mown.size(), hunted.size() + 2) << NameOf(powerup);
    }
}

TEST_F(PairsTest, TwoDiscoBallsSweepAFullBoardOneStepAFrame)
{
    LoadField(9, 11);
    Put(3, 4, PieceType::DISCO);
    Put(4, 4, PieceType::DISCO);
    Swap(3, 4, 4, 4);

    std::vector<std::size_t> reached;
    // Stops when all 99 cells are mown, or after 300 frames so that a sweep that gets stuck fails
    // and doesn't hang.
    for (int frame = 0; frame < 300 && GetMownCells().size() < 99; ++frame)
    {
        const std::size_t before = GetMownCells().size();
        Step();
        // Frames without change are left out, so the wait before the sweep doesn't matter, but two
        // steps in one frame would skip a number. The fifth step shows the edges: a full diamond
        // has 61 cells, and three of them lie outside the board, which gives 58.
        if (const std::size_t after = GetMownCells().size(); after != before)
            reached.push_back(after);
    }
    // From (4, 4) the last corner is 4 + 6 steps away; the ball's own cell comes first.
    EXPECT_EQ(reached, (std::vector<std::size_t>{1, 5, 13, 25, 41, 58, 73, 85, 93, 97, 99}));
    // Matching comes back on for the refill, so the board settles as it would in play and must
    // then offer a move.
    Automatcher::Instance->SetEnabled(true);
    ExpectRest();
    EXPECT_TRUE(NoMovesRemainingCalculator::Instance->HasMovesRemaining());
}
}
