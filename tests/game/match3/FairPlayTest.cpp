/*
 * Puts a match-3 level into awkward moments and checks that the player neither loses a move nor
 * gets stuck. The tests load a board, drive it through the input handler, simulated presses or
 * direct calls on pieces, step some frames, and then read the move counter, the pieces or the
 * buttons. Game mode, input and goals are reached through their shared Instance, so cases that run
 * in a loop load a board anew before they begin.
 */
#include "BoardTest.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Button.h"
#include "engine/interface/Input.h"
#include "game/levelframe/items/PowerupShopPopup.h"
#include "game/levelframe/items/PowerupUI.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"
#include "game/match3/session/GameModeMatch3.h"

// A board never locks, never takes a move for nothing, and never gives one away.
namespace Match3
{
namespace
{
class FairPlay : public BoardTest
{
protected:
    static GameModeMatch3& GetMode() { return *GameModeMatch3::Instance; }
    static Match3HandlePlayerClicks& GetInput()
    {
        // A cast to a reference throws std::bad_cast if another kind of handler is in place.
        return dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);
    }
    static Vector2 ToPixel(const Tile& tile)
    {
        // Presses are given as screen points, so the tile's world position goes through the main
        // camera.
        return Camera::GetMain()->WorldToScreen(tile.GetObject().GetPosition());
    }
};

// A fragment of level JSON, to be set between a level's braces by fmt::format.
constexpr const char* Colors = R"("AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"])";
}

TEST_F(FairPlay, ASwapEndsWhenEitherPieceLeavesItOnTheWay)
{
    struct Case
    {
        const char* Name;
        // A plain function pointer is enough, because the lambdas below capture nothing.
        void (*Leave)(Piece&);
    };
    const Case cases[] = {
        {"broken from beside", [](Piece& piece) { piece.OnAdjacentTileMatched(PieceType::RED, nullptr); }},
        {"held by a powerup", [](Piece& piece) { piece.OnHold(true, nullptr); }},
        {"hit by a powerup", [](Piece& piece) {
             piece.OnExplodedByPowerup({0, 0}, nullptr, nullptr, 1, false);
         }}};
    for (const Case& one : cases)
        for (const bool coinLeads : {true, false})
        {
            SCOPED_TRACE(fmt::format("{}, {}", one.Name, coinLeads ? "leading" : "following"));
            LoadRows({".....", ".....", ".....", "....."});
            StepUntilPlayersTurn();
            // The coin is the piece that leaves the swap in every case; coinLeads decides whether
            // its tile is passed to Swap first or second.
            At(2, 1).Piece->SetPieceType(PieceType::COIN);
            const Ref<Piece> coin = At(2, 1).Piece;
            const Ref<Piece> other = At(3, 1).Piece;
            GetInput().Swap(coinLeads ? At(2, 1) : At(3, 1), coinLeads ? At(3, 1) : At(2, 1));
            Step(3);
            one.Leave(*coin);
            Step(6); // as long as it has been on its way, and before anything falls
            ASSERT_TRUE(other && other->IsAtRest());
            EXPECT_EQ(other->Tile, &At(3, 1));
            EXPECT_EQ(GetMode().GetMovesRemaining(), 20);
            // 20 - 19 leaves one move. A swap still counted as under way would use that one up,
            // and the next check would fail.
            GetMode().AddMovesRemaining(-19);
            EXPECT_TRUE(GetMode().HasMovesRemaining()); // none is thought to be under way
        }
}

TEST_F(FairPlay, APieceThatWaitsOverAHoleIsNoPartner)
{
    // Cell 2 1 is missing but holds a spawner, so once 2 0 has been refilled the next piece waits
    // in the hole above it.
    Load(fmt::format(R"({{"Width": 3, "Height": 2, {}, "MissingTiles": [{{"PositionX": 2, "PositionY": 1}}],
                         "OnBoardPieceSpawners": [{{"PositionX": 2, "PositionY": 1}}],
                         "Goals": [{{"_goalType": 3, "_threshold": 1000}}]}})",
                     Colors));
    Remove(2, 0);
    Step(120);
    const Piece* waiting = At(2, 1).Piece;
    ASSERT_TRUE(waiting && waiting->IsSpawningOrServing());
    At(2, 1).Piece->SetPieceType(PieceType::RED);
    // The lower row becomes red, red, blue, with the waiting red above the blue. Swapping those
    // two would line up three reds, and no other swap makes a match, so the answer depends on the
    // hole alone.
    for (const auto& [x, y, color] : {std::tuple{0, 0, PieceType::RED},
                                      {1, 0, PieceType::RED},
                                      {2, 0, PieceType::BLUE},
                                      {0, 1, PieceType::GREEN},
                                      {1, 1, PieceType::YELLOW}})
        At(x, y).Piece->SetPieceType(color);
    EXPECT_FALSE(NoMovesRemainingCalculator::Instance->HasMovesRemaining());
    // A powerup in the hole must not pass for a move either.
    At(2, 1).Piece->SetPieceType(PieceType::BOMB);
    EXPECT_FALSE(NoMovesRemainingCalculator::Instance->HasMovesRemaining());
}

