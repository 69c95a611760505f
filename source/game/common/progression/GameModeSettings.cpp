/*
 * Looks up the boosters and powerups of a game mode in the loaded settings. What can't be found is
 * logged and answered with null, so callers must check; what is found points into the settings and
 * isn't a copy.
 */
#include "GameModeSettings.h"

#include <algorithm>

namespace Common
{
namespace
{
const BoosterAndPowerupSettings* LoadLibraries()
{
    const auto* settings =
        ScriptableObjectExtensions::LoadResource<BoosterAndPowerupSettings>("BoosterAndPowerupSettings");
    // An empty list counts as missing, which is why GetFirstBoosterAndPowerupGameModeSettings may
    // call front() without a check.
    if (settings && !settings->BoosterAndPowerupLibraries.empty())
        return settings;
    Log::Error("No BoosterAndPowerupSettings exists.");
    return nullptr;
}
}

const BoosterAndPowerupGameModeLibrary*
GameModeSettings::GetBoosterAndPowerupGameModeSettings(const std::string& gamemode)
{
    const BoosterAndPowerupSettings* settings = LoadLibraries();
    if (!settings)
        return nullptr;
    const auto library =
        std::ranges::find(settings->BoosterAndPowerupLibraries, gamemode, &BoosterAndPowerupGameModeLibrary::GameMode);
    if (library != settings->BoosterAndPowerupLibraries.end())
        return &*library;
    Log::Error("Could not find settings for game mode: {}", gamemode);
    return nullptr;
}

const BoosterAndPowerupGameModeLibrary* GameModeSettings::GetFirstBoosterAndPowerupGameModeSettings()
{
    const BoosterAndPowerupSettings* settings = LoadLibraries();
    return settings ? &settings->BoosterAndPowerupLibraries.front() : nullptr;
}

// The null pointer type lets a function that returns any kind of pointer log and give up in one
// return statement.
std::nullptr_t GameModeSettings::WrongType(const std::string& gameMode)
{
    Log::Error("Error loading settings for {}: wrong type", gameMode);
    return nullptr;
}
}
