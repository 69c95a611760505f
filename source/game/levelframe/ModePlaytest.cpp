// The playtester's way into a level.

#include "engine/testing/Playtest.h"
#include "engine/world/World.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/events/manager/EventManager.h"

#include <filesystem>

namespace
{
// The next level that the menu begins is the player's own again.
void ForgetFileAfter(const std::string& mode, Common::LoadingManager& loading)
{
    // The token outlives the call, so that the next use of the command takes out the earlier
    // listener before it adds its own. Otherwise they would pile up.
    static Token leaving = 0;
    World::ActiveSceneChanged().Remove(leaving);
    leaving = World::ActiveSceneChanged().Add(&loading,
                                              [mode](const std::string& scene)
                                              {
                                                  // A change to the mode's own scene keeps the file,
                                                  // so arriving in the level doesn't drop it.
                                                  if (scene != mode)
                                                      Common::LoadLevelConfig::UseFile(mode, "");
                                              });
}

// As the menu does: for a life, and in place of the scene that is shown.
void EnterLevel(const Playtest::Words& words)
{
    const std::string& mode = words[0];
    // Both words are checked before anything is changed, so a mistyped mode or file leaves the
    // game as it was.
    if (!World::HasScene(mode))
        throw Playtest::Failure(fmt::format("there is no mode \"{}\"", mode));
    if (!std::filesystem::is_regular_file(words[1]))
        throw Playtest::Failure(fmt::format("there is no file \"{}\"", words[1]));
    // The file is set before the scene is asked for, so that it is in place when the level loads.
    Common::LoadLevelConfig::UseFile(mode, words[1]);
    if (Common::ProgressionHandler::Exists())
    {
        Common::ProgressionHandler::Instance()->PrepareToEnterLevel(mode, "playtest");
        Common::ProgressionHandler::Instance()->SetAndCacheWinStreaks();
    }
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->PrepareForInGameEvents();
    Common::LoadingManager* loading = Common::LoadingManager::Instance;
    // The listener that drops the file is bound to the LoadingManager, so a direct load goes
    // without it.
    if (!loading)
        return World::LoadScene(mode, SceneMode::Single);
    // Listening starts before the swap, so that no change of scene is missed.
    ForgetFileAfter(mode, *loading);
    loading->SwapScenes(mode, World::GetActiveScene(), mode, true);
}

AT_START(Playtest::AddCommand("level", "MODE FILE", &EnterLevel));
}
