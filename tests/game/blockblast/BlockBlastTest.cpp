/*
 * Checks the rules of tapping groups: what a group turns into, how neighbouring powerups combine,
 * what happens without a possible move, and how bubbles and chains behave. Further tests cover
 * goals, the shipped level files and the developer's panel. Boards come from rows of letters or
 * from JSON, and a tap goes straight to the click handler. Rows are written from top to bottom, so
 * the last string is y = 0.
 */
#include "game/match3/BoardTest.h"

#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "game/blockblast/BlockBlastHandlePlayerClicks.h"
#include "game/blockblast/BlockBlastInGameDebugController.h"
#include "game/blockblast/GameModeBlockBlast.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/consumables/ConsumableType.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"
#include "game/match3/matching/ReshuffleNotice.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/powerups/Bomb.h"
#include "game/match3/powerups/DiscoBall.h"
#include "game/match3/powerups/DiscoBomb.h"
#include "game/match3/powerups/RocketBomb.h"
#include "game/match3/powerups/RocketPair.h"

namespace BlockBlast
{
using Match3::GoalType;
using Match3::PieceType;

namespace
{
class BlockBlastTest : public Match3::BoardTest
{
protected:
    BlockBlastTest() : BoardTest("BlockBlast") {}

    static int GetMoves() { return GameModeBlockBlast::Instance->GetMovesRemaining(); }

