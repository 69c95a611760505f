/*
 * Checks the dialogs around a running level: the settings menu with its way out, the offer to
 * continue and the banner at the end. They are made from their templates, driven by their handlers
 * or by clicks, and given time with Step, as their animations run over frames. Listeners handed to
 * them as actions count what they report, so a test can tell a dialog that merely shows something
 * from one that has decided.
 */
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Toggle.h"
#include "engine/interface/Text.h"
#include "game/common/ui/PlayerTest.h"

#include "game/common/progression/StatDescriptions.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelframe/ContinueDialog.h"
#include "game/levelframe/EndGameAnimation.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/levelframe/QuitPanelController.h"

using Common::InGameSettingsMenuController;

REGISTER_COMPONENT(Listener)

namespace
{
class LevelMenuTest : public PlayerTest
{
protected:
    Listener& Quit = Listener::Make();
    Button* SettingsButton = nullptr;

    // The button has to exist before Init, which takes its rectangle as the place the menu stands
    // on. Each call makes a display, a button and a menu of its own, and SettingsButton then
    // points to the latest button.
    InGameSettingsMenuController& MakeMenu()
    {
        Object& display = Object::Create("Display");
        display.Add<Rectangle>();
        display.Add<Canvas>();
        Object& button = Object::Create("SettingsButton", &display);
        auto& place = button.Add<Rectangle>();
        SettingsButton = &button.Add<Button>();
        auto& menu = Make<InGameSettingsMenuController>("dialogs/level_settings");
        menu.Init(nullptr, 10, &place);
        menu.SetUp(Quit.AsAction());
        return menu;
    }
    // The streak is cached last, after the values it depends on are stored. With it, giving up
    // costs more than a life, and the dialogs ask once more.
    void WinTwice()
    {
        Player().SetLevelsCompleted("Match3", 100);
        Player().SetInt(Common::StatDescriptions::BONUS_WIN_STREAK, 2);
        Player().SetAndCacheWinStreaks();
    }
};
}

TEST_F(LevelMenuTest, OpensClosesAndWorksAgain)
{
    auto& menu = MakeMenu();
    menu.OnOpenSettings();
    EXPECT_TRUE(menu.IsOpen());
    EXPECT_FALSE(SettingsButton->IsInteractable); // while the buttons fly
    Step(90);
    EXPECT_TRUE(SettingsButton->IsInteractable);

    // The button must not stay locked after any order of presses. Opening during the closing is
    // ignored, so the menu ends closed; closing just three frames into the opening is obeyed.
    menu.OnCloseSettings();
    menu.OnOpenSettings(); // too early
    Step(60);
    EXPECT_FALSE(menu.IsOpen());
    EXPECT_TRUE(SettingsButton->IsInteractable);

    menu.OnOpenSettings();
    Step(3);
    menu.OnCloseSettings(); // in the middle of the opening
    Step(90);
    EXPECT_FALSE(menu.IsOpen());
    EXPECT_TRUE(SettingsButton->IsInteractable);
}

TEST_F(LevelMenuTest, StandsOnTheButtonThatIsStillOnItsWay)
{
    auto& menu = MakeMenu();
    const Object& column = *menu.GetObject().FindChild("Menu/Buttons");
    // Heights are measured from the settings button, not from the screen, so they stay the same
    // when the whole column moves along with it.
    const auto getHeight = [&](const char* name)
    { return column.FindChild(name)->GetPosition().Y - SettingsButton->GetObject().GetPosition().Y; };
    const float height = getHeight("QuitButton");
    // The button starts 300 below its place and moves on while the menu opens. The menu's own
    // button must cover it at each stop, and the quit button must keep its first distance; a
    // position taken once at opening would fail.
    SettingsButton->GetObject().SetPosition({0, -300});
    menu.OnOpenSettings();
    for (const float place : {-200.0f, -100.0f, 0.0f})
    {
        SettingsButton->GetObject().SetPosition({0, place});
        Step(3);
        EXPECT_NEAR(getHeight("SettingsMenuButton"), 0, 0.01);
        EXPECT_NEAR(getHeight("QuitButton"), height, 0.01);
    }
}

