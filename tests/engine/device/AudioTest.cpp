#include "engine/core/AssetFolders.h"
#include "WorldTest.h"

#include "engine/device/Audio.h"

#include <cstdlib>
#include <fstream>
#include <thread>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
// One second of silence, 8000 bytes of mono.
void WriteSecond(const fs::path& file)
{
    const std::string head(
        "RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0data\x40\x1f\0\0", 44);
    std::ofstream(file, std::ios::binary) << head << std::string(8000, '\x80');
}

long ReadResidentKiB()
{
    long total = 0;
    long resident = 0;
    std::ifstream("/proc/self/statm") >> total >> resident;
    return resident * (sysconf(_SC_PAGESIZE) / 1024);
}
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
    const Voice fast = Audio::Play({.Clip = "one_second", .Pitch = 2, .Delay = 0.2f});
    const Voice loop = Audio::Play({.Clip = "one_second", .Loops = true});
    Clock::SetTimeScale(0);
    Step(40);
    EXPECT_TRUE(Audio::IsPlaying(fast));
    EXPECT_NEAR(Audio::GetTime(fast), 40 / 60.0f - 0.2f, 1e-4);
    Step(3);
    EXPECT_FALSE(Audio::IsPlaying(fast));
    EXPECT_TRUE(Audio::IsPlaying(plain));
    Step(20);
    EXPECT_FALSE(Audio::IsPlaying(plain));
    Audio::Stop(loop, 0.5f);
    EXPECT_TRUE(Audio::IsPlaying(loop));
    Step(31);
    EXPECT_FALSE(Audio::IsPlaying(loop));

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
    const long before = ReadResidentKiB();
    int tunes = 0;
    for (const auto& file : fs::directory_iterator(AssetFolders::GetBuilt() / "music"))
    {
        Audio::StopAll();
        ASSERT_NE(Audio::Play({.Clip = file.path().stem(), .Loops = true, .IsMusic = true}), 0u);
        listen();
        ++tunes;
    }
    EXPECT_GE(tunes, 3);
    EXPECT_LT(ReadResidentKiB() - before, 8 * 1024);
    EXPECT_EQ(CountLogged("can't be played"), 0);
}
