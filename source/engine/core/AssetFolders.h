#pragma once

#include <filesystem>

// Where content lies. Apart from Assets, since nearly every file includes that and few deal with folders.
class AssetFolders
{
public:
    // content/ as written by hand, and the folder that the build filled with sheets and sounds.
    static void Set(std::filesystem::path content, std::filesystem::path built);
    static const std::filesystem::path& GetContent();
    static const std::filesystem::path& GetBuilt();
};
