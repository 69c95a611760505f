/*
 * Makes a folder with a unique name under the system's temporary path and removes it, with all
 * that is in it, when the object goes.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <unistd.h>

// A folder that goes with the test.
class TemporaryFolder
{
public:
    TemporaryFolder()
    {
        std::string name = (std::filesystem::temp_directory_path() / "velmora-test-XXXXXX").string();
        // mkdtemp writes over the six X in place, so it needs a string of its own.
        _path = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(_path); }
    // A copy would remove the folder while the other still uses it.
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& GetPath() const { return _path; }
    void Write(const std::string& file, const std::string& text) const
    {
        std::filesystem::create_directories((_path / file).parent_path());
        std::ofstream(_path / file) << text;
    }

private:
    std::filesystem::path _path;
};
