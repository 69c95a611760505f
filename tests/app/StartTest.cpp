/*
 * Starts the built programs from shell lines and checks exit status and output: refusals to start,
 * the help texts, links handed to a game that is open or just opening, and games that must keep
 * running despite trouble with their messages. Tests that need stored data point XDG_DATA_HOME at
 * a temporary folder, so each has its own. Dummy SDL drivers stand in for screen and sound where a
 * game has to run.
 */
#include "Playtester.h"

#include "TemporaryFolder.h"
#include "engine/device/Preferences.h"

#include <gtest/gtest.h>

namespace
{
// Carries its own quotes, so it can be joined into a shell line as it stands.
const std::string Game = "'" + (Playtester::GetFolder() / "velmora-tales").string() + "'";
}

TEST(Start, SaysWhyThereIsNoGame)
{
    const std::string noDisplay = "env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER ";
    // Should the game start after all, timeout ends it after 20 seconds with status 124, which
    // doesn't match the expected 1.
    const std::tuple<std::string, std::string, int> cases[] = {
        {noDisplay + "timeout 20 " + Game, "needs a display", 1},
        {"env -u HOME -u XDG_DATA_HOME " + Game, "HOME is not set", 1},
        {Game + " --fast", "neither an option nor a link", 2},
        {Game + " x:$(printf %060000d 0)", "neither an option nor a link", 2}};
    for (const auto& [line, reason, status] : cases)
    {
        const auto [found, printed] = Playtester::RunLine(line);
        EXPECT_EQ(found, status) << line;
        // The message is cut because the output may repeat that long argument.
        EXPECT_NE(printed.find(reason), std::string::npos) << printed.substr(0, 500);
    }
}

TEST(Start, EachProgramExplainsItself)
{
    for (const std::string name : {"velmora-tales", "velmora-playtest", "velmora-content"})
    {
        const auto [status, printed] =
            Playtester::RunLine("'" + (Playtester::GetFolder() / name).string() + "' --help");
        EXPECT_EQ(status, 0) << name;
        EXPECT_TRUE(printed.starts_with(name + " ")) << printed;
    }
}

TEST(Start, ALinkReachesTheGameThatIsOpen)
{
    const TemporaryFolder home;
    const std::string pipe = (home.GetPath() / "velmora-tales/links").string();
    // The first game runs in the background, and the loop looks for its pipe up to 200 times, 0.1
    // seconds apart, so about 20 seconds at most. The second start carries the link; its status is
    // saved in found, since the commands after it would replace it. The first game is then killed
    // and waited for, so that it is gone before its folder is removed.
    const auto [status, printed] = Playtester::RunLine(
        "export SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy XDG_DATA_HOME='" + home.GetPath().string() + "'\n" + Game +
        " 2>&1 & game=$!\n"
        "for look in $(seq 200); do [ -p '" +
        pipe +
        "' ] && break; sleep 0.1; done\n"
        "timeout 20 " +
        Game +
        " velmora://open; found=$?\n"
        "sleep 2; kill $game; wait $game; exit $found");
    EXPECT_EQ(status, 0) << printed;
    EXPECT_EQ(printed, ""); // all is well, and the terminal is no place for the log
}

TEST(Start, ALinkReachesAGameThatIsJustOpening)
{
    const TemporaryFolder home;
    const std::string folder = "'" + (home.GetPath() / "velmora-tales").string() + "'";
    // The shell itself plays the game that is opening: it holds a lock on the folder through
    // descriptor 9 and makes the pipe only 0.3 seconds later. The real game gets that descriptor
    // closed by "9<&-", so it doesn't inherit the lock. The wait lets the background reader print
    // what it got before the shell exits.
    const auto [status, printed] = Playtester::RunLine(
        "export SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy XDG_DATA_HOME='" + home.GetPath().string() + "'\nmkdir " +
        folder + "; exec 9< " + folder + "; flock 9\n" + // as its first act
        "(sleep 0.3; mkfifo -m 600 " + folder + "/links; echo got $(timeout 20 head -n 1 " + folder + "/links)) &\n" +
        "timeout 20 " + Game + " velmora://open 9<&-; found=$?; wait; exit $found");
    EXPECT_EQ(status, 0) << printed;
    EXPECT_NE(printed.find("got velmora://open"), std::string::npos) << printed;
}

TEST(Start, ALongLineInTheLogEndsNoGame)
{
    const TemporaryFolder home;
    // Written from the test process into the folder the game will use, and closed again before the
    // game starts.
    Preferences::Open(home.GetPath() / "velmora-tales");
    Preferences::SetText("NakamaLinkedAuthTypes", "<b" + std::string(100'000, 'x')); // logged, since it can't be read
    Preferences::Close();
    const auto [status, printed] = Playtester::RunLine("SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy XDG_DATA_HOME='" +
                                                       home.GetPath().string() + "' timeout 3 " + Game);
    // timeout gives 124 when it had to stop the program itself, so a crash or an early exit within
    // the 3 seconds would show another status.
    EXPECT_EQ(status, 124) << printed.substr(0, 500); // it still plays
}

TEST(Start, AMessageThatNobodyReadsEndsNoGame)
{
    const TemporaryFolder home;
    // The exit status of a pipeline is that of its last command, here true, so the game's own
    // status has to travel through a file.
    const std::string found = "'" + (home.GetPath() / "status").string() + "'";
    // The missing sound is worth a message.
    const auto [status, printed] = Playtester::RunLine(
        "{ SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=none XDG_DATA_HOME='" + home.GetPath().string() + "' timeout 3 " +
        Game + "; echo $? > " + found + "; } 2>&1 | true; exit $(cat " + found + ")");
    // true exits at once and leaves the pipe without a reader. A game killed by SIGPIPE on writing
    // would give 141, that is 128 + 13.
    EXPECT_EQ(status, 124) << printed; // it still plays
}
