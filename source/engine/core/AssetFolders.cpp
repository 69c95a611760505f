/*
 * Keeps two folder paths for the whole program; both are empty until Set has run, so call it
 * before reading content.
 */
#include "AssetFolders.h"

namespace fs = std::filesystem;

namespace
{
fs::path contentFolder;
fs::path builtFolder;
}

void AssetFolders::Set(fs::path content, fs::path built)
{
    contentFolder = std::move(content);
    builtFolder = std::move(built);
}

const fs::path& AssetFolders::GetContent()
{
    return contentFolder;
}

const fs::path& AssetFolders::GetBuilt()
{
    return builtFolder;
}
