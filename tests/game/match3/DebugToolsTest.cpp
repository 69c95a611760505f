/*
 * Tries the developer tools on a small board without matches: placing an obstacle, the message log
 * and the swipe distance. The panel is built from its template into the loaded scene, so each test
 * loads its rows before opening it. Results are read from the board, from the text objects in the
 * panel or from a static setting.
 */
#include "BoardTest.h"

#include "engine/core/Assets.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/match3/debug/DebugTools.h"
#include "game/match3/debug/Match3InGameDebugController.h"
#include "game/match3/input/GameDistanceMatch3Swiping.h"

namespace Match3
{
namespace
{
class DebugToolsTest : public BoardTest
{
protected:
    static Match3InGameDebugController& OpenPanel()
    {
        Object::Create(*Asset<Template>("match3/developer_tools"), World::Find("DeveloperTools"));
        // Gives the new panel a frame before its instance is used.
        Step();
        return *Match3InGameDebugController::Instance;
    }
};
}

TEST_F(DebugToolsTest, AnObstacleTakesThePlaceOfAPiece)
{
    LoadRows({"...", "...", "..."});
    const Ref<Piece> piece = At(1, 1).Piece;
    Object::Create("Tool").Add<DebugPlaceObstacle>().Run({1, 1}, ObstacleType::CRATE);
    Step();
    // The reference turns false once the piece is destroyed, so this tells a removed piece from
    // one that only lost its tile.
    EXPECT_FALSE(piece);
    EXPECT_FALSE(At(1, 1).Piece);
    EXPECT_TRUE(At(1, 1).HasObstacle(ObstacleType::CRATE));
}

TEST_F(DebugToolsTest, TheLogKeepsItsNewestFifteenLinesOnTop)
{
    LoadRows({"...", "...", "..."});
    Match3InGameDebugController& panel = OpenPanel();
    for (int line = 1; line <= 20; ++line)
        panel.LogMessage("", std::to_string(line), Common::MessageType::NONE);
    const std::vector<Object*>& lines = panel.GetInChildren<ScrollView>(true)->Content->GetObject().GetChildren();
    // Of twenty messages the first five have dropped out. The newest is on top, so the list runs
    // from 20 down to 6.
    ASSERT_EQ(lines.size(), 15U);
    // With an empty first argument only the dash stands before the message.
    EXPECT_EQ(lines.front()->Get<Text>()->Content, "-20");
    EXPECT_EQ(lines.back()->Get<Text>()->Content, "-6");
}

TEST_F(DebugToolsTest, ASwipeBecomesLongerAndShorter)
{
    LoadRows({"...", "...", "..."});
    Match3InGameDebugController& panel = OpenPanel();
    panel.IncreaseSwipeDistance();
    panel.IncreaseSwipeDistance();
    // The distance is static and not part of the panel, so this number depends on the value it had
    // before the test.
    EXPECT_FLOAT_EQ(GameDistanceMatch3Swiping::DISTANCE_FOR_SWIPE, 0.55f);
    panel.DecreaseSwipeDistance();
    panel.DecreaseSwipeDistance();
    // Two decreases take off 0.02 together, from 0.55 to 0.53.
    EXPECT_FLOAT_EQ(GameDistanceMatch3Swiping::DISTANCE_FOR_SWIPE, 0.53f);
}
}
