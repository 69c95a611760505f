#pragma once

#include <filesystem>
#include <string_view>

// Writes files so that a crash or a full disk spoils none.
class Files
{
public:
    // The old file stays whole until the new one is. False when it can't be written.
    static bool Replace(const std::filesystem::path& path, std::string_view text);
};
