/*
 * Checks what pressing Play costs in the stage select dialog: a life and the chosen booster, once,
 * and nothing if the level cannot start. The fixture readies a player and both dialogs and
 * switches the rocket on, so each test begins with five lives, one rocket and the dialog open.
 */
#include "engine/interface/Image.h"
#include "engine/interface/Toggle.h"
#include "../../common/ui/PlayerTest.h"

#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/SceneButtons.h"
#include "game/shop/lives/OutOfLivesDialogController.h"
#include "game/title/menu/StageSelectDialogController.h"

namespace
{
// The rocket is known and one is in stock.
class StageSelectTest : public PlayerTest
{
protected:
    Common::OutOfLivesDialogController& Refill;
    StageSelectDialogController* Dialog = nullptr;
    Toggle* Rocket = nullptr;

    StageSelectTest() : Refill(Make<Common::OutOfLivesDialogController>("dialogs/out_of_lives"))
    {
        // Levels and stock come before the dialog opens, so that it can offer the rocket.
        Player().SetLevelsCompleted("Match3", 6);
        Player().UpdateBoost(1, 1);
        Dialog = &Make<StageSelectDialogController>("dialogs/stage_select");
        Rocket = Dialog->GetObject().FindChild("Panel/Content/Boosters/BoosterToggle1")->Get<Toggle>();
        Dialog->OpenDialog();
        Rocket->Set(true);
    }
};
}

TEST_F(StageSelectTest, PlayTakesALifeAndTheChosenBoosterOnce)
{
    // The second click finds the level already starting and must not take another life or booster.
    Click(*Dialog, "StageSelectPlayButton");
    Click(*Dialog, "StageSelectPlayButton");
    EXPECT_EQ(Player().GetNumLives(), 4);
    EXPECT_EQ(Player().GetBoostCount(1), 0);
}

TEST_F(StageSelectTest, WithoutLivesNothingIsSpentAndTheDialogComesBack)
{
    // Takes all five lives, so Play leads to the refill dialog instead.
    Player().UpdateLives("test", -5);
    Click(*Dialog, "StageSelectPlayButton");
    EXPECT_EQ(Player().GetBoostCount(1), 1);
    EXPECT_FALSE(Dialog->IsDialogShowing());
    EXPECT_TRUE(Refill.IsDialogShowing());
    Click(Refill, "RefillLivesButton");
    EXPECT_TRUE(Dialog->IsDialogShowing());

    Rocket->Set(true); // still taken along after that detour
    Click(*Dialog, "StageSelectPlayButton");
    // The refill brought five lives, and this start takes one.
    EXPECT_EQ(Player().GetNumLives(), 4);
    EXPECT_EQ(Player().GetBoostCount(1), 0);
}

TEST_F(StageSelectTest, ALevelThatCannotBeOpenedCostsNothingAndPlayWorksAgain)
{
    Object::Create("loader").Add<Common::LoadingManager>();
    auto* play = Dialog->GetObject().GetAllInChildren<LoadGameSceneButton>().front();
    play->NextScene = static_cast<ScenesInBuild>(-1); // which there is not
    // Each try pays at once and has everything back within three frames. The second shows that
    // Play still works after a failure.
    for (int tries = 0; tries < 2; ++tries)
    {
        Rocket->Set(true);
        Click(*Dialog, "StageSelectPlayButton");
        EXPECT_EQ(Player().GetNumLives(), 4);
        EXPECT_EQ(Player().GetBoostCount(1), 0);
        Step(3);
        EXPECT_EQ(Player().GetNumLives(), 5);
        EXPECT_EQ(Player().GetBoostCount(1), 1);
    }
}
