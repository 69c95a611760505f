#pragma once

#include "engine/core/Json.h"
#include "engine/world/Component.h"

namespace Common
{
// Finds the file of a level and reads it into its mode's record T.
class LoadLevelConfig
{
public:
    // "Match3/Levels/Level7.qvconfig", or with a variant "Match3_Hard/Levels/Level7.qvconfig"
    static std::string GetLevelAddressableKey(const std::string& gameMode, int levelIndex,
                                              const std::string& gameModeVariant = "");

    // None, with an error in the log, when the file is missing or broken.
    template <class T>
    static std::shared_ptr<T> LoadLevel(const std::string& gameMode, int levelIndex,
                                        const std::string& gameModeVariant = "")
    {
        return LoadLevelAddressable<T>(GetLevelAddressableKey(gameMode, levelIndex, gameModeVariant));
    }
    template <class T>
    static std::shared_ptr<T> LoadLevelAddressable(const std::string& key)
    {
        auto level = std::make_shared<T>();
        if (!ReadLevel(key, TypeOf<T>(), level.get()))
            return nullptr;
        if constexpr (requires { level->Repair(key); })
            if (!level->Repair(key))
                return nullptr;
        return level;
    }

    // The same a frame later; the callback hears of a missing or broken file too, with none.
    template <class T>
    static Routine LoadLevelAddressableCoroutine(std::string key, std::function<void(std::shared_ptr<T>)> callback)
    {
        co_await NextFrame{};
        callback(LoadLevelAddressable<T>(key));
    }
    template <class T>
    static void LoadLevelCoroutine(const std::string& gameMode, int levelIndex, const std::string& gameModeVariant,
                                   Component& runner, std::function<void(std::shared_ptr<T>)> callback)
    {
        runner.StartRoutine(LoadLevelAddressableCoroutine<T>(
            GetLevelAddressableKey(gameMode, levelIndex, gameModeVariant), std::move(callback)));
    }

    static bool HasLevel(const std::string& gameMode, int levelIndex);
    static bool HasPreviousLevel(const std::string& gameMode, int levelIndex);
    static bool HasNextLevel(const std::string& gameMode, int levelIndex);
    static int CountLevels(const std::string& gameMode); // from the first one up to a gap

    // For trying out levels: until the game ends, every level of this mode is this file. An empty path ends it.
    static void UseFile(const std::string& gameMode, const std::string& file);

private:
    static bool ReadLevel(const std::string& key, const Type& type, void* level);
};
}
