/*
 * Checks that preferences and secrets outlast kills, damage, locked files and missing rights. A
 * test opens a temporary folder, sets values, lets a frame or Close store them, then harms or
 * copies the files and opens them again to compare. Both kinds lie in a file and a copy, from
 * which a damaged one is mended. They are shared by the whole process, and opening or closing the
 * preferences does the same to the secrets.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <sqlite3.h>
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
        // Closed first, as files in the folder may still be open.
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
    // _exit ends the forked child at once, without the endings of the test program it was copied
    // from.
    if (!Preferences::Open(folder))
        _exit(1);
    // Goes on from what the process before has stored, so the number grows over the kills.
    for (int frame = Preferences::GetInteger("frame") + 1;; ++frame)
    {
        Preferences::SetInteger("frame", frame);
        Preferences::SetText("text", std::to_string(frame));
        World::Frame(1.0 / 60);
        // Sent after the frame has returned, so a number that the parent reads has to be stored
        // already.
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
        // While the parent held this end too, its reads would wait forever after the death of the
        // child.
        close(ends[1]);
        const bool waits = kill % 8 != 0; // the others die at any moment of their start
        ASSERT_TRUE(!waits || read(ends[0], &finished, sizeof finished) == sizeof finished);
        // Spreads the kills over 0 to 1499 microseconds: kill 41 waits for 1517 % 1500, which is
        // 17.
        usleep(kill * 37 % 1500);
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Takes what is still in the pipe, so that finished becomes the last frame that was
        // reported.
        while (read(ends[0], &finished, sizeof finished) == sizeof finished)
            ;
        close(ends[0]);

        ASSERT_TRUE(Preferences::Open(Folder));
        // It may be more, as the child can die after a frame is stored and before it is reported.
        ASSERT_GE(Preferences::GetInteger("frame"), finished);
        // Both keys of a frame are stored together or not at all. The "0" is for a child that died
        // before anything was stored.
        ASSERT_EQ(Preferences::GetText("text", "0"), std::to_string(Preferences::GetInteger("frame")));
        Preferences::Close();
    }
    // Shows that the children got on with their frames, and that zeros weren't compared with
    // zeros.
    EXPECT_GT(finished, Kills);
    EXPECT_EQ(CountLogged("preferences"), 0);
}

TEST_F(PreferencesTest, KeepsEachKindAndForgetsWhatWasDeleted)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    Preferences::SetInteger("integer", -3);
    Preferences::SetReal("real", 2);
    // The quote would end a text in SQL, so this comes back whole only if it isn't read as part of
    // a statement.
    Preferences::SetText("text", "'; DROP TABLE preferences; -- \xC3\xA4");
    Preferences::SetText("gone", "1");
    Step();
    Preferences::Delete("gone");
    EXPECT_FALSE(Preferences::Has("gone"));
    // No frame has passed since the deletion, so storing it can't be left to the next one.
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Preferences::GetInteger("integer"), -3);
    EXPECT_EQ(Preferences::GetReal("real"), 2);
    EXPECT_EQ(Preferences::GetText("text"), "'; DROP TABLE preferences; -- \xC3\xA4");
    // A text that is no number gives the default.
    EXPECT_EQ(Preferences::GetInteger("text", 5), 5);
    EXPECT_FALSE(Preferences::Has("gone"));
    Preferences::DeleteAll();
    Preferences::SetInteger("new", 1);
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_FALSE(Preferences::Has("integer"));
    EXPECT_TRUE(Preferences::Has("new"));
}

// What a killed game leaves, with journals.
TEST_F(PreferencesTest, DamageToOneFileCostsNothing)
{
    const fs::path killed = Folder / "killed";
    ASSERT_TRUE(Preferences::Open(Folder / "played"));
    // Text for several pages, so that damage can hit values and not just the head of a file.
    for (int key = 0; key < 200; ++key)
        Preferences::SetText("key" + std::to_string(key), std::string(50, 'a'));
    Step();
    Preferences::SetInteger("level", 12);
    Step();
    // Copied while it is open, because SQLite moves the journal into the file and removes it when
    // the last connection is closed.
    fs::copy(Folder / "played", killed);
    Preferences::Close();

    for (const std::string part : {"preferences.db", "preferences.db-wal", "preferences.db-shm", "preferences.copy.db",
                                   "preferences.copy.db-wal"})
        for (int hurt = -2; hurt < 40; ++hurt) // none of it is left, half is left, or one byte is wrong
        {
            const fs::path folder = Folder / "hurt";
            fs::remove_all(folder);
            fs::copy(killed, folder);
            const fs::path file = folder / part;
            const auto size = fs::file_size(file);
            if (hurt < 0)
                fs::resize_file(file, hurt == -2 ? 0 : size / 2);
            else
            {
                std::fstream bytes(file, std::ios::binary | std::ios::in | std::ios::out);
                const auto place = static_cast<std::streamoff>(Random::Looks().Integer(0, static_cast<int>(size) - 1));
                bytes.seekg(place);
                const int byte = bytes.get();
                // Reading has moved on by one byte, and a stream needs a seek between reading and
                // writing.
                bytes.seekp(place);
                // Flips one bit, so the byte is sure to differ from what it was.
                bytes.put(static_cast<char>(byte ^ 16));
            }
            ASSERT_TRUE(Preferences::Open(folder));
            EXPECT_EQ(Preferences::GetInteger("level"), 12) << part << " " << hurt;
            EXPECT_EQ(Preferences::GetText("key77"), std::string(50, 'a')) << part << " " << hurt;
            // Damage may be reported here, but not as a loss, since the other files still have
            // everything.
            EXPECT_NE(Preferences::GetDamage(), Preferences::Damage::Lost);
            Preferences::Close();
        }
}

// Somebody took the file away, and its journal stayed. That tells of pages which the new file doesn't have.
TEST_F(PreferencesTest, AnOldJournalDoesNotReachANewFile)
{
    const fs::path played = Folder / "played";
    const fs::path left = Folder / "left";
    const auto fill = [&](const std::string& name)
    {
        ASSERT_TRUE(Preferences::Open(played));
        for (int key = 0; key < 200; ++key)
            Preferences::SetText(name + std::to_string(key), std::string(1000, 'a'));
        Step();
    };
    fill("a");
    // Closing moves the first keys into the files. The next ones then lie in journals for as long
    // as the folder is open, and these are copied without the files they belong to.
    Preferences::Close();
    fill("b");
    fs::create_directory(left);
    for (const char* journal : {"preferences.db-wal", "preferences.copy.db-wal"})
        fs::copy(played / journal, left);

    ASSERT_TRUE(Preferences::Open(left));
    Preferences::SetInteger("level", 1);
    Step();
    // Once more as a kill would leave it, now with journals that belong to the new files.
    fs::copy(left, Folder / "killed");
    ASSERT_TRUE(Preferences::Open(Folder / "killed"));
    EXPECT_EQ(Preferences::GetInteger("level"), 1);
    EXPECT_EQ(Preferences::GetDamage(), Preferences::Damage::None);
}

TEST_F(PreferencesTest, WhatCannotBeMendedIsSetAsideAndSaid)
{
    // The first round leaves its damaged file behind, so the second needs another name for its
    // own. The text in each is the name it should get, which is no database, and shows at the end
    // that it was kept unchanged.
    for (const std::string kept : {"preferences.db.damaged", "preferences.db.damaged-2"})
    {
        std::ofstream(Folder / "preferences.db") << kept;
        // Empty, so there is nothing to mend the other from.
        std::ofstream(Folder / "preferences.copy.db");
        ASSERT_TRUE(Preferences::Open(Folder));
        EXPECT_EQ(Preferences::GetDamage(), Preferences::Damage::Lost);
        EXPECT_FALSE(Preferences::Has("a"));
        Preferences::SetInteger("a", 1);
        ASSERT_TRUE(Preferences::Open(Folder));
        // The loss is told once; the next start finds sound files.
        EXPECT_EQ(Preferences::GetDamage(), Preferences::Damage::None);
        EXPECT_EQ(Preferences::GetInteger("a"), 1);
        Preferences::Close();
        std::string text;
        std::getline(std::ifstream(Folder / kept), text);
        EXPECT_EQ(text, kept);
    }
}

TEST_F(PreferencesTest, APlayersFolderIsHisAlone)
{
    using enum fs::perms;
    const auto rights = [this] { return fs::status(Folder).permissions(); };
    // mkdtemp makes a folder for its owner alone, so it is opened to others first, to see that
    // Open closes it.
    fs::permissions(Folder, owner_all | group_read | group_exec | others_read | others_exec);
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(rights(), owner_all);
    Preferences::Close();

    fs::permissions(Folder, all | sticky_bit); // as for everybody's temporary files
    ASSERT_TRUE(Preferences::Open(Folder));
    // Taking rights from a shared folder would shut out everybody else who uses it.
    EXPECT_EQ(rights(), all | sticky_bit);
}

TEST_F(PreferencesTest, OnlyOneGameUsesAFolder)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    Preferences::SetInteger("level", 3);
    Preferences::Save();
    const pid_t second = fork();
    if (second == 0)
    {
        // With -n it gives up instead of waiting: 1 means that the folder is locked, 0 that it was
        // free and "true" has run. The 127 below is for a system without this program.
        execl("/usr/bin/flock", "flock", "-n", Folder.c_str(), "true", nullptr);
        _exit(127);
    }
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 1);
}

TEST_F(PreferencesTest, APlayerWhoseFilesAreBusyPlaysOnAndIsStoredLater)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    Preferences::SetInteger("level", 3);
    Preferences::Close();
    sqlite3* others[2];
    for (int index = 0; index < 2; ++index)
    {
        sqlite3_open((Folder / (index ? "preferences.copy.db" : "preferences.db")).c_str(), &others[index]);
        // Like another program in the middle of a change. The deletion isn't committed, so closing
        // the connection undoes it.
        ASSERT_EQ(sqlite3_exec(others[index], "PRAGMA locking_mode=EXCLUSIVE; BEGIN EXCLUSIVE; DELETE FROM preferences",
                               nullptr, nullptr, nullptr),
                  SQLITE_OK);
    }
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Preferences::GetInteger("level"), 3);
    EXPECT_FALSE(Preferences::IsStoring());
    // Set while both files are locked, so it has to be held until they are free.
    Preferences::SetInteger("level", 4);
    Step(60);
    for (sqlite3* other : others)
        sqlite3_close(other);
    // Time to try again by itself, without a new Open.
    Step(60);
    EXPECT_TRUE(Preferences::IsStoring());
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Preferences::GetInteger("level"), 4);

    ASSERT_TRUE(Preferences::Open(Folder / "preferences.db")); // no folder
    // Open has still returned true: the game goes on without a folder, and gives back what was
    // set.
    EXPECT_FALSE(Preferences::IsStoring());
    Preferences::SetInteger("b", 1);
    EXPECT_EQ(Preferences::GetInteger("b"), 1);
}

TEST_F(PreferencesTest, DamagedSecretsComeBackFromTheirCopy)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    Secrets::Set("token", "abcdef");
    Preferences::Close();
    // Close forgets the secrets in memory too, so what is read after the next Open comes from the
    // files.
    EXPECT_EQ(Secrets::Get("token"), "");
    for (const std::string name : {"secrets.json", "secrets.copy.json"})
        for (const bool isEmpty : {true, false})
        {
            std::string text;
            // Reads up to a zero byte, which JSON text doesn't have, and so the whole file.
            std::getline(std::ifstream(Folder / name), text, '\0');
            // This fails too if the damage of the round before wasn't mended in the file itself.
            ASSERT_NE(text.find("abcdef"), std::string::npos);
            // It is still valid JSON with a value of the same length, so reading it without an
            // error isn't enough to notice.
            text.replace(text.find("abcdef"), 6, "abcdeg");
            std::ofstream(Folder / name) << (isEmpty ? "" : text);
            ASSERT_TRUE(Preferences::Open(Folder));
            EXPECT_EQ(Secrets::Get("token"), "abcdef");
            Preferences::Close();
            EXPECT_EQ(Secrets::Get("token"), "");
        }
    // The part that the right and the changed value share, so neither of them may stand in the
    // log.
    EXPECT_EQ(CountLogged("abcde"), 0);
}

TEST_F(PreferencesTest, SecretsThatCannotBeReadStayForLater)
{
    const auto close = []
    {
        Preferences::Close();
        EXPECT_EQ(Secrets::Get("token"), "");
    };
    ASSERT_TRUE(Preferences::Open(Folder));
    Secrets::Set("token", "abcdef");
    close();
    for (const std::string name : {"secrets.json", "secrets.copy.json"})
    {
        fs::rename(Folder / name, Folder / (name + ".kept"));
        fs::create_symlink("/proc/self/mem", Folder / name); // opens, but can't be read from its beginning
    }
    ASSERT_TRUE(Preferences::Open(Folder));
    // The files exist but can't be read, so this must not be written over what they may hold.
    Secrets::Set("token", "xyz");
    close();
    for (const std::string name : {"secrets.json", "secrets.copy.json"})
    {
        EXPECT_TRUE(fs::is_symlink(Folder / name));
        // Puts the file in place of the link, as if the trouble had passed.
        fs::rename(Folder / (name + ".kept"), Folder / name);
    }
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Secrets::Get("token"), "abcdef");
}

TEST_F(PreferencesTest, SecretsLieInAFileOfTheirOwnerOnly)
{
    ASSERT_TRUE(Preferences::Open(Folder));
    // The quote has to be escaped in the file and come back as it was.
    Secrets::Set("token", "abc\"1");
    struct stat file
    {
    };
    ASSERT_EQ(stat((Folder / "secrets.json").c_str(), &file), 0);
    // The mask leaves out the kind of file. 0600 lets the owner read and write, and nobody else do
    // anything.
    EXPECT_EQ(file.st_mode & 0777, 0600u);
    Preferences::Close();
    EXPECT_EQ(Secrets::Get("token"), "");
    ASSERT_TRUE(Preferences::Open(Folder));
    EXPECT_EQ(Secrets::Get("token"), "abc\"1");
    EXPECT_EQ(CountLogged("abc"), 0);
    Secrets::Delete("token");
    EXPECT_EQ(Secrets::Get("token"), "");
}

TEST_F(PreferencesTest, AFolderThatMayNotBeMadeIsAMatterOfRights)
{
    EXPECT_TRUE(Preferences::Open(Folder / "player"));
    EXPECT_TRUE(Preferences::MayStore());
    Preferences::Close();
    fs::remove_all(Folder / "player");
    // Without the right to write, no folder can be made inside.
    chmod(Folder.c_str(), S_IRUSR | S_IXUSR | S_IROTH | S_IXOTH);
    const auto playAsAnyone = [&]
    {
        constexpr int Nobody = 65534;
        // Rights don't hold root back, so a test run by root has to become somebody else first.
        if (geteuid() == 0 && setuid(Nobody) != 0)
            _exit(2);
        Preferences::Open(Folder / "player");
        // Gives 0 if it neither stores nor may.
        _exit(Preferences::IsStoring() || Preferences::MayStore());
    };
    // Runs in a process of its own, so the test itself keeps its user.
    EXPECT_EXIT(playAsAnyone(), testing::ExitedWithCode(0), "");
    chmod(Folder.c_str(), S_IRWXU);
}
