/*
 * Follows the gift of a finished streak through the level's closing dialog. A copy named
 * StreakGift flies from the given origin, and the gift in the panel stays hidden until it lands.
 */
#include "WorldTest.h"

#include "engine/interface/Canvas.h"
#include "game/match3/ending/LevelCompleteDialog.h"

namespace
{
class LevelCompleteDialogTest : public WorldTest
{
};
}

TEST_F(LevelCompleteDialogTest, TheGreatestGiftFliesIntoTheCelebrationOfItsStreak)
{
    Object& canvas = Object::Create("Canvas");
    canvas.Add<Canvas>();
    Object& dialog = Object::Create(*Template::Find("dialogs/level_complete"), &canvas);
    Object& origin = Object::Create("Earned", &canvas);
    origin.Add<Rectangle>();
    origin.SetPosition({300, -500});
    Step();

    dialog.Get<Match3::LevelCompleteDialog>()->ShowStreakMax(&origin, 1);
    const Object& gift = *dialog.FindChild("Panel/Content/StreakMax/Gift");
    EXPECT_FALSE(dialog.FindChild("Panel/Content/Celebration")->IsActive());
    // The flight begins between steps 55 and 65, so the flyer must be missing before and present
    // after.
    Step(55);
    EXPECT_FALSE(dialog.FindChild("StreakGift"));
    Step(10);
    ASSERT_TRUE(dialog.FindChild("StreakGift"));
    EXPECT_FALSE(gift.IsActive());
    Step(120);
    EXPECT_TRUE(gift.IsActive());
    EXPECT_FALSE(dialog.FindChild("StreakGift"));
}
