/*
 * Plays random lives of the game on one or two devices while network, server and game fail at any
 * step, then checks that progress has survived. Play ends wherever its last frame leaves it,
 * Delete asks for the account's deletion amid the same faults, and Settle brings a device online
 * and saves. Newest holds the last number given to Change, which the record must still show. All
 * chance comes from the seeded dice, so a failing seed can be played again.
 */
#include "CloudMix.h"

namespace
{
// Whatever happens to the game, the network and the server, at any step.
class CloudFaults : public CloudMix
{
protected:
    int Newest = 0;

    // The game from a start to its death.
    void Play(int device, bool winsLevels)
    {
        Start(device);
        Tell({"delay", std::to_string(Roll(3) * 0.07)});
        // Half of the lives meet their first fault before the start has begun.
        if (Roll(2))
            Break();
        Step();
        Hub().Initialize();
        // Between 0 and 59 frames, so the game may die while it is still starting.
        for (int left = Roll(60); left > 0 && !HasFailure(); --left)
        {
            // One frame in ten takes 3 seconds, as after a hang, and jumps over waits that short
            // frames would go through.
            Frame(Roll(10) ? 0.05 : 3);
            if (Roll(6) == 0)
                Break();
            if (Roll(8) == 0)
            {
                Change(++Newest);
                if (winsLevels && Roll(3) == 0)
                    SetLevels(GetLevels() + 1);
                // One change in four isn't followed by a save and must survive the game's death
                // nonetheless.
                if (Roll(4))
                    Save();
                if (Roll(8) == 0)
                    World::SetPaused(false);
                Frame(0.01);
            }
            // The two calls return different types; the casts to void let them share one
            // conditional.
            if (Roll(20) == 0)
                Roll(2) ? (void)Hub().AuthenticationService->TryLinkFacebook("ann", true)
                        : (void)Hub().AuthenticationService->LogOutOfThirdPartyServiceAsync();
            EXPECT_NE(GetNumber(), -1);
        }
    }
    // As the player asks for it. True when he was told that it is done.
    bool Delete()
    {
        Preferences::SetInteger("AccountDeletionStatus", 1);
        Hub().AuthenticationService->SetAuthStatus(Common::AuthStatus::DELETING);
        // Drops the saves still waiting, so that none of them follows the deletion.
        Hub().CloudIOService->CancelSaveTasks();
        Hub().AuthenticationService->DeleteAccount();
        for (int left = Roll(40); left > 0; --left)
        {
            Frame(Roll(10) ? 0.05 : 3);
            if (Roll(6) == 0)
                Break();
        }
        return Preferences::GetInteger("AccountDeletionStatus") == 2;
    }
    bool HasAccount()
    {
        // Uses a connection of its own, so the answer doesn't depend on the state of the hub. A
        // missing account must make this fail, not create a new one.
        const auto server = GameServer::Connect();
        const auto signingIn = server->SignInWithDevice("the-player-of-this-test", false);
        Await(signingIn);
        return !signingIn.HasFailed();
    }
    void Settle(int device)
    {
        Start(device);
        Connect();
        EXPECT_TRUE(Hub().IsOnline());
        Save();
        Pass(1);
    }

    template <class Run>
    void Repeat(const Run& run)
    {
        Mix(10,
            [&]
            {
                // Mix clears the devices and the server before each run, but not this member.
                Newest = 0;
                run();
            });
    }
};
}

ON_EACH_SERVER(CloudFaults);

TEST_P(CloudFaults, OneDeviceNeverLosesAnything)
{
    Repeat(
        [this]
        {
            for (int life = 0; life < 4; ++life)
            {
                Play(0, Roll(2));
                Start(0);
                // Read after Start without Connect: the device's own copy has to hold the newest
                // number.
                EXPECT_EQ(GetNumber(), Newest) << "life " << life;
            }
            // Play may or may not have won levels, so the expectation is taken from the device
            // before it meets the server.
            const int levels = GetLevels();
            Settle(0);
            EXPECT_EQ(GetNumber(), Newest);
            EXPECT_EQ(GetLevels(), levels);

            Settle(1); // a new device finds the same
            EXPECT_EQ(GetNumber(), Newest);
            EXPECT_EQ(GetLevels(), levels);
            Settle(0);
        });
}

TEST_P(CloudFaults, TwoDevicesEndWithTheSameWholeRecord)
{
    Repeat(
        [this]
        {
            int most = 0;
            std::map<int, int> last;
            for (int life = 0; life < 6; ++life)
            {
                const int device = Roll(2);
                Play(device, true);
                // What each device last knew. Levels are joined to the highest, but the rest of a
                // record comes from one copy, so the number may be either device's.
                last[device] = GetNumber();
                most = std::max(most, GetLevels());
            }
            // Two rounds: in the first the copies meet, in the second the device that came first
            // learns the outcome. With 3 levels on one and 5 on the other, both end with 5.
            for (const int device : {0, 1, 0, 1})
                Settle(device);
            const int number = GetNumber();
            EXPECT_EQ(GetLevels(), most);
            EXPECT_TRUE(number == last[0] || number == last[1]) << number << " of " << last[0] << ", " << last[1];
            Settle(0);
            EXPECT_EQ(GetNumber(), number);
            EXPECT_EQ(GetLevels(), most);
        });
}

// The answer to the deletion may be lost: then it is finished later.
TEST_P(CloudFaults, AnAccountThatWasNotDeletedStaysWhole)
{
    Repeat(
        [this]
        {
            Start(0);
            // Makes Newest at least 1, so a kept record can be told from an empty one.
            Change(++Newest);
            Play(0, false);
            if (Delete())
                return;
            Start(0);
            EXPECT_EQ(GetNumber(), Newest);
            // The server has deleted the account, but the answer was lost. This must be found out
            // before Settle signs in again.
            const bool isDeleted = Preferences::Has("NakamaDeletionAsked") && !HasAccount();
            for (const int device : {0, 1})
            {
                Settle(device);
                // Both devices must agree: either each finds the newest number or neither does.
                EXPECT_EQ(GetNumber() == Newest, !isDeleted) << "device " << device;
            }
        });
}
