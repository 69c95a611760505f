#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"

#include <csignal>
#include <fstream>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
class PreferencesTest : public WorldTest
{
protected:
    fs::path Folder;

    PreferencesTest()
    {
        std::string name = (fs::temp_directory_path() / "velmora-XXXXXX").string();
        Folder = mkdtemp(name.data());
    }
    ~PreferencesTest() override
    {
        Preferences::Close();
        fs::remove_all(Folder);
    }
};

#ifdef __SANITIZE_ADDRESS__
constexpr int Kills = 100; // a process under sanitizers starts slowly
#else
constexpr int Kills = 1000;
#endif

// Writes two keys a frame and reports each finished frame, until it is killed.
[[noreturn]] void PlayUntilKilled(const fs::path& folder, int reports)
{
    if (!Preferences::Open(folder))
        _exit(1);
    for (int frame = Preferences::GetInteger("frame") + 1;; ++frame)
    {
        Preferences::SetInteger("frame", frame);
        Preferences::SetText("text", std::to_string(frame));
        World::Frame(1.0 / 60);
        if (write(reports, &frame, sizeof frame) != sizeof frame)
            _exit(1);
    }
}
}

TEST_F(PreferencesTest, AThousandKillsLoseNoFinishedFrame)
{
    int finished = 0;
    for (int kill = 0; kill < Kills; ++kill)
    {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0)
            PlayUntilKilled(Folder, ends[1]);
        close(ends[1]);
        const bool waits = kill % 8 != 0; // the others die at any moment of their start
        ASSERT_TRUE(!waits || read(ends[0], &finished, sizeof finished) == sizeof finished);
        usleep(kill * 37 % 1500);
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &finished, sizeof finished) == sizeof finished)
            ;
        close(ends[0]);

        ASSERT_TRUE(Preferences::Open(Folder));
        ASSERT_GE(Preferences::GetInteger("frame"), finished);
        ASSERT_EQ(Preferences::GetText("text", "0"), std::to_string(Preferences::GetInteger("frame")));
        Preferences::Close();
    }
    EXPECT_GT(finished, Kills);
    EXPECT_EQ(CountLogged("preferences"), 0);
}

TEST_F(PreferencesTest, KeepsEachKindAndForgetsWhatWasDeleted)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    Preferences::SetInteger("integer", -3);
    Preferences::SetReal("real", 2);
    Preferences::SetText("text", "'; DROP TABLE preferences; -- \xC3\xA4");
    Preferences::SetText("gone", "1");
    Step();
    Preferences::Delete("gone");
    EXPECT_FALSE(Preferences::Has("gone"));
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Preferences::GetInteger("integer"), -3);
    EXPECT_EQ(Preferences::GetReal("real"), 2);
    EXPECT_EQ(Preferences::GetText("text"), "'; DROP TABLE preferences; -- \xC3\xA4");
    EXPECT_EQ(Preferences::GetInteger("text", 5), 5);
    EXPECT_FALSE(Preferences::Has("gone"));
    Preferences::DeleteAll();
    Preferences::SetInteger("new", 1);
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_FALSE(Preferences::Has("integer"));
    EXPECT_TRUE(Preferences::Has("new"));
}

TEST_F(PreferencesTest, ADamagedFileIsSetAside)
{
    std::ofstream(Folder / "preferences.db") << std::string(5000, 'x');
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(CountLogged("set aside"), 1);
    EXPECT_TRUE(fs::exists(Folder / "preferences.db.damaged"));
    Preferences::SetInteger("a", 1);
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Preferences::GetInteger("a"), 1);

    EXPECT_FALSE(Preferences::Open(Folder / "preferences.db")); // no folder
    Preferences::SetInteger("b", 1);
    EXPECT_EQ(Preferences::GetInteger("b"), 1);
}

TEST_F(PreferencesTest, SecretsLieInAFileOfTheirOwnerOnly)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    Secrets::Set("token", "abc\"1");
    struct stat file
    {
    };
    ASSERT_EQ(stat((Folder / "secrets.json").c_str(), &file), 0);
    EXPECT_EQ(file.st_mode & 0777, 0600u);
    Preferences::Close();
    EXPECT_EQ(Secrets::Get("token"), "");
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Secrets::Get("token"), "abc\"1");
    EXPECT_EQ(CountLogged("abc"), 0);
    Secrets::Delete("token");
    EXPECT_EQ(Secrets::Get("token"), "");
}
