/*
 * Asks for the developer tools in a file of the player's data folder, plays a short script and
 * expects that F2 opens no debug menu.
 */
#include "Playtester.h"
#include "TemporaryFolder.h"

#include <gtest/gtest.h>

// How ./play starts the game.
TEST(DeveloperTools, NoFileOfThePlayersBringsThem)
{
    const TemporaryFolder folder;
    folder.Write("data/services.json", R"({ "developer": { "tools": "1" } })");
    folder.Write("look.play",
                 "set pref ACCEPTED_TOS 1\nwait scene == \"MainMenuScene\" within 30\nrun 1\nkey F2\nrun 1\n"
                 "expect count MainMenuDebugSceneController == 0\n");
    const std::string path = folder.GetPath().string();
    // The variable is taken out of the environment, so that one set where the tests run can't
    // decide the outcome.
    const Playtester::Outcome outcome =
        Playtester::Run("--data '" + path + "/data' '" + path + "/look.play'", "env --unset=VELMORA_DEVELOPER_TOOLS");
    EXPECT_EQ(outcome.Status, 0) << outcome.Printed;
}
