#include "Files.h"

#include <fstream>

bool Files::Replace(const std::filesystem::path& path, std::string_view text)
{
    std::error_code error;
    if (path.has_parent_path())
        std::filesystem::create_directories(path.parent_path(), error);
    const std::filesystem::path fresh = path.string() + ".new";
    std::ofstream file(fresh, std::ios::binary);
    file << text;
    file.close();
    if (!file)
    {
        std::filesystem::remove(fresh, error);
        return false;
    }
    std::filesystem::rename(fresh, path, error);
    return !error;
}
