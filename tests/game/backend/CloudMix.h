/*
 * Supplies the dice, the faults and the repeated runs for tests in which anything may go wrong.
 * Mix seeds the dice, clears what earlier runs left and calls the test's body, which draws from
 * Roll and Break. Because every draw comes from the one generator, an added or removed Roll
 * changes what a known seed brings.
 */
#pragma once

#include "CloudTest.h"
#include "Soak.h"

#include <fmt/ranges.h>
#include <random>

// Whatever happens at random to the game, the network and the server. The same seed brings the same.
class CloudMix : public CloudTest
{
protected:
    std::mt19937 Dice;

    // Gives 0 to count - 1, so Roll(6) == 0 happens about once in six.
    int Roll(int count) { return std::uniform_int_distribution(0, count - 1)(Dice); }

    // Says what it did.
    std::string Break()
    {
        // An entry that stands twice is drawn twice as often, here WriteStorage and below "lost".
        static const std::vector<std::string> requests = {
            "healthcheck",        "SignInWithDevice", "RefreshSession", "ReadAccount", "ReadStorage",
            "WriteStorage",       "WriteStorage",     "OpenSocket",     "WriteScore",  "LinkFacebook",
            "SignInWithFacebook", "delete_account",   "FindAccounts"};
        static const std::vector<std::string> faults = {"lost", "lost", "fail", "silent", "3", "13", "16"};
        // 7, 8 and 9 fall to the default, so three breaks in ten hit a single request.
        switch (Roll(10))
        {
        case 0: return TellServer({"fail"});
        case 1: return TellServer({"silent"});
        case 2: return TellServer({"refuse", std::to_string(std::vector{3, 13, 16}[Roll(3)])});
        case 3: Device::SetOnline(false); return "the network is gone";
        case 4: return Mend();
        // Restarting takes a real server; the other kind fails instead.
        case 6: return GetParam() == std::string("real") ? TellServer({"restart"}) : TellServer({"fail"});
        case 5: return TellServer({"answer", "RefreshSeconds", std::to_string(60 + Roll(30))}); // of each new session
        default: return TellServer({"answer", requests[Roll(requests.size())], faults[Roll(faults.size())]});
        }
    }
    std::string Mend()
    {
        Device::SetOnline(true);
        Tell({"ok"});
        // Each request has its own fault to take back. One added to the list in Break belongs here
        // too, or its fault outlasts the repair.
        for (const char* request :
             {"healthcheck", "SignInWithDevice", "RefreshSession", "ReadAccount", "ReadStorage", "WriteStorage",
              "OpenSocket", "WriteScore", "LinkFacebook", "SignInWithFacebook", "delete_account", "FindAccounts"})
            Tell({"answer", request, "ok"});
        // Undoes the short sessions of Break with sessions of a day.
        Tell({"answer", "RefreshSeconds", "86400"});
        return "the network and the server work again";
    }

    template <class Run>
    void Mix(int times, const Run& run)
    {
        Soak(times,
             [&](int seed)
             {
                 Dice.seed(static_cast<unsigned>(seed));
                 ForgetAll();
                 run();
             });
    }

private:
    std::string TellServer(const std::vector<std::string>& words)
    {
        Tell(words);
        return fmt::format("the server is told: {}", fmt::join(words, " "));
    }
};
