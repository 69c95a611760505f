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

std::filesystem::path Files::SetAside(const std::filesystem::path& path)
{
    std::error_code ignored;
    std::string place = path.string() + ".damaged";
    for (int number = 2; number <= 10 && std::filesystem::exists(place, ignored); ++number)
        place = path.string() + ".damaged-" + std::to_string(number);
    std::filesystem::rename(path, place, ignored);
    return place;
}
