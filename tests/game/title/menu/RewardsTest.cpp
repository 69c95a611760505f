/*
 * Loads the real main menu and plays through its rewards: flying icons, the chest of a completed
 * area, travelling on, and the jam session's bar and box. Tests set the player's progress first,
 * open the menu, then click objects by name and step through the animations. Payments are checked
 * on the player, and what the menu shows is read from its labels, because the two change at
 * different times.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/rewards/FlyToTargetUI.h"
#include "game/menu/rewards/RewardUIManager.h"
#include "game/title/areas/TravelButton.h"
#include "game/title/areas/TravelManager.h"
#include "game/title/menu/JamSessionDialogController.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"
#include "game/title/progression/ZQTProgressionHandler.h"

namespace
{
// A player who comes to the real main menu.
class RewardsTest : public WorldTest
{
protected:
    static constexpr int Second = 60; // in frames

    RewardsTest()
    {
        Preferences::DeleteAll();
        Object::Create(*Template::Find("boot/progression"));
    }

    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }
    // Left out of the constructor so that a test can set the progress the menu is to find when it
    // loads.
    static void OpenMenu()
    {
        World::LoadScene("MainMenuScene", SceneMode::Additive);
        Step(2);
    }
    static void Click(const std::string& name)
    {
        const Object* button = World::Find(name);
        // ASSERT leaves only this helper, so a missing button fails the test but the lines after
        // the call still run.
        ASSERT_TRUE(button) << name;
        button->Get<Button>()->Click();
    }
    static std::string Read(const std::string& label) { return World::Find(label)->Get<Text>()->Content; }
    // Steps one frame before it looks, so each call also moves the animations on.
    static bool MenuAnswers()
    {
        Step();
        return Common::MainMenuInputController::Instance->IsInputEnabled;
    }
};
}

TEST_F(RewardsTest, WhatCannotFlyIsRefusedAndCallsNobody)
{
    OpenMenu();
    Common::RewardUIManager& rewards = *Common::RewardUIManager::Instance;
    Object& owner = Object::Create("Owner");
    // The menu brings icons of its own, so the end is compared with this number and not with zero.
    const std::size_t icons = World::All<Common::FlyToTargetUI>().size(); // of the shop
    int calls = 0;
    Action<> done;
    done.Add(&owner, [&calls] { ++calls; });
    // The callback goes with a reward that is refused, so it must never run.
    EXPECT_FALSE(rewards.SpawnCoinReward("nowhere", 5, {}, std::move(done), {}, nullptr, true));
    EXPECT_FALSE(rewards.SpawnReward("default", Common::RewardType::COIN, 5));
    EXPECT_FALSE(rewards.SpawnReward("nowhere", Common::RewardType::BOOST, 1));
    EXPECT_TRUE(rewards.SpawnReward("DEFAULT", Common::RewardType::BOOST, 1));
    // Long enough for the one accepted reward to land and its icon to disappear.
    Step(3 * Second);
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(rewards.HasActiveRewards());
    EXPECT_EQ(World::All<Common::FlyToTargetUI>().size(), icons);
}

TEST_F(RewardsTest, ACompletedAreaPaysItsChestOnceAndThenTheWayIsOpen)
{
    // All 15 levels of the first area are done. A second later the label still reads 14, as the
    // last star has not landed.
    Player().SetLevelsCompleted("Match3", 15);
    OpenMenu();
    Step(Second);
    EXPECT_EQ(Read("TravelButton/Progress/Label"), "14 / 15");
    Click("TravelButton"); // while its newest star still flies
    ASSERT_TRUE(World::Find("AreaChest"));
    Step(3 * Second);

    // Two clicks at once and a third after the chest has opened must pay a single time: 1,000
    // coins to start with and 150 from the chest.
    Click("ChestButton");
    Click("ChestButton");
    Step(3 * Second);
    Click("ChestButton");
    // The player owns the reward before collecting it; the counter in the menu is checked only
    // after the icons have flown.
    EXPECT_EQ(Player().GetNumCoins(), 1150);
    EXPECT_EQ(Player().GetBoostCount(1), 1);
    EXPECT_EQ(Player().GetPowerupCount(1), 1);
    EXPECT_FALSE(MenuAnswers());

    Click("ChestCollectButton");
    Step(4 * Second);
    EXPECT_FALSE(World::Find("AreaChest"));
    EXPECT_EQ(Read("CoinsCounter/Number"), "1,150");
    EXPECT_TRUE(MenuAnswers());

    Click("TravelButton");
    // The area changes with the click, while the menu stays locked until the journey is over.
    EXPECT_EQ(Player().GetCurrentArea(), 1);
    EXPECT_FALSE(MenuAnswers());
    Step(4 * Second);
    EXPECT_TRUE(MenuAnswers());
    EXPECT_EQ(Read("TravelButton/Progress/Label"), "0 / 20");
    // With 0 of 20 done the way is closed again, so this click must not travel.
    Click("TravelButton");
    EXPECT_EQ(Player().GetCurrentArea(), 1);
}

TEST_F(RewardsTest, AnAreaFromANewerBuildCountsAsTheLastOne)
{
    Common::ProgressionHandler::SetInt("CURRENT_AREA_INDEX", 40);
    OpenMenu();
    EXPECT_TRUE(TravelManager::Instance->IsFinalArea());
    Click("TravelButton");
    Step(Second);
    // The stored 40 is kept as it is. It counts as the final area without being lowered to this
    // build's last index.
    EXPECT_EQ(Player().GetCurrentArea(), 40);
    EXPECT_EQ(CountLogged("out of range"), 0);
}

TEST_F(RewardsTest, TheJamSessionFillsItsBarAndPaysWhenComplete)
{
    Player().SetJamSessionPreviousLevelsCompleted(3);
    Player().SetJamSessionLevelsCompleted(5);
    OpenMenu();
    ZQTInstantiatedPopupDialogController& dialogs = *ZQTInstantiatedPopupDialogController::Instance;
    dialogs.InstantiateJamSessionDialog();
    auto& dialog = *World::First<JamSessionDialogController>();
    const auto& bar = *dialog.GetObject().GetInChildren<Slider>();
    // The bar starts from the earlier count and fills to the new one: 3 of 8 is 0.375 and 5 of 8
    // is 0.625.
    EXPECT_FLOAT_EQ(bar.Value, 0.375f);
    Step(Second + 2);
    EXPECT_FLOAT_EQ(bar.Value, 0.625f);
    dialog.CloseDialog();

    Player().SetJamSessionLevelsCompleted(9); // more than there are
    Player().SetJamSessionLevelsCompleted(8);
    dialogs.InstantiateJamSessionDialog();
    // The second press must not pay again, so each item stays at 1 and the count has gone back to
    // 0.
    dialog.OnPlayButtonPress();
    dialog.OnPlayButtonPress();
    EXPECT_EQ(Player().GetBoostCount(3), 1);
    EXPECT_EQ(Player().GetPowerupCount(4), 1);
    EXPECT_EQ(Player().GetJamSessionLevelsCompleted(), 0);
    EXPECT_TRUE(MenuAnswers());
}