TEST_F(FairPlay, LiftingTheFingerFromAPowerupThatHasGoneOffCostsNothing)
{
    for (const PieceType powerup : {PieceType::BOMB, PieceType::HELICOPTER, PieceType::ROCKET_HORIZONTAL})
    {
        SCOPED_TRACE(NameOf(powerup));
        LoadRows({".....", ".....", ".....", "....."});
        StepUntilPlayersTurn();
        Tile& tile = At(2, 1);
        tile.Piece->SetPieceType(powerup);
        Input::Press(ToPixel(tile));
        // The press has to be taken in before the powerup goes off, otherwise the release below
        // would have nothing to end. The assertion makes sure of that.
        Step();
        ASSERT_FALSE(GetInput().IsAtRest());
        tile.Piece->OnExplodedByPowerup({0, 0}, nullptr, nullptr, 1, false);
        Input::Release(ToPixel(tile));
        Step(2);
        EXPECT_EQ(GetMode().GetMovesRemaining(), 20);
    }
}

TEST_F(FairPlay, NoPieceIsInvisibleOrStandsWhereNoneFits)
{
    // The level asks for what cannot be: gem names that stand for no colour, a bomb on a missing
    // cell and another where a crate stands.
    Load(R"({"Width": 6, "Height": 6, "AvailableGems": ["BLUE", "none", "GREEN", "YELLOW", "NONE", "RED"],
             "MissingTiles": [{"PositionX": 1, "PositionY": 1}],
             "Obstacles": [{"PositionX": 2, "PositionY": 1, "ObstacleType": "CRATE_2"}],
             "SpecifiedPieces": [{"PositionX": 1, "PositionY": 1, "PieceType": "BOMB"},
                                 {"PositionX": 2, "PositionY": 1, "PieceType": "BOMB"},
                                 {"PositionX": 3, "PositionY": 1, "PieceType": "VASE"}],
             "Goals": [{"_goalType": 3, "_threshold": 1000}]})");
    // Looked at before the first step, so that falling pieces cannot change the answer.
    EXPECT_FALSE(At(1, 1).Piece);
    EXPECT_FALSE(At(2, 1).Piece);
    StepUntilRest();
    // Goes through the world's pieces instead of the tiles, so one that no tile refers to is
    // checked as well.
    for (const Piece* piece : World::All<Piece>())
    {
        EXPECT_NE(piece->GetPieceType(), PieceType::NONE);
        EXPECT_TRUE(piece->GetCurrentPieceVariant());
    }
}

TEST_F(FairPlay, AfterTheLastGoalNothingCanBePressedAndWhatIsOpenCloses)
{
    const auto win = []
    {
        // One call reaches the goal, so the level is won at a chosen moment without any move being
        // played.
        GoalsManager::Instance->Increment(GoalType::GEMS_RED, PieceType::NONE, 1000);
        Step(90); // menus fly out
    };
    const auto expectNothingToPress = []
    {
        // Asks each button in the world, not just those of the menu under test, and names the one
        // that fails.
        for (const Button* button : World::All<Button>())
            EXPECT_FALSE(button->MayBeUsed()) << button->GetObject().Name;
    };
    const std::vector<std::string> rows{"......", "......", "......", "......"};

    LoadRows(rows);
    StepUntilPlayersTurn();
    Common::InGameSettingsMenuController::Instance->OnOpenSettings();
    Step(60);
    Common::InGameSettingsMenuController::Instance->OnClickQuit();
    win();
    EXPECT_FALSE(Common::InGameSettingsMenuController::Instance->IsOpen());
    expectNothingToPress();

    LoadRows(rows);
    StepUntilPlayersTurn();
    // The second round wins with the shop open; the popup has to be gone afterwards, not just out
    // of use.
    World::All<Common::PowerupUI>().front()->OpenShop();
    ASSERT_FALSE(World::All<Common::PowerupShopPopup>().empty());
    win();
    EXPECT_TRUE(World::All<Common::PowerupShopPopup>().empty());
    expectNothingToPress();

    LoadRows(rows);
    StepUntilPlayersTurn();
    GetInput().SelectConsumable(1);
    // Makes sure that the win really comes while a consumable is selected.
    ASSERT_EQ(GetInput().GetInputState(), "CONSUMABLE_SELECTED");
    win();
    expectNothingToPress();
    // The lock must not outlast the level: after a reload at least one button works again. This
    // also shows that the checks above do not pass for want of buttons.
    EndGameManager::Instance->Hide();
    GetMode().ReloadGame();
    StepUntilPlayersTurn();
    EXPECT_TRUE(std::ranges::any_of(World::All<Button>(), &Button::MayBeUsed));
}
}
