/*
 * Plays the game by script while the services around it fail, stay silent, refuse or answer late.
 * Each mix seeds its own random numbers, from which MakeTrouble draws a way for each service it
 * lists. The script wins two levels, restarts under the same trouble and looks for the stored
 * count, and a mix passes if Playtester gives status 0.
 */
#include "Playtester.h"
#include "TemporaryFolder.h"
#include "services/StandIn.h"

#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <random>

namespace
{
std::string MakeTrouble(std::mt19937& luck)
{
    static constexpr const char* Ways[] = {"ok", "fail", "silent", "refuse 3", "delay 4", "delay 15"};
    std::string lines;
    for (const std::string& name : StandIn::GetNames())
        if (name != "location" && name != "probe") // the rule of places is off, and a probe belongs to its test
            lines += fmt::format("service {} {}\n", name, Ways[luck() % std::size(Ways)]);
    return lines;
}
}

// Every service outside fails in its own way, and the game starts, plays and remembers.
TEST(TroubledServices, StopNobodyFromPlaying)
{
    // Unset, five mixes run; a text that isn't a number counts as 0, and then none does.
    const char* wish = std::getenv("VELMORA_SERVICE_MIXES");
    const TemporaryFolder folder;
    for (int mix = 0; mix < (wish ? std::atoi(wish) : 5); ++mix)
    {
        // Seeded by the number of the mix, so a failed mix meets the same trouble when it is run
        // again.
        std::mt19937 luck(static_cast<unsigned>(mix));
        const std::string trouble = MakeTrouble(luck);
        folder.Write("mix.play", "allow \"\"\nset pref ACCEPTED_TOS 1\n" + trouble +
                                     "wait scene == \"MainMenuScene\" within 60\nwin levels 2\nrestart\n" + trouble +
                                     "wait scene == \"MainMenuScene\" within 60\n"
                                     "expect pref MATCH3_LEVELS_COMPLETED == 2\nwin levels 1\n");
        const Playtester::Outcome outcome = Playtester::Run("'" + (folder.GetPath() / "mix.play").string() + "'");
        EXPECT_EQ(outcome.Status, 0) << "mix " << mix << "\n" << trouble << outcome.Printed;
    }
}
