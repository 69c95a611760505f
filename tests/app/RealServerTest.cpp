/*
 * Plays scripts in the playtester against a TestGameServer that lives in the test process. PlayOn
 * hands the server's address and keys to the game through environment variables, and the script's
 * own expectations decide the exit status. The tests go through a leaderboard script, a sign-in
 * from the menu, and a server that is told to change its behaviour after a given number of
 * answers.
 */
#include "Playtester.h"
#include "TemporaryFolder.h"
#include "services/TestGameServer.h"

#include <fmt/format.h>
#include <future>
#include <gtest/gtest.h>

namespace
{
// The whole game against a server on the network.
Playtester::Outcome PlayOn(const TestGameServer& server, const std::string& script)
{
    return Playtester::Run("'" + script + "'",
                           fmt::format("VELMORA_BACKEND_ADDRESS='{}' VELMORA_BACKEND_SERVERKEY='{}' "
                                       "VELMORA_BACKEND_HTTPKEY='{}'",
                                       server.GetAddress(), TestGameServer::ServerKey, TestGameServer::HttpKey));
}
}

TEST(RealServer, ShowsTheHallOfFame)
{
    TestGameServer server;
    const auto scripts =
        std::filesystem::canonical(Playtester::GetFolder().parent_path() / "content") / "../tests/playtests";
    const Playtester::Outcome outcome = PlayOn(server, (scripts / "leaderboard.play").string());
    EXPECT_EQ(outcome.Status, 0) << outcome.Printed;
    // A script can end well although the server noted something wrong, so its list is checked
    // separately.
    EXPECT_EQ(server.TakeMistakes(), std::vector<std::string>());
}

// What the game calls a trial while it answers itself is the real thing here.
TEST(RealServer, IsNoTrial)
{
    const TemporaryFolder folder;
    folder.Write("a.play", R"(
set pref ACCEPTED_TOS 1
wait scene == "MainMenuScene" within 30
run 1
tap PageButton4
run 1
tap FacebookButton
run 2
expect text FacebookStatus/Panel/Content/Outcome/LoginSuccess contains "Your progress is safe"
tap FacebookStatus/Panel/Content/Outcome/OkButton
run 1
expect text Account/State == "Signed in. Your progress is safe."
tap PageButton1
run 1
expect shown World/List/Rows/Entry == 1
expect shown Boards/TrialNote == 0
)");
    TestGameServer server;
    const Playtester::Outcome outcome = PlayOn(server, (folder.GetPath() / "a.play").string());
    EXPECT_EQ(outcome.Status, 0) << outcome.Printed;
}

TEST(RealServer, TheMenuOpensWhereverItFallsSilent)
{
    const TemporaryFolder folder;
    folder.Write("a.play", "set pref ACCEPTED_TOS 1\nwait scene == \"MainMenuScene\" within 30\n");
    const std::string script = (folder.GetPath() / "a.play").string();
    std::vector<std::future<Playtester::Outcome>> games;
    // Eight games run at the same time, with 0 to 7 answers, each with a server of its own inside
    // its task. The number is captured by value because the loop changes it; script may be a
    // reference because it is declared before games, whose futures wait for their tasks when
    // destroyed.
    for (int answers = 0; answers < 8; ++answers)
        games.push_back(std::async(std::launch::async,
                                   [answers, &script]
                                   {
                                       TestGameServer server;
                                       server.Tell({"from", std::to_string(answers)});
                                       return PlayOn(server, script);
                                   }));
    for (std::size_t answers = 0; answers < games.size(); ++answers)
    {
        const Playtester::Outcome outcome = games[answers].get();
        EXPECT_EQ(outcome.Status, 0) << "after " << answers << " answers: " << outcome.Printed;
    }
}
