/*
 * Tests sounds by the clock alone, with SDL's dummy device, and with its disk device, which writes
 * what would be heard into a file. The cases that lose a device or record one run in a process of
 * their own: a function is registered under a name, FreshProcess::Start runs it with a folder
 * which the test has filled, and waitpid brings back its status. Sounds are looked up in the built
 * folder, so that is set before they are played.
 */
#include "engine/core/AssetFolders.h"
#include "FreshProcess.h"
#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/device/Audio.h"

#include <cstdlib>
#include <fstream>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
// One second of mono, 8000 bytes that are all the same.
void WriteSecond(const fs::path& file, char level = '\x80')
{
    // The length is given because the text has zero bytes, and would otherwise end at the first of
    // them.
    const std::string head(
        "RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0data\x40\x1f\0\0", 44);
    std::ofstream(file, std::ios::binary) << head << std::string(8000, level);
}

long ReadResidentKiB()
{
    long total = 0;
    long resident = 0;
    // These are pages, not bytes: with pages of 4096 bytes, each counts as 4 KiB.
    std::ifstream("/proc/self/statm") >> total >> resident;
    return resident * (sysconf(_SC_PAGESIZE) / 1024);
}

// Plays a high level twice at once, and cuts it short; the device writes what is heard.
int PlayCut(const std::string& folder)
{
    const fs::path heard = fs::path(folder) / "heard";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    AssetFolders::Set(AssetFolders::GetContent(), folder);
    Audio::OpenDevice();
    const auto listen = [&]
    {
        // Waits until the file has grown by 64 KiB; the size before is taken once, at the start.
        for (const std::uintmax_t before = fs::file_size(heard); fs::file_size(heard) < before + 64 * 1024;)
        {
            World::Frame(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(5)); // the device goes by its own clock
        }
    };
    const Voice voice = Audio::Play({.Clip = "level", .Loops = true});
    Audio::Play({.Clip = "level"});
    listen();
    // Cut in the middle of its loop. Listening on records how it ends and the quiet after it.
    Audio::Stop(voice);
    listen();
    return 0;
}
AT_START(FreshProcess::Add("cut", &PlayCut));

// Stops a sound when the device that played it is gone, and no other is there.
int StopAfterLoss(const std::string& folder)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    AssetFolders::Set(AssetFolders::GetContent(), folder);
    Audio::OpenDevice();
    const Voice voice = Audio::Play({.Clip = "level", .Loops = true});
    World::Frame(1.0 / 60);
    // SDL has no driver of this name, so no other device can be opened after the loss.
    setenv("SDL_AUDIODRIVER", "none", 1);
    Audio::LoseDevice();
    World::Frame(1.0 / 60);
    // The voice has outlived its device. If one of these calls crashed, the status wouldn't be 0.
    Audio::SetVolume(voice, 0.5f);
    Audio::Stop(voice);
    return 0;
}
AT_START(FreshProcess::Add("loss", &StopAfterLoss));
}

class AudioTest : public WorldTest
{
};

