/*
 * Checks that a RewardPresentation reports its end exactly once, whether nothing can show the
 * rewards or another flight is under way. Begin hands over the rewards and their type, AskForTurn
 * lets the presentation go on, and the last of its three callbacks counts the end.
 */
#include "EventsTest.h"

#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/events/rewards/RewardPresentation.h"

using namespace Common;

// A menu that can't show them must not keep an event waiting.
TEST_F(EventsTest, RewardsThatNothingCanShowCountAsShownOnce)
{
    int ended = 0;
    RewardPresentation presentation({[] { return true; },
                                     [](EventRewardPresentationType, const auto&)
                                     {
                                         ADD_FAILURE() << "a dialog without a menu";
                                         return false;
                                     },
                                     [&] { ++ended; }});
    for (const EnumName& type : EnumNamesOf(EventRewardPresentationType{}))
    {
        // One presentation serves each type in turn, so a type also fails here if the one before
        // it left something behind.
        ended = 0;
        presentation.Begin("Gems", static_cast<EventRewardPresentationType>(type.Value), {EventRewardParameter{}});
        presentation.AskForTurn();
        EXPECT_EQ(ended, 1) << type.Name;
    }
}

// What was bought may fly already when a season's last rewards follow.
TEST_F(EventsTest, RewardsOfTwoEventsThatFlyAtOnceAreBothDone)
{
    // OnCompleteAction is reached through Instance, so the component has to be added first.
    Object::Create("Flight").Add<IAPPurchaseRewardAnimationManager>();
    Listener& sale = Listener::Make();
    IAPPurchaseRewardAnimationManager::Instance->OnCompleteAction = sale.AsAction();
    int ended = 0;
    RewardPresentation season({{}, {}, [&] { ++ended; }});
    season.Begin("Season", EventRewardPresentationType::SLOTTED, {{EventRewardType::Hammers, 1}});
    Step(60);
    EXPECT_EQ(sale.Calls, 1);
    EXPECT_EQ(ended, 1);
}
