/*
 * Checks the dialogs about lives: which of them opens, what a refill costs and gives, and that
 * leaving a dialog frees the popup queue. Each test takes lives from the player first, since the
 * dialogs decide by their number. Back counts the calls of OnOpenDialog, which lead the player on
 * to where he wanted to go.
 */
#include "game/common/ui/PlayerTest.h"

#include "game/common/progression/NewLivesTimerManager.h"
#include "game/shop/lives/FullLivesDialogController.h"
#include "game/shop/lives/InGameOutOfLivesDialogController.h"
#include "game/shop/lives/OutOfLivesDialogController.h"

namespace
{
class LivesDialogsTest : public PlayerTest
{
protected:
    // Its Calls add up through a whole test, so later checks include earlier calls.
    Listener& Back = Listener::Make();
};
}

TEST_F(LivesDialogsTest, RefillLeadsBackToWhereThePlayerWantedToPlay)
{
    auto& dialog = Make<Common::OutOfLivesDialogController>("dialogs/out_of_lives");
    dialog.OnOpenDialog = Back.AsAction();
    Player().UpdateLives("test", -5);
    dialog.OpenDialog();
    Click(dialog, "RefillLivesButton");
    EXPECT_EQ(Player().GetNumLives(), 5);
    // The refill cost 900 of the 1000 coins a game begins with. The 100 left are too few for the
    // second one below.
    EXPECT_EQ(Player().GetNumCoins(), 100);
    EXPECT_FALSE(dialog.IsDialogShowing());
    EXPECT_EQ(Back.Calls, 1);

    Player().UpdateLives("test", -1);
    dialog.TryOpenDialogOnButtonPress();
    Click(dialog, "RefillLivesButton"); // 800 coins short: to the shop
    EXPECT_EQ(Player().GetNumLives(), 4);
    EXPECT_FALSE(dialog.IsDialogShowing());
    EXPECT_EQ(Back.Calls, 1);
    EXPECT_FALSE(Popups.IsPopupOpen());
}

TEST_F(LivesDialogsTest, ARegrownLifeClosesOnlyAnOpenDialog)
{
    auto& dialog = Make<Common::OutOfLivesDialogController>("dialogs/out_of_lives");
    // Closing a dialog that isn't open must leave nothing behind that keeps it from opening
    // afterwards.
    dialog.CloseDialog();
    Player().UpdateLives("test", -5);
    dialog.OpenDialog();
    EXPECT_TRUE(Popups.IsPopupOpen());
    dialog.CloseDialog();
    EXPECT_FALSE(dialog.IsDialogShowing());
}

// Each of these once left the queue of popups waiting for ever.
TEST_F(LivesDialogsTest, EveryWayOutOfTheLevelsDialogCountsAsClosed)
{
    using Dialog = Common::InGameOutOfLivesDialogController;
    // One dialog for each way out, all sharing the same player and listener. RefillLives comes
    // last, so the five lives after the loop are its result.
    for (void (Dialog::*leave)() : {&Dialog::HideDialog, &Dialog::OpenShopDialog, &Dialog::RefillLives})
    {
        auto& dialog = Make<Dialog>("dialogs/level_out_of_lives");
        dialog.OnOpenDialog = Back.AsAction();
        Player().UpdateLives("test", -5);
        dialog.OpenDialog();
        EXPECT_TRUE(Popups.IsPopupOpen());
        (dialog.*leave)();
        EXPECT_FALSE(Popups.IsPopupOpen());
    }
    // Counted over all three ways out: two of them call back, one doesn't.
    EXPECT_EQ(Back.Calls, 2);
    EXPECT_EQ(Player().GetNumLives(), 5);
}

TEST_F(LivesDialogsTest, TheLivesCounterOpensTheDialogThatFits)
{
    auto& refill = Make<Common::OutOfLivesDialogController>("dialogs/out_of_lives");
    auto& full = Make<Common::FullLivesDialogController>("dialogs/full_lives");
    const auto press = [&]
    {
        // Both dialogs get the same press and each decides for itself. With all lives just the
        // full one opens, with one missing just the refill.
        refill.TryOpenDialogOnButtonPress();
        full.TryOpenDialogOnButtonPress();
    };
    press();
    EXPECT_FALSE(refill.IsDialogShowing());
    EXPECT_TRUE(full.IsDialogShowing());
    full.CloseDialog();

    Player().UpdateLives("test", -1);
    press();
    EXPECT_TRUE(refill.IsDialogShowing());
    EXPECT_FALSE(full.IsDialogShowing());
}
