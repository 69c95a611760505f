/*
 * Checks that logins and unsent points stay with their player when several people share a device.
 * A KeptCopy holds the present player's data: Leave takes one and puts an empty one in its place,
 * while Return puts a copy back, calls KnowsPlayer::TellAll and lets 15 seconds pass. After each
 * switch the tests compare the member number and the kept changes that LMX reports.
 */
#include "LoyaltyTest.h"

#include "game/backend/KeptCopy.h"

namespace
{
using Common::KnowsPlayer;
using QuorvNakama::KeptCopy;

// Several people play on one device, and some are members.
class LoyaltyPlayers : public LoyaltyTest
{
protected:
    static KeptCopy Leave()
    {
        // Taken before Return({}) replaces the data that it copies.
        const KeptCopy copy = KeptCopy::OfPresentPlayer();
        Return({});
        return copy;
    }
    static void Return(const KeptCopy& copy)
    {
        copy.PutBack();
        KnowsPlayer::TellAll();
        Pass(15);
    }
    static std::size_t CountKept() { return LMX::GetKeptChanges().size(); }
};
}

TEST_F(LoyaltyPlayers, ALoginWaitsForItsPlayerAndServesNobodyElse)
{
    Join("ann@example.com");
    const std::string annsNumber = LMX::GetMember();
    Tell("loyalty-bucket-adjustment", "fail");
    Adjust({{Points::PRAVIX, 100}});
    Tell("loyalty-bucket-adjustment", "ok");
    const KeptCopy ann = Leave();
    EXPECT_FALSE(LMX::IsLoggedIn());
    Start();
    EXPECT_EQ(Reconnect(), Error::ACCOUNT_ERROR);
    Join("bea@example.com");
    const std::string beasNumber = LMX::GetMember();
    const KeptCopy bea = KeptCopy::OfPresentPlayer();

    Return(ann);
    EXPECT_EQ(LMX::GetMember(), annsNumber);
    EXPECT_EQ(CountKept(), 1u);
    // Ann signs out before Bea's copy returns, and Bea's login must survive that.
    LMX::Disconnect();
    Return(bea);
    EXPECT_EQ(LMX::GetMember(), beasNumber);
    EXPECT_EQ(CountKept(), 0u);
}

TEST_F(LoyaltyPlayers, WhatWasBoughtWithoutALoginWaitsForItsBuyer)
{
    // Kept while nobody is logged in, this change leaves with Ann's copy: Bea's join finds none,
    // Ann's later one finds it.
    LMX::KeepFor("", {{Points::PRAVIX, 100}});
    const KeptCopy ann = Leave();
    Join("bea@example.com");
    EXPECT_EQ(CountKept(), 0u);
    Return(ann);
    Join("ann@example.com");
    EXPECT_EQ(CountKept(), 1u);
}

TEST_F(LoyaltyPlayers, AGuestTakesHisLoginAndPointsAlong)
{
    Join();
    const std::string number = LMX::GetMember();
    LMX::KeepFor(number, {{Points::PRAVIX, 100}});
    const KeptCopy guest = KeptCopy::OfPresentPlayer();
    KeptCopy().PutBack(); // the account that he signs in to has a copy of its own
    KnowsPlayer::JoinAll(guest);
    // Joining the same copy twice must not double the points, so one change is still expected.
    KnowsPlayer::JoinAll(guest);
    KnowsPlayer::TellAll();
    Pass(15);
    EXPECT_EQ(LMX::GetMember(), number);
    EXPECT_EQ(CountKept(), 1u);
}