    static void Tap(int x, int y)
    {
        // Skips the screen and asks the handler directly. The cast to a reference throws if the
        // scene has another kind of handler, so a wrong setup shows at once.
        dynamic_cast<BlockBlastHandlePlayerClicks&>(*Match3::HandlePlayerClicks::Instance).CheckMatch(At(x, y));
    }
    static int CountPieces(PieceType type)
    {
        // Tiles may be empty while pieces fall, so the piece is checked before its type is read.
        return static_cast<int>(std::ranges::count_if(GetBoard().GetAllTiles(), [&](const Ref<Match3::Tile>& tile)
                                                      { return tile->Piece && tile->Piece->GetPieceType() == type; }));
    }
    // The mark that the piece on this tile wears.
    static std::string GetEngraving(int x, int y)
    {
        // Gives the name of the first active child, or an empty string if none is active. The tile
        // must hold a piece.
        for (const Object* child : At(x, y).Piece->GetCurrentPieceVariant()->GetObject().GetChildren())
            if (child->IsActive())
                return child->Name;
        return "";
    }
};
}

TEST_F(BlockBlastTest, ALonePieceIsNoMove)
{
    LoadRows({".....", ".....", "..R..", "....."});
    Tap(2, 1);
    // The tap finds no group, so none of the 20 moves is spent.
    EXPECT_EQ(GetMoves(), 20);
    EXPECT_TRUE(GetBoard().IsBoardAtRest());
}

TEST_F(BlockBlastTest, TheSizeOfAGroupDecidesWhatItBecomesAndTheEngravingShowsItBefore)
{
    // Groups of 2 and 4 stay plain, 5 give a rocket, 7 (2 + 5) a bomb and 9 (4 + 5) a disco.
    // Becomes lists the accepted results: a rocket may point either way, and an empty list means
    // no powerup.
    struct
    {
        std::vector<std::string> Rows;
        const char* Engraving;
        std::vector<PieceType> Becomes;
    } const groups[] = {
        {{".....", ".....", ".....", "RR..."}, "Plain", {}},
        {{".....", ".....", ".....", "RRRR."}, "Plain", {}},
        {{".....", ".....", ".....", "RRRRR"}, "Rocket", {PieceType::ROCKET_HORIZONTAL, PieceType::ROCKET_VERTICAL}},
        {{".....", ".....", "RR...", "RRRRR"}, "Bomb", {PieceType::BOMB}},
        {{".....", ".....", "RRRR.", "RRRRR"}, "Disco", {PieceType::DISCO}},
    };
    for (const auto& group : groups)
    {
        SCOPED_TRACE(fmt::format("{} {}", group.Rows[2], group.Rows[3]));
        LoadRows(group.Rows);
        // Gives the pieces a frame to show the engraving that fits their group.
        Step();
        EXPECT_EQ(GetEngraving(0, 0), group.Engraving);
        Tap(0, 0);
        EXPECT_EQ(GetMoves(), 19);
        Step(30); // before anything can be dealt on top of it
        // A plain group leaves either a gap or an ordinary piece that has already dropped in, and
        // both are fine.
        if (group.Becomes.empty())
            EXPECT_TRUE(!At(0, 0).Piece || !At(0, 0).Piece->IsPowerup());
        else
            EXPECT_EQ(std::ranges::count(group.Becomes, At(0, 0).Piece->GetPieceType()), 1)
                << NameOf(At(0, 0).Piece->GetPieceType());
        StepUntilRest();
        ExpectFullAndInOrder();
    }
}

TEST_F(BlockBlastTest, TheTwoStrongestOfTouchingPowerupsCombine)
{
    // Sets the powerups side by side in row 1 from x = 0, so they touch and the tap on (0, 1) hits
    // the first of them.
    const auto place = [](std::initializer_list<PieceType> powerups)
    {
        int x = 0;
        for (const PieceType type : powerups)
            At(x++, 1).Piece->SetPieceType(type);
    };
    const struct
    {
        // An initializer_list merely points at its array. That array lives as long as combos
        // because the elements are aggregates filled in place; giving the struct a constructor
        // would break this.
        std::initializer_list<PieceType> Powerups;
        // Counts the objects that stand for the combination. A pair of rockets shows two
        // RocketPair objects, hence the division by 2. In the row of rocket, bomb and disco a
        // DiscoBall is expected although the rocket is the one tapped.
        int (*CountFired)();
    } combos[] = {
        {{PieceType::ROCKET_VERTICAL, PieceType::ROCKET_VERTICAL},
         [] { return int(World::All<Match3::RocketPair>().size()) / 2; }},
        {{PieceType::BOMB, PieceType::BOMB}, [] { return int(World::All<Match3::Bomb>().size()); }},
        {{PieceType::ROCKET_VERTICAL, PieceType::BOMB}, [] { return int(World::All<Match3::RocketBomb>().size()); }},
        {{PieceType::ROCKET_VERTICAL, PieceType::BOMB, PieceType::DISCO},
         [] { return int(World::All<Match3::DiscoBall>().size()); }},
        {{PieceType::DISCO, PieceType::DISCO}, [] { return int(World::All<Match3::DiscoBomb>().size()); }},
    };
    for (const auto& combo : combos)
    {
        SCOPED_TRACE(NameOf(*combo.Powerups.begin()));
        LoadRows({"......", "......", "......", "......"});
        place(combo.Powerups);
        Tap(0, 1);
        EXPECT_EQ(GetMoves(), 19);
        int fired = 0;
        for (int frame = 0; frame < 60; ++frame)
        {
            Step();
            // The objects come and go within the 60 frames, so the highest count is kept. It must
            // be 1: none means that nothing combined, and more means that it fired twice at the
            // same time.
            fired = std::max(fired, combo.CountFired());
        }
        EXPECT_EQ(fired, 1);
        StepUntilRest();
        ExpectFullAndInOrder();
    }
}

TEST_F(BlockBlastTest, ABoardWithoutAGroupIsDealtAnewUntilItHasOneOnceThePlayerHasReadWhy)
{
    // A chequered board: no two neighbours share a colour, and each colour has 8 pieces.
    LoadRows({"RGRG", "GRGR", "RGRG", "GRGR"});
    for (int frame = 0; frame < 240 && !Match3::ReshuffleNotice::IsBeingRead(); ++frame)
        Step();
    // While the notice is being read the pieces must lie still, so the position is compared 40
    // frames later.
    const Match3::Piece& piece = *At(0, 0).Piece;
    const Vector2 place = piece.GetObject().GetPosition();
    Step(40);
    EXPECT_EQ(piece.GetObject().GetPosition(), place);
    EXPECT_TRUE(Match3::ReshuffleNotice::IsBeingRead());
    Step(120);
    EXPECT_TRUE(Match3::NoMovesRemainingCalculator::Instance->HasMovesRemaining());
    // Still 8 reds, so the pieces were moved about and not replaced by new ones.
    EXPECT_EQ(CountPieces(PieceType::RED), 8);
    ExpectFullAndInOrder();
}

// No deal can bring two of these together.
TEST_F(BlockBlastTest, WhereNoDealHelpsAPieceChangesItsColour)
{
    // One red and one blue on two tiles differ in either order, so reshuffling alone would go on
    // without end.
    Load(R"({"Width": 2, "Height": 1, "TotalMoves": 5, "AvailableGems": ["RED", "BLUE"],
        "SpecifiedPieces": [{"PieceType": "RED"}, {"PieceType": "BLUE", "PositionX": 1}],
        "Goals": [{"_goalType": 3, "_threshold": 100}]})");
    Step(120);
    EXPECT_EQ(At(0, 0).Piece->GetPieceType(), At(1, 0).Piece->GetPieceType());
}

