/*
 * Plays short scripts in the playtester on a tiny content folder and checks what is printed and
 * the exit status. The fixture writes a single scene, Room, and Play puts the script next to it
 * and runs the program on both. A test may replace the scene before it plays. The cases cover
 * stored values after a kill, lines that fail, errors in the log and repeated runs.
 */
#include "Playtester.h"
#include "TemporaryFolder.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

// Runs the real playtester on a small game of its own.
class PlaytestTest : public testing::Test
{
protected:
    using Outcome = Playtester::Outcome;
    TemporaryFolder _folder;

    PlaytestTest()
    {
        _folder.Write("content/tables/scenes.json", R"({ "Scenes": ["Room"] })");
        _folder.Write("content/scenes/Room.json",
                      R"({ "Objects": [{ "Name": "Table", "Children": [{ "Name": "Cup" }] }] })");
    }
    // Writes a.play anew on every call, so one test can play many scripts in the same folder. The
    // options stand unquoted in the shell line, so "--seed 7" arrives as two arguments.
    Outcome Play(const std::string& script, const std::string& options = "")
    {
        _folder.Write("a.play", script);
        const std::string folder = _folder.GetPath().string();
        return Playtester::Run(fmt::format("--content '{}/content' {} '{}/a.play'", folder, options, folder));
    }
};

TEST_F(PlaytestTest, APlayerFindsHisDataAgainAfterAKillAndARestart)
{
    // The script checks the coins itself and prints the rest. The name comes back without its
    // quotes, lives was never set and so gives NONE, and tree indents a child by two spaces.
    const Outcome outcome =
        Play("frames 1\nset pref coins 12\nset pref name \"Ann Lee\"\nframes 1\nkill\n"
             "expect pref coins == 12\nrestart\nframes 1\nprint pref name\nprint pref lives\nprint scene\ntree\n");
    EXPECT_EQ(outcome.Printed, "Ann Lee\nNONE\nRoom\nTable\n  Cup\n");
    EXPECT_EQ(outcome.Status, 0);
}

TEST_F(PlaytestTest, StopsAtTheFirstLineThatFails)
{
    const std::pair<std::string, std::string> cases[] = {
        {"expect scene == \"Menu\"", "it is \"Room\", not == \"Menu\""},
        {"wait 1 > 2 within 0.1", "after 0.1 s it is \"1\", not > \"2\""},
        {"dance", "there is no command \"dance\""},
        {"run", "it is written: run SECONDS"},
        {"print Dragon.Age", "there is no component \"Dragon\""},
        {"tap Spoon", "there is no active object \"Spoon\""},
        {"service nobody fail", "there is no service \"nobody\""},
    };
    for (const auto& [line, reason] : cases)
    {
        const Outcome outcome = Play("frames 1\n" + line + "\nprint \"too far\"\n");
        EXPECT_EQ(outcome.Status, 1) << line;
        EXPECT_NE(outcome.Printed.find("a.play:2: " + line), std::string::npos) << outcome.Printed;
        EXPECT_NE(outcome.Printed.find(reason), std::string::npos) << outcome.Printed;
        EXPECT_EQ(outcome.Printed.find("too far"), std::string::npos);
    }
}

TEST_F(PlaytestTest, AnErrorInTheLogFailsUnlessItWasExpected)
{
    _folder.Write("content/scenes/Room.json", R"({ "Objects": [{ "Components": { "Ghost": {} } }] })");
    EXPECT_EQ(Play("frames 1").Status, 1);
    // Here the script gets a text that ends in a backslash and a quote, with no further quote to
    // close it, and the run must still fail.
    EXPECT_EQ(Play("allow \"component \\\"\nframes 1").Status, 1);
    // One allow at the top has to serve for the frames after the restart as well, and the count of
    // Ghost is still expected to be 1.
    EXPECT_EQ(Play("allow \"there is no component\"\nframes 1\nrestart\nframes 1\nexpect logged Ghost == 1").Status, 0);
}

TEST_F(PlaytestTest, TheSameScriptAndSeedPrintTheSameTenTimes)
{
    const std::string script = "run 1\nclock +30m\nlog\ntree\nrestart\nkill\nrun 2\nprint scene\ntree\n";
    const std::string first = Play(script, "--seed 7").Printed;
    // Runs that print nothing would also be equal, so that is ruled out first.
    EXPECT_NE(first, "");
    // Starts at 1 because the run above is the first of the ten.
    for (int time = 1; time < 10; ++time)
        EXPECT_EQ(Play(script, "--seed 7").Printed, first);
}
