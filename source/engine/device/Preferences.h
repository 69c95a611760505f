#pragma once

#include <filesystem>
#include <string>

// What the player's device remembers. A write is visible at once, is stored by the end of the frame, and survives a
// killed process; Save stores at once.
class Preferences
{
public:
    static int GetInteger(const std::string& key, int fallback = 0);
    static float GetReal(const std::string& key, float fallback = 0);
    static std::string GetText(const std::string& key, const std::string& fallback = "");
    static void SetInteger(const std::string& key, int value);
    static void SetReal(const std::string& key, float value);
    static void SetText(const std::string& key, const std::string& value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    static void Save();

    // The player's folder; without one everything stays in memory, as tests want it. False when it can't be used.
    // A damaged file is set aside. World::Clear closes the store.
    static bool Open(const std::filesystem::path& folder);
    static void Close();
    static const std::filesystem::path& GetFolder();
};
