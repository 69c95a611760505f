/*
 * Builds the key of a level file, reads its text and fills a level record from the JSON. Every
 * read goes through ReadLevelText, where a file set by UseFile takes the place of the mode's own
 * levels. ReadLevel logs what goes wrong, while HasLevel and the calls built on it just answer, so
 * they can probe for levels that may not exist.
 */
#include "LoadLevelConfig.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"

#include <fstream>
#include <iterator>

namespace Common
{
namespace
{
std::map<std::string, std::string> filesInUse; // by mode

std::optional<std::string> ReadLevelText(const std::string& key)
{
    // The part before the first slash is looked up: "Match3/Levels/Level7.qvconfig" gives
    // "Match3". With a variant it is "Match3_Hard", which a file set for "Match3" doesn't replace.
    const auto chosen = filesInUse.find(key.substr(0, key.find('/')));
    if (chosen == filesInUse.end())
        return Assets::ReadText("levels/" + key);
    std::ifstream file(chosen->second, std::ios::binary);
    if (!file)
        return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(file), {});
}

struct AnyLevel
{
    // Without fields nothing is taken from the text, so HasLevel learns whether it can be read
    // without knowing the mode's record.
    FIELDS()
};
}

std::string LoadLevelConfig::GetLevelAddressableKey(const std::string& gameMode, int levelIndex,
                                                    const std::string& gameModeVariant)
{
    const std::string folder = gameModeVariant.empty() ? gameMode : gameMode + "_" + gameModeVariant;
    return fmt::format("{}/Levels/Level{}.qvconfig", folder, levelIndex);
}

bool LoadLevelConfig::ReadLevel(const std::string& key, const Type& type, void* level)
{
    const auto text = ReadLevelText(key);
    if (!text)
    {
        Log::Error("There is no level file {}", key);
        return false;
    }
    Json::Problems problems;
    if (!Json::Read(*text, type, level, &problems))
    {
        Log::Error("The level file {} can't be read", key);
        return false;
    }
    // Fields of other versions are no mistake, values that don't fit are.
    std::erase_if(problems, [](const Json::Problem& problem) { return problem.IsUnknownField; });
    if (!problems.empty())
        Log::Warning("The level file {} has {} values that can't be used, the first in line {}: {}", key,
                     problems.size(), problems.front().Line, problems.front().Text);
    return true;
}

bool LoadLevelConfig::HasLevel(const std::string& gameMode, int levelIndex)
{
    const auto text = ReadLevelText(GetLevelAddressableKey(gameMode, levelIndex));
    AnyLevel level;
    return text && Json::Read(*text, level);
}

bool LoadLevelConfig::HasPreviousLevel(const std::string& gameMode, int levelIndex)
{
    return HasLevel(gameMode, levelIndex - 1);
}

bool LoadLevelConfig::HasNextLevel(const std::string& gameMode, int levelIndex)
{
    return HasLevel(gameMode, levelIndex + 1);
}

int LoadLevelConfig::CountLevels(const std::string& gameMode)
{
    // A file in use answers for every index, so the loop below would find no gap and not end.
    if (filesInUse.contains(gameMode))
        return 1;
    static std::map<std::string, int> known; // the files stay as they are while the game runs
    // The loop runs just for a mode that is new to the map. With levels 1 to 3 there and 4 missing
    // it stops at 3, and later calls return that.
    const auto [count, isNew] = known.try_emplace(gameMode, 0);
    while (isNew && HasLevel(gameMode, count->second + 1))
        ++count->second;
    return count->second;
}

void LoadLevelConfig::UseFile(const std::string& gameMode, const std::string& file)
{
    if (file.empty())
        filesInUse.erase(gameMode);
    else
        filesInUse[gameMode] = file;
}
}
