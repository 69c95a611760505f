/*
 * Sets the streak stat on the player, starts a win-streak display the way the main menu or a
 * finished level does, and reads back what it shows. There are two displays: a slider bar with
 * label and gifts, and a row of steps with a marker. After a level the display goes from
 * PreviousStreak, held by the shared WinStreakManager instance, to the present stat, so both are
 * set before InitFromGame. UpdateProgressBar then starts the movement and Step lets the frames
 * pass.
 */
#include "engine/interface/Text.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Canvas.h"
#include "game/common/ui/PlayerTest.h"

#include "game/common/progression/StatDescriptions.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/menu/streak/WinStreakAlternateProgressBarUI.h"
#include "game/menu/streak/WinStreakProgressBarUI.h"

namespace
{
// A manager that can be created as a component, with both bonus calls empty, so the tests can
// supply PreviousStreak without goods being handed out.
class Streaks : public Common::WinStreakManager
{
public:
    bool UseAlternateSystem() const override { return false; }
    void GiveStreakBonus() override {}
    void DoDelayedStreakBonus() override {}
};

class WinStreakTest : public PlayerTest
{
protected:
    Common::WinStreakProgressBarUI* Bar = nullptr;

    WinStreakTest()
    {
        Object& display = Object::Create("Display");
        display.Add<Rectangle>();
        display.Add<Canvas>();
        Bar = Object::Create(*Template::Find("streak/bar"), &display).Get<Common::WinStreakProgressBarUI>();
        Player().SetLevelsCompleted("Match3", 100);
    }
    static void SetStreak(int wins) { Player().SetInt(Common::StatDescriptions::BONUS_WIN_STREAK, wins); }
    std::string GetLabel() const { return Bar->GetObject().FindChild("ProgressBar/Label")->Get<Text>()->Content; }
    float GetFill() const { return Bar->GetObject().FindChild("ProgressBar")->Get<Slider>()->Value; }
    // Gives the index of the first active child of Gifts, or -1 when none is active. Index 0 is a
    // real answer: it is what an empty streak shows.
    int GetGift() const
    {
        for (const Object* gift : Bar->GetObject().FindChild("Gifts")->GetChildren())
            if (gift->IsActive())
                return gift->GetSiblingIndex();
        return -1;
    }
};
}

REGISTER_COMPONENT(Streaks)

TEST_F(WinStreakTest, AStreakBeyondTheLargestGiftShowsThatOne)
{
    // Five wins against a largest step of three: label, fill and gift all stop at 3.
    SetStreak(5);
    Bar->InitFromMainMenu(true, nullptr, true);
    EXPECT_EQ(GetLabel(), "3/3");
    EXPECT_EQ(GetFill(), 3);
    EXPECT_EQ(GetGift(), 3);
}

TEST_F(WinStreakTest, ALostLevelEmptiesTheBarBeforeThePlayersEyes)
{
    auto& streaks = Object::Create("Streaks").Add<Streaks>();
    // The display reads the previous streak through this shared pointer, so it must be set before
    // InitFromGame.
    Common::WinStreakManager::Instance = &streaks;
    streaks.PreviousStreak = 2;
    SetStreak(0);
    // The stat is already 0, yet the bar opens on the old streak, 2/3 and gift 2. It stays there
    // until UpdateProgressBar is called.
    Bar->InitFromGame(false, false, nullptr, false);
    EXPECT_EQ(GetLabel(), "2/3");
    EXPECT_EQ(GetGift(), 2);
    Bar->UpdateProgressBar();
    // After 15 frames the fill must lie strictly between 2 and 0, which proves that it slides and
    // doesn't jump. After 45 in all it has arrived, and label and gift with it.
    Step(15);
    EXPECT_GT(GetFill(), 0);
    EXPECT_LT(GetFill(), 2);
    Step(30);
    EXPECT_EQ(GetFill(), 0);
    EXPECT_EQ(GetLabel(), "0/3");
    EXPECT_EQ(GetGift(), 0);
}

TEST_F(WinStreakTest, TheDialogBehindFadesWhileTheBonusIsExplained)
{
    auto& dialog = Object::Create("Dialog").Add<CanvasGroup>();
    SetStreak(1);
    Bar->InitFromMainMenu(true, &dialog, true);
    Bar->OnOpenDescription();
    EXPECT_EQ(dialog.Alpha, 0);
    Object* description = World::Find("WinStreakDescription");
    ASSERT_TRUE(description);
    description->FindChild("Panel/Content/WinStreakOkButton")->Get<Button>()->Click();
    EXPECT_EQ(dialog.Alpha, 1);
    EXPECT_FALSE(description->IsActive());
}

TEST_F(WinStreakTest, TheMarkerStandsOnTheStepReachedAndFallsOffWhenTheStreakIsLost)
{
    Object& steps = Object::Create(*Template::Find("streak/steps"), Bar->GetObject().GetParent());
    auto& bar = *steps.Get<Common::WinStreakAlternateProgressBarUI>();
    const Object* marker = steps.FindChild("MarkerFrame");
    const Object* lost = steps.FindChild("Lost");
    // Seven wins are more than the steps there are, so the marker stands on the last one, Three.
    SetStreak(7);
    bar.InitFromMainMenu(false, nullptr, true);
    EXPECT_TRUE(marker->IsInside(*steps.FindChild("Three")));
    EXPECT_TRUE(steps.FindChild("Three/Behind/Glow/Light")->IsActive());

    auto& streaks = Object::Create("Streaks").Add<Streaks>();
    Common::WinStreakManager::Instance = &streaks;
    streaks.PreviousStreak = 1;
    SetStreak(2);
    bar.InitFromGame(true, false, nullptr, false);
    bar.UpdateProgressBar();
    Step(45);
    EXPECT_TRUE(marker->IsInside(*steps.FindChild("Two")));
    EXPECT_FALSE(lost->IsActive());

    // For a lost streak the change shows right after InitFromGame, without UpdateProgressBar: Lost
    // takes the marker's place at the step that was reached, here Two because PreviousStreak is 2.
    streaks.PreviousStreak = 2;
    SetStreak(0);
    bar.InitFromGame(false, false, nullptr, false);
    EXPECT_TRUE(lost->IsActive());
    EXPECT_FALSE(marker->IsActive());
    EXPECT_EQ(lost->GetPosition().X, steps.FindChild("Two")->GetPosition().X);
}
