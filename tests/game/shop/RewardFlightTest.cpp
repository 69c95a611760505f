/*
 * Checks the coins and other rewards that fly to the counters of the main menu after a purchase.
 * Each test queues rewards with AddRewardParameter, starts them with DistributeRewards and steps
 * the world frame by frame. The balance changes at once, while the counter shown lags behind it
 * until the flight is over.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/world/Template.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/common/ui/pages/MainMenuInputController.h"

namespace
{
using Common::EventRewardType;

// A new player on the main menu who has just bought something.
class RewardFlightTest : public WorldTest
{
protected:
    RewardFlightTest()
    {
        Preferences::DeleteAll();
        // Persistent, because the scene is loaded with SceneMode::Single and would otherwise take
        // the progression with it.
        Object::Create(*Template::Find("boot/progression")).MakePersistent();
        World::LoadScene("MainMenuScene", SceneMode::Single);
        Step(2);
    }
    static auto& Rewards() { return *Common::IAPPurchaseRewardAnimationManager::Instance; }
    static int ShownCoins() { return World::First<Common::CoinsHUDView>()->GetNumCoinsShown(); }
    static void BuyCoins(int coins)
    {
        Common::ProgressionHandler::Instance()->AddCoins("test", coins);
        Rewards().AddRewardParameter({EventRewardType::Coins, coins});
    }
    static void WaitForRewards()
    {
        // The limit of 1200 frames turns a flight that never ends into a failure instead of a
        // hang.
        for (int frame = 0; frame < 20 * 60 && Rewards().IsAnimatingReward(); ++frame)
            Step();
        EXPECT_FALSE(Rewards().IsAnimatingReward());
        EXPECT_TRUE(Common::MainMenuInputController::Instance->IsInputEnabled);
    }
};
}

TEST_F(RewardFlightTest, ASecondPurchaseDuringTheFirstFlightIsShownToo)
{
    BuyCoins(500);
    Rewards().DistributeRewards();
    Step(30);
    // A new player has 1000 coins, so 1500 would mean that the first flight is already over and
    // the second purchase no longer interrupts it.
    EXPECT_LT(ShownCoins(), 1500);
    BuyCoins(250);
    Rewards().DistributeRewards();
    WaitForRewards();
    EXPECT_EQ(ShownCoins(), 1750);
}

// Somebody may bring the counters up to date while coins still fly.
TEST_F(RewardFlightTest, TheCounterNeverShowsMoreThanThePlayerHas)
{
    BuyCoins(500);
    Rewards().DistributeRewards();
    Step(30);
    // This brings the counter to 1500 early; coins that land afterwards must not be added on top.
    Common::MainMenuMetaController::Instance->OnIAPUpdateUI();
    for (int frame = 0; frame < 300; ++frame)
    {
        Step();
        ASSERT_LE(ShownCoins(), 1500);
    }
}

// Menu input waits for the end of the flight: it has to come, whatever is in the bag.
TEST_F(RewardFlightTest, EndsAlsoForWhatHasNoIconNoCounterOrNoPlace)
{
    Rewards().AddRewardParameter({EventRewardType::Custom, 1});
    Rewards().AddRewardParameter({EventRewardType::Currency_3, 1});
    for (int number = 0; number < 12; ++number)
        Rewards().AddRewardParameter({EventRewardType::Hammers, 1});
    bool hasEnded = false;
    // Attached before the start, so that an end that comes at once is noticed too.
    Rewards().OnCompleteAction.Add(&Rewards(), [&hasEnded] { hasEnded = true; });
    Rewards().DistributeRewards();
    WaitForRewards();
    EXPECT_TRUE(hasEnded);
}
