/*
 * Takes a level through the editor and back: a file is written, loaded, saved and read again, then
 * a card is dragged with the pointer. The editor saves below the preferences folder, so that
 * folder is a temporary one for the length of the test. LoadLevelConfig is first pointed to the
 * input file and later to the saved one.
 */
#include "SolitaireLevelTest.h"
#include "TemporaryFolder.h"

#include "engine/device/Preferences.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/solitaire/editor/LevelEditor.h"

namespace Solitaire
{
TEST_F(SolitaireLevelTest, EditorKeepsTheLevelAndOpensWhatIsUncovered)
{
    const TemporaryFolder folder;
    ASSERT_TRUE(Preferences::Open(folder.GetPath()));
    LevelConfigFile level;
    level.DeckSize = 7;
    level.BoardCards = {Place(0, 2, 0, Card::Value::SIX), Place(0, 1.5f, 1, Card::Value::FIVE)};
    level.BoardCards[1].Rotation = -90;
    ASSERT_TRUE(level.SaveToFile(LevelFile()));
    Common::LoadLevelConfig::UseFile(GameModeSolitaire::GAME_MODE, LevelFile());

    World::LoadScene("SolitaireEditor", SceneMode::Single);
    Step();
    LevelEditor& editor = *World::All<LevelEditor>().front();
    editor.Load();
    // Loading twice must replace the cards, not add to them: two are expected below, not four.
    editor.Load();
    Step();
    editor.Save();

    Common::LoadLevelConfig::UseFile(GameModeSolitaire::GAME_MODE,
                                     Preferences::GetFolder() + "/StreamingAssets/Solitaire/Levels/Level1.qvconfig");
    const auto saved = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GameModeSolitaire::GAME_MODE, 1);
    ASSERT_TRUE(saved);
    EXPECT_EQ(7, saved->DeckSize);
    ASSERT_EQ(2u, saved->BoardCards.size());
    EXPECT_FALSE(saved->BoardCards[0].FaceUp);
    EXPECT_TRUE(saved->BoardCards[1].FaceUp);
    // The same angle in the range from 0 to 360: -90 + 360 = 270.
    EXPECT_NEAR(270, saved->BoardCards[1].Rotation, 0.01);
    EXPECT_EQ("FIVE", saved->BoardCards[1].CardType.Value);

    // The upper of two cards goes with the pointer.
    const auto toScreen = [](Vector2 point) { return Camera::GetMain()->WorldToScreen(point); };
    // The point lies on both cards, whose centres are at 2 and 1.5. The drag goes by (2, -3), so
    // the upper card moves from (0, 1.5) to (2, -1.5) and keeps its distance to the pointer.
    Input::Press(toScreen({0, 1.6f}));
    Step();
    Input::Move(toScreen({2, -1.4f}));
    Step();
    Input::Release(toScreen({2, -1.4f}));
    Step();
    const auto cards = editor.GetObject().GetAllInChildren<Card>();
    ASSERT_EQ(2u, cards.size());
    EXPECT_NEAR(2, cards[0]->GetObject().GetPosition().Y, 0.01);
    EXPECT_NEAR(2, cards[1]->GetObject().GetPosition().X, 0.01);
    EXPECT_NEAR(-1.5, cards[1]->GetObject().GetPosition().Y, 0.01);
}
}