TEST_F(AudioTest, PlaysByTheClockWithoutADevice)
{
    const fs::path built = AssetFolders::GetBuilt();
    std::string folder = (fs::temp_directory_path() / "velmora-XXXXXX").string();
    ASSERT_TRUE(mkdtemp(folder.data()));
    fs::create_directories(fs::path(folder) / "sounds");
    WriteSecond(fs::path(folder) / "sounds/one_second.wav");
    AssetFolders::Set(AssetFolders::GetContent(), folder);

    EXPECT_FLOAT_EQ(Audio::GetLength("one_second"), 1);
    EXPECT_EQ(Audio::Play({.Clip = "no such sound"}), 0u);
    const Voice plain = Audio::Play({.Clip = "one_second"});
    // After a delay of 0.2 it takes 0.5 at twice the pitch, so it ends at 0.7, which is frame 42,
    // between the looks at 40 and 43. Its time is counted from the end of the delay.
    const Voice fast = Audio::Play({.Clip = "one_second", .Pitch = 2, .Delay = 0.2f});
    const Voice loop = Audio::Play({.Clip = "one_second", .Loops = true});
    // Sounds run on while the game's time stands still.
    Clock::SetTimeScale(0);
    Step(40);
    EXPECT_TRUE(Audio::IsPlaying(fast));
    EXPECT_NEAR(Audio::GetTime(fast), 40 / 60.0f - 0.2f, 1e-4);
    Step(3);
    EXPECT_FALSE(Audio::IsPlaying(fast));
    EXPECT_TRUE(Audio::IsPlaying(plain));
    Step(20);
    EXPECT_FALSE(Audio::IsPlaying(plain));
    // Fades for 30 frames, in which it still counts as playing.
    Audio::Stop(loop, 0.5f);
    EXPECT_TRUE(Audio::IsPlaying(loop));
    Step(31);
    EXPECT_FALSE(Audio::IsPlaying(loop));

    // The setting outlives this test, and others read from the built folder, so it is set back
    // before this one is removed.
    AssetFolders::Set(AssetFolders::GetContent(), built);
    fs::remove_all(folder);
}

// Decoded, each of them would take 20 MiB and more.
TEST_F(AudioTest, TunesAreReadWhileTheyPlay)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Audio::OpenDevice();
    const auto listen = []
    {
        Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(300)); // the device goes by its own clock
    };
    // Taken once the device is open, so that its memory isn't counted with the tunes.
    const long before = ReadResidentKiB();
    int tunes = 0;
    for (const auto& file : fs::directory_iterator(AssetFolders::GetBuilt() / "music"))
    {
        Audio::StopAll();
        ASSERT_NE(Audio::Play({.Clip = file.path().stem(), .Loops = true, .IsMusic = true}), 0u);
        listen();
        ++tunes;
    }
    // An empty folder would pass otherwise.
    EXPECT_GE(tunes, 3);
    EXPECT_LT(ReadResidentKiB() - before, 8 * 1024);
    EXPECT_EQ(CountLogged("can't be played"), 0);
}

TEST_F(AudioTest, ASoundCanBeStoppedAfterItsDeviceWasLost)
{
    const TemporaryFolder folder;
    fs::create_directories(folder.GetPath() / "sounds");
    WriteSecond(folder.GetPath() / "sounds/level.wav");
    // Stays 1, and so fails the test, if waitpid finds no child.
    int status = 1;
    waitpid(FreshProcess::Start("loss", folder.GetPath().string()), &status, 0);
    EXPECT_EQ(status, 0);
}

TEST_F(AudioTest, EqualSoundsAreHeardAsOneAndDoNotClickWhenCutShort)
{
    const TemporaryFolder folder;
    fs::create_directories(folder.GetPath() / "sounds");
    // 0xC0 is 64 above the middle of 0x80, which makes 16384 in 16 bits. Two of them added up
    // would reach 32768, far above the limit of 20000.
    WriteSecond(folder.GetPath() / "sounds/level.wav", '\xC0');
    int status = 1;
    waitpid(FreshProcess::Start("cut", folder.GetPath().string()), &status, 0);
    ASSERT_EQ(status, 0);

    std::ifstream heard(folder.GetPath() / "heard", std::ios::binary);
    int highest = 0;
    int deepestFall = 0;
    std::int16_t before[2] = {};
    // Reads both channels at a time and compares the first. After the loop, before holds the last
    // sample.
    for (std::int16_t now[2]; heard.read(reinterpret_cast<char*>(now), sizeof now); before[0] = now[0])
    {
        highest = std::max<int>(highest, now[0]);
        deepestFall = std::max(deepestFall, before[0] - now[0]);
    }
    EXPECT_GT(highest, 10000);
    EXPECT_LT(highest, 20000); // no louder than one
    EXPECT_EQ(before[0], 0);
    // Cut off at once, the sound would fall by its whole height from one sample to the next; a
    // fade goes down in small steps.
    EXPECT_LT(deepestFall, highest / 10);
}
