/*
 * Checks that purchases and event rewards reach a member's balance once, through failures,
 * restarts and sign-outs. The store turns a reward name and an amount into point changes; those
 * that can't be credited yet stay kept and go out again after a sign-in or through
 * ResendPointRewards. Start clears the world, so a test creates a new store after it and before
 * the Join or Reconnect that is to send what was kept.
 */
#include "LoyaltyTest.h"

#include "game/title/events/ZQT_CustomRewardsHandler.h"
#include "game/title/purchases/ZQTIAPManager.h"

// Points for what members buy and win.
class LoyaltyRewardsTest : public LoyaltyTest
{
protected:
    static ZQTIAPManager& StartStore() { return Object::Create("Store").Add<ZQTIAPManager>(); }
    static std::pair<int, int> GetBalance()
    {
        const auto summary = GetSummary();
        return summary ? std::pair(summary->totalPravixPoints, summary->totalTierCredits) : std::pair(-1, -1);
    }
};

TEST_F(LoyaltyRewardsTest, PurchasesAndEventsPayMembers)
{
    ZQTIAPManager& store = StartStore();
    // Coins are no loyalty reward, so the store answers false and leaves them alone.
    EXPECT_FALSE(store.ProcessPointRewards("Coins", 5));
    Join();
    EXPECT_TRUE(store.ProcessPointRewards("PravixPointsAndTierCredits", 100));
    Common::EventRewardParameter reward(Common::EventRewardType::Custom, 20);
    reward.CustomReward = "TierCredits";
    auto& handler = Object::Create("Rewards").Add<ZQT_CustomRewardsHandler>();
    handler.GiveCustomEventReward(reward);
    Pass(3);
    // The purchase pays 100 into both balances and the event adds 20 tier credits, which makes 100
    // and 120.
    EXPECT_EQ(GetBalance(), std::pair(100, 120));

    bool isDone = false;
    Action<> done;
    done.Add(&handler, [&] { isDone = true; });
    handler.GiveCurrency3Reward(nullptr, std::move(done));
    // No frame has passed since the call, so the action must have run within it, even with null as
    // the first argument.
    EXPECT_TRUE(isDone);
}

TEST_F(LoyaltyRewardsTest, AGiftWaitsUntilThePlayerIsAMember)
{
    EXPECT_TRUE(StartStore().ProcessPointRewards("PravixPoints", 5));
    // Nobody is a member yet, so the gift exists only on the device and has to be written before
    // Start ends this run.
    Preferences::Save();
    Start();
    StartStore();
    Join();
    Pass(3);
    EXPECT_EQ(GetBalance(), std::pair(5, 0));
    // Another start gives the store a chance to send the gift again. A balance of 5 and not 10
    // shows that it was forgotten once credited.
    Start();
    StartStore();
    EXPECT_EQ(Reconnect(), Error::SUCCESS);
    Pass(3);
    EXPECT_EQ(GetBalance(), std::pair(5, 0));
}

TEST_F(LoyaltyRewardsTest, WhatFailedIsSentAgainByTheRetryButtonAndAfterTheNextStart)
{
    ZQTIAPManager* store = &StartStore();
    Join();
    Tell("loyalty-bucket-adjustment", "fail");
    store->ProcessPointRewards("PravixPointsAndTierCredits", 10);
    Pass(3);
    // The service still fails, so this attempt must leave the changes kept for the next one.
    store->ResendPointRewards();
    Pass(3);
    EXPECT_EQ(GetBalance(), std::pair(0, 0));
    Tell("loyalty-bucket-adjustment", "ok");
    store->ResendPointRewards();
    Pass(3);
    store->ResendPointRewards(); // nothing is left
    Pass(3);
    EXPECT_EQ(GetBalance(), std::pair(10, 10));

    Tell("loyalty-bucket-adjustment", "fail");
    store->ProcessPointRewards("PravixPoints", 7);
    Pass(3);
    Start();
    Tell("loyalty-bucket-adjustment", "ok");
    StartStore();
    EXPECT_EQ(Reconnect(), Error::SUCCESS);
    Pass(3);
    // The 7 points join the 10 from before, and the tier credits stay at 10 because this reward
    // has none.
    EXPECT_EQ(GetBalance(), std::pair(17, 10));
}