TEST_F(BlockBlastTest, ABubblePopsWithThePieceBelowItAndBouncesWithoutOne)
{
    Load(R"({"Width": 4, "Height": 1, "TotalMoves": 5, "AvailableGems": ["RED", "BLUE"],
        "SpecifiedPieces": [{"PieceType": "RED"}, {"PieceType": "RED", "PositionX": 1}, {"PieceType": "BLUE", "PositionX": 2}],
        "EmptyAtStartTiles": [{"PositionX": 3}],
        "Obstacles": [{"ObstacleType": "BUBBLE", "PositionX": 1}, {"ObstacleType": "BUBBLE", "PositionX": 3}],
        "Goals": [{"_goalType": 13, "_threshold": 2}]})");
    // Tile 3 has a bubble but no piece, and a hit there must leave the bubble whole.
    At(3, 0).MatchObstacles(GameModeBlockBlast::Instance, 1);
    EXPECT_TRUE(At(3, 0).HasObstacle());
    // Tiles 0 and 1 are the red pair, so the bubble on 1 goes with its piece. The count is 1
    // because the one on tile 3 is still there.
    Tap(0, 0);
    Step(30);
    EXPECT_FALSE(At(1, 0).HasObstacle());
    EXPECT_EQ(Match3::GoalsManager::Instance->GetCurrentVal(GoalType::BUBBLE, PieceType::NONE), 1);
}

TEST_F(BlockBlastTest, AChainedPieceMakesItsGroupLargerAndStays)
{
    std::string pieces;
    for (int x = 0; x < 5; ++x)
        pieces += fmt::format(R"({}{{"PieceType": "RED", "PositionX": {}}})", x ? "," : "", x);
    Load(fmt::format(R"({{"Width": 5, "Height": 1, "TotalMoves": 5, "AvailableGems": ["BLUE", "GREEN"],
        "SpecifiedPieces": [{}], "Obstacles": [{{"ObstacleType": "CHAIN", "PositionX": 4, "HitsRemaining": 2}}],
        "Goals": [{{"_goalType": 3, "_threshold": 100}}]}})",
                     pieces));
    // Held by reference so that the check below can tell the same piece from a new one in its
    // place, and notice if it was destroyed.
    const Ref<Match3::Piece> chained = At(4, 0).Piece;
    Tap(0, 0);
    Step(30);
    // Five reds make a rocket, four would stay plain, so a powerup here proves that the chained
    // piece was counted. New pieces are blue or green and can't have joined in.
    EXPECT_TRUE(At(0, 0).Piece->IsPowerup());
    EXPECT_TRUE(chained && At(4, 0).Piece == chained);
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(BlockBlastTest, ALevelOfCoinsEndsOnlyWithItsLastMove)
{
    Load(R"({"Width": 5, "Height": 5, "TotalMoves": 5, "AvailableGems": ["RED", "BLUE"],
        "Goals": [{"_goalType": 12, "_threshold": 0}]})");
    GameModeBlockBlast& mode = *GameModeBlockBlast::Instance;
    // With a threshold of 0 nothing is left to collect and the player already counts as the
    // winner, yet goals must still be reported as remaining, or the level would stop before its
    // moves are used.
    EXPECT_TRUE(mode.HasGoalsRemaining());
    EXPECT_TRUE(mode.DidPlayerWin());
    EXPECT_FALSE(mode.GetRemainingGoals());
}