TEST_F(LevelMenuTest, MutesSoundsAndRemembersIt)
{
    auto& sounds = Object::Create("Sounds").Add<SoundManager::SoundManager>();
    auto& menu = MakeMenu();
    menu.OnOpenSettings();
    // The toggle is on when the music is off, so setting it mutes.
    menu.GetObject().FindChild("Menu/Buttons/MusicToggle")->Get<Toggle>()->Set(true);
    EXPECT_FALSE(sounds.IsMusicOn);
    EXPECT_TRUE(sounds.IsSoundEffectsOn);

    auto& nextLevel = MakeMenu();
    // The next level has a new menu, which must show what was chosen in the old one: music muted,
    // sounds not.
    EXPECT_TRUE(nextLevel.GetObject().FindChild("Menu/Buttons/MusicToggle")->Get<Toggle>()->IsOn);
    EXPECT_FALSE(nextLevel.GetObject().FindChild("Menu/Buttons/SoundToggle")->Get<Toggle>()->IsOn);
}

TEST_F(LevelMenuTest, LeavingIsConfirmedAgainWhereMoreThanALifeIsLost)
{
    auto& menu = MakeMenu();
    menu.OnOpenSettings();
    menu.OnClickQuit();
    Click(menu, "QuitConfirmButton");
    EXPECT_EQ(Quit.Calls, 1);

    WinTwice();
    // With the streak the same click no longer leaves: the first one shows what is lost, and the
    // second one quits.
    menu.OnClickQuit();
    Click(menu, "QuitConfirmButton");
    EXPECT_EQ(Quit.Calls, 1);
    const Object* gifts = menu.GetObject().FindChild("Menu/QuitPanel/Panel/Content/Others/Streak/Gifts");
    // The gifts are counted from zero, so a streak of two shows the one at index 1.
    EXPECT_FALSE(gifts->GetChildren()[0]->IsActive());
    EXPECT_TRUE(gifts->GetChildren()[1]->IsActive());
    Click(menu, "QuitConfirmButton");
    EXPECT_EQ(Quit.Calls, 2);
}

TEST_F(LevelMenuTest, ContinueOfferShowsWhatGivingUpCosts)
{
    auto& offer = Make<Common::ContinueDialog>("dialogs/continue");
    Listener& goOn = Listener::Make();
    Listener& shop = Listener::Make();
    WinTwice();
    offer.SetContinueCost(1900);
    offer.OpenDialog(goOn.AsAction(), Quit.AsAction(), shop.AsAction(), {});
    EXPECT_EQ(offer.GetObject().FindChild("Panel/Content/ContinueButton/Price/Amount")->Get<Text>()->Content, "1,900");
    EXPECT_EQ(offer.GetObject().FindChild("Coins/Number")->Get<Text>()->Content, "1,000");

    Click(offer, "ContinueButton");
    Click(offer, "ShopButton");
    EXPECT_EQ(goOn.Calls, 1);
    EXPECT_EQ(shop.Calls, 1);
    // The first refusal only shows the streak at stake; the second is reported as quitting.
    Click(offer, "GiveUpButton");
    EXPECT_EQ(Quit.Calls, 0);
    Click(offer, "GiveUpButton");
    EXPECT_EQ(Quit.Calls, 1);
}

TEST_F(LevelMenuTest, EndBannerReportsItsEndUnlessItIsSkipped)
{
    Listener& end = Listener::Make();
    // The reference turns false once the banner is destroyed, which is how the test sees that it
    // removed itself.
    Ref<Common::EndGameAnimation> banner = &Make<Common::EndGameAnimation>("dialogs/end_banner");
    banner->ShowWin(end.AsAction());
    Step(240);
    EXPECT_EQ(end.Calls, 1);
    EXPECT_FALSE(banner);

    banner = &Make<Common::EndGameAnimation>("dialogs/end_banner");
    banner->ShowLoss(end.AsAction());
    Step(180);
    EXPECT_EQ(end.Calls, 2);

    banner = &Make<Common::EndGameAnimation>("dialogs/end_banner");
    banner->ShowWin(end.AsAction());
    Step(30);
    // A skipped banner still goes away but reports nothing, so the count stays at the two from
    // before.
    banner->ForceEnd();
    Step(240);
    EXPECT_EQ(end.Calls, 2);
    EXPECT_FALSE(banner);
}
