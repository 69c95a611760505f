/*
 * Follows game modes through loading, starting, updating and giving way to one another, together
 * with scene loading and music. TestMode notes each call it gets, so a test can compare the order
 * after a given number of frames. Modes form a stack in which a newly added one comes on top. A
 * mode needs four frames to start and a fifth for its first update, which is why the tests often
 * step five.
 */
#include "QuietMode.h"
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/sound/SoundManager.h"

using CoreKit::GameModeInterface;
using CoreKit::GameModeRuntimeManager;

namespace
{
class TestMode : public QuietMode<>
{
public:
    std::vector<std::string> Calls;

    std::string GetGameName() override { return "Match3"; }
    Routine LoadAndInitialize() override
    {
        Calls.push_back("load");
        co_await NextFrame{};
        co_await Seconds{100}; // any wait is one frame
        co_await NextFrame{};
        Calls.push_back("loaded");
    }
    void StartMode() override
    {
        Calls.push_back("start");
        // Only the music test creates a sound manager; the other modes start without one.
        if (SoundManager::SoundManager::Exists())
            SoundManager::SoundManager::Instance()->SwapMusicTracks("MATCH3"); // its name, in any case
    }
    void UpdateMode(float) override { Calls.push_back("update"); }
    Routine ShutdownAndUnload() override
    {
        Calls.push_back("shutdown");
        co_await NextFrame{};
    }
};

using Calls = std::vector<std::string>;

class ModesTest : public WorldTest
{
};
}

REGISTER_COMPONENT(TestMode)

TEST_F(ModesTest, AModeThatWaitsThreeTimesStartsOnTheFourthFrame)
{
    const TestMode& mode = Object::Create("mode").Add<TestMode>();
    // The first frame runs up to the first wait, and each one after it gets past one of the three.
    // So three frames leave only "load"; on the fourth the load ends and the start follows at
    // once.
    Step(3);
    EXPECT_EQ(mode.Calls, (Calls{"load"}));
    Step();
    EXPECT_EQ(mode.Calls, (Calls{"load", "loaded", "start"}));
    Step();
    EXPECT_EQ(mode.Calls.back(), "update");
}

TEST_F(ModesTest, OnlyTheTopModeRunsAndTheOneBelowGoesOnAfterwards)
{
    const TestMode& below = Object::Create("below").Add<TestMode>();
    Step(5);
    // The count is taken while this mode is on top. It must stand still as long as another is
    // above it and grow again once that one is gone.
    const std::size_t calls = below.Calls.size();
    TestMode& above = Object::Create("above").Add<TestMode>();
    Step(5);
    EXPECT_EQ(below.Calls.size(), calls);
    EXPECT_EQ(above.Calls.back(), "update");
    above.GetObject().Destroy();
    Step(2);
    EXPECT_GT(below.Calls.size(), calls);
}

TEST_F(ModesTest, AfterAFailedLoadTheWayToTheMenuIsOpen)
{
    Common::LoadingManager& loader = Object::Create("loader").Add<Common::LoadingManager>();
    loader.LoadScene("NoSuchScene", SceneMode::Single, "NoSuchScene", true);
    Step(2);
    EXPECT_EQ(CountLogged("Failed to load"), 1);
    // The loader must leave its loading state after the failure, so that the quit below can still
    // bring up the menu.
    EXPECT_FALSE(loader.IsLoading());

    // The quit is asked for before the mode has had a single frame, so it must not depend on a
    // finished load.
    Object::Create("mode").Add<TestMode>().RequestQuitToMenu();
    Step(10);
    EXPECT_EQ(World::GetActiveScene(), "MainMenuScene");
    EXPECT_FALSE(loader.IsLoading());
}

TEST_F(ModesTest, MusicAskedForWhileOffPlaysOnceItIsOn)
{
    using SoundManager::SoundType;
    SoundManager::SoundManager& sounds = Object::Create("sounds").Add<SoundManager::SoundManager>();
    Step();
    // The mode asks for its track while music is off. The wish is kept, and switching music on
    // plays it once.
    sounds.SetSoundTypeOnOff(SoundType::Music, false);
    Object::Create("mode").Add<TestMode>();
    Step(5);
    EXPECT_EQ(sounds.CountPlays("music_garden"), 0);
    // The fallback is 1, so a 0 shows that the setting was really stored.
    EXPECT_EQ(Preferences::GetInteger("MusicMuted", 1), 0);
    sounds.SetSoundTypeOnOff(SoundType::Music, true);
    EXPECT_EQ(sounds.CountPlays("music_garden"), 1);
    sounds.SwapMusicTracks("Match3"); // it plays already
    EXPECT_EQ(sounds.CountPlays("music_garden"), 1);

    sounds.SetSoundTypeOnOff(SoundType::Music, false);
    sounds.GetObject().Destroy();
    Step();
    // The new manager has only the stored setting to go by, and the music was switched off before
    // the old one went.
    EXPECT_FALSE(Object::Create("the next start").Add<SoundManager::SoundManager>().IsMusicOn);
}
