#pragma once

#include "BoosterAndPowerupSettings.h"

#include <typeindex>

namespace Common
{
// Where every part of the game finds the settings of a mode, by its name: "Match3", "BlockBlast", "BubblePop",
// "Solitaire", "Bingo".
class GameModeSettings
{
public:
    // content/settings/<mode>GameSettings.json as a T; none when it is missing or was read as something else.
    template <class T>
    static const T* GetSettings(const std::string& gameMode)
    {
        if (const auto known = _settings.find(gameMode); known != _settings.end())
            return known->second.Type == typeid(T) ? static_cast<const T*>(known->second.Asset) : WrongType(gameMode);
        const T* settings = ScriptableObjectExtensions::LoadResource<T>(gameMode + "GameSettings");
        if (settings)
            _settings.emplace(gameMode, Entry{typeid(T), settings});
        return settings;
    }

    // The boosters and powerups of a mode, or of the first one in the list. None, with an error in the log, when
    // there are none.
    static const BoosterAndPowerupGameModeLibrary* GetBoosterAndPowerupGameModeSettings(const std::string& gamemode);
    static const BoosterAndPowerupGameModeLibrary* GetFirstBoosterAndPowerupGameModeSettings();

private:
    struct Entry
    {
        std::type_index Type;
        const void* Asset;
    };
    static inline std::map<std::string, Entry> _settings;

    static std::nullptr_t WrongType(const std::string& gameMode);
};
}