// Needs no scene: it reads the level files alone and compares what stands on the board with the
// goals.
TEST(BlockBlastLevels, EndWithTheLastPieceOfTheirGoal)
{
    constexpr int first = 21; // earlier ones forgive some that are left
    const std::map<std::string, GoalType> goalOf = {{"CRATE", GoalType::CRATE},   {"CRATE_2", GoalType::CRATE},
                                                    {"GRASS", GoalType::GRASS},   {"GRASS_2", GoalType::GRASS},
                                                    {"BUBBLE", GoalType::BUBBLE}, {"HONEY", GoalType::HONEY},
                                                    {"OYSTER", GoalType::OYSTER}};
    // Runs until the first number without a level, so a gap in the numbering would leave the
    // levels after it unread.
    for (int number = first; Common::LoadLevelConfig::HasLevel("BlockBlast", number); ++number)
    {
        const auto level = Common::LoadLevelConfig::LoadLevel<Match3::LevelConfigFile>("BlockBlast", number, "");
        ASSERT_TRUE(level) << number;
        std::map<GoalType, int> standing;
        const auto count = [&](const std::string& kind)
        {
            // Kinds that aren't in the table, such as plain colours, are passed over.
            if (const auto goal = goalOf.find(kind); goal != goalOf.end())
                ++standing[goal->second];
        };
        for (const auto& obstacle : level->Obstacles)
            count(obstacle.ObstacleType);
        for (const auto& piece : level->SpecifiedPieces)
            count(piece.PieceType);
        // A goal below the number on the board would end the level with some left: 10 crates need
        // a threshold of at least 10. For a goal type that wasn't counted, operator[] gives 0 and
        // the check passes.
        for (const Match3::LevelGoal& goal : level->Goals)
            EXPECT_GE(goal.GetThreshold(), standing[goal.GetGoalType()]) << number; // a bush brings more
    }
}

TEST_F(BlockBlastTest, TheDevelopersPanelLogsDownwardsAndLetsThePlayerGoOn)
{
    LoadRows({"...", "...", "..."});
    // The panel is hung below the scene's DeveloperTools object, so the level has to be loaded
    // first.
    Object::Create(*Asset<Template>("blockblast/developer_tools"), World::Find("DeveloperTools"));
    StepUntilPlayersTurn();
    auto& panel = *BlockBlastInGameDebugController::Instance;
    for (int line = 1; line <= 20; ++line)
        panel.LogMessage("", std::to_string(line), Common::MessageType::NONE);
    // A reference to the live list of children, inactive ones included in the search for the
    // ScrollView.
    const std::vector<Object*>& lines = panel.GetInChildren<ScrollView>(true)->Content->GetObject().GetChildren();
    // The panel keeps the newest 15 of 20 lines, so 1 to 5 are gone and the list runs from 6 at
    // the top to 20 at the bottom. The dash follows the empty sender.
    ASSERT_EQ(lines.size(), 15U);
    EXPECT_EQ(lines.front()->Get<Text>()->Content, "-6");
    EXPECT_EQ(lines.back()->Get<Text>()->Content, "-20");

    panel.OpenMagicFingerSelect();
    Match3::HandlePlayerClicks::Instance->SelectConsumable(static_cast<int>(Match3::ConsumableType::HAMMER));
    EXPECT_FALSE(Match3::HandlePlayerClicks::Instance->IsAtRest());
    // Opening the selection a second time must drop the chosen hammer; otherwise the click handler
    // would stay busy and the player couldn't go on.
    panel.OpenMagicFingerSelect();
    EXPECT_TRUE(Match3::HandlePlayerClicks::Instance->IsAtRest());
}
}
