/*
 * Replaces a file by writing a neighbour and renaming it over the old one, and moves damaged files
 * aside under a free name while there is one.
 */
#include "Files.h"

#include <filesystem>
#include <fstream>

bool Files::Replace(const std::string& path, std::string_view text)
{
    std::error_code error;
    if (const std::filesystem::path folder = std::filesystem::path(path).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder, error);
    const std::string fresh = path + ".new";
    std::ofstream file(fresh, std::ios::binary);
    file << text;
    file.close();
    // Tested after the close, because buffered bytes may be written only then and a full disk may
    // not show before.
    if (!file)
    {
        std::filesystem::remove(fresh, error);
        return false;
    }
    std::filesystem::rename(fresh, path, error);
    return !error;
}

std::string Files::SetAside(const std::string& path)
{
    std::error_code ignored;
    std::string place = path + ".damaged";
    for (int number = 2; number <= 10 && std::filesystem::exists(place, ignored); ++number)
        place = path + ".damaged-" + std::to_string(number);
    std::filesystem::rename(path, place, ignored);
    return place;
}
