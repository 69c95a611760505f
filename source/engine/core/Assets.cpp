/*
 * Turns keys into paths below the content folder and reads, tests or lists files there. Each
 * request goes through PathOf first, and a refused key counts as missing.
 */
#include "Assets.h"

#include "AssetFolders.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

namespace
{
// None when the key would lead out of the content folder.
std::optional<fs::path> PathOf(std::string_view key)
{
    // "a/../b" becomes "b" and passes, while "a/../../b" becomes "../b" and is refused.
    const fs::path relative = fs::path(key).lexically_normal();
    if (relative.is_absolute() || (!relative.empty() && *relative.begin() == ".."))
        return std::nullopt;
    return AssetFolders::GetContent() / relative;
}
}

std::optional<std::string> Assets::ReadText(std::string_view key)
{
    const auto path = PathOf(key);
    if (!path || !fs::is_regular_file(*path))
        return std::nullopt;
    std::ifstream file(*path, std::ios::binary);
    std::ostringstream text;
    // An empty file gives an empty text, not none.
    text << file.rdbuf();
    return std::move(text).str();
}

bool Assets::Exists(std::string_view key)
{
    const auto path = PathOf(key);
    return path && fs::is_regular_file(*path);
}

std::vector<std::string> Assets::List(std::string_view folder, std::string_view ending)
{
    std::vector<std::string> keys;
    const auto path = PathOf(folder);
    if (path && fs::is_directory(*path))
        for (const auto& entry : fs::recursive_directory_iterator(*path))
            if (entry.is_regular_file() && entry.path().string().ends_with(ending))
                keys.push_back(fs::relative(entry.path(), AssetFolders::GetContent()).string());
    // The directory walk has no fixed order, so sorting makes the result the same each time.
    std::sort(keys.begin(), keys.end());
    return keys;
}