TEST_F(LoyaltyRewardsTest, APurchaseIsCreditedOnceHoweverManyAnswersAreLost)
{
    ZQTIAPManager* store = &StartStore();
    Join();
    // With "lost" the points are credited but the confirmation doesn't arrive. The change
    // therefore stays kept although the balance already holds it.
    Tell("loyalty-bucket-adjustment", "lost");
    store->ProcessPointRewards("PravixPoints", 100);
    Pass(3);
    for (int start = 0; start < 4; ++start)
    {
        Start();
        StartStore();
        Tell("loyalty-bucket-adjustment", "lost");
        EXPECT_EQ(Reconnect(), Error::SUCCESS);
        Pass(3);
        EXPECT_EQ(LMX::GetKeptChanges().size(), 1u);
    }
    // The first attempt and four more starts would make 500 if each sending counted; the balance
    // stays at the 100 of one purchase.
    EXPECT_EQ(GetBalance(), std::pair(100, 0));

    Start();
    store = &StartStore();
    Tell("loyalty-bucket-adjustment", "ok");
    EXPECT_EQ(Reconnect(), Error::SUCCESS);
    Pass(3);
    EXPECT_TRUE(LMX::GetKeptChanges().empty());
    // The reward and amount are the same as before, yet this is a change of its own and must be
    // credited, which makes 200.
    store->ProcessPointRewards("PravixPoints", 100); // another purchase of the same
    Pass(3);
    EXPECT_EQ(GetBalance(), std::pair(200, 0));
}

TEST_F(LoyaltyRewardsTest, NewTokensAreNoNewSignIn)
{
    ZQTIAPManager& store = StartStore();
    Join();
    int signIns = 0;
    // Added after Join, so the count starts at 0 and sees only what follows.
    LMX::MemberSignedIn().Add(&store, [&] { ++signIns; });
    Tell("loyalty-bucket-adjustment", "401"); // while the tokens are renewed as if all were well
    store.ProcessPointRewards("PravixPoints", 1);
    store.ProcessPointRewards("PravixPoints", 2);
    Pass(30);
    EXPECT_EQ(signIns, 0);
    // The refused 1 and 2 are both still kept. The real sign-in below sends them and brings the
    // balance to 3.
    EXPECT_EQ(LMX::GetKeptChanges().size(), 2u);

    LMX::Disconnect();
    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    Tell("loyalty-bucket-adjustment", "ok");
    EXPECT_EQ(Submit(ReadMail()), Error::SUCCESS);
    Pass(3);
    EXPECT_EQ(signIns, 1);
    EXPECT_EQ(GetBalance(), std::pair(3, 0));
}

TEST_F(LoyaltyRewardsTest, AMemberWhoIsOutOfReachLosesNothing)
{
    Join();
    Start();
    ZQTIAPManager* store = &StartStore();
    // Makes the whole service fail and not just one kind of request, so Reconnect can't succeed
    // and the 500 has to wait.
    StandIn::Tell("loyalty", {"fail"});
    EXPECT_NE(Reconnect(), Error::SUCCESS);
    store->ProcessPointRewards("PravixPoints", 500);
    Pass(15);
    EXPECT_FALSE(LMX::IsLoggedIn());
    StandIn::Tell("loyalty", {"ok"});
    store->ProcessPointRewards("PravixPoints", 20); // a purchase signs in again
    Pass(5);
    // The sign-in that the second purchase started also sends what was waiting: 500 + 20.
    EXPECT_EQ(GetBalance(), std::pair(520, 0));

    LMX::Disconnect();
    // After Disconnect a purchase no longer starts a sign-in. Its 3 points wait without a member
    // and go to Ben, who joins next.
    store->ProcessPointRewards("PravixPoints", 3); // who signed out is no member
    Pass(5);
    EXPECT_FALSE(LMX::IsLoggedIn());
    Join("ben@example.com");
    Pass(5);
    EXPECT_EQ(GetBalance(), std::pair(3, 0));
}
