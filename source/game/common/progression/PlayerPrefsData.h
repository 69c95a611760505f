/*
 * Keeps one value in memory and, as JSON text, in the preferences. LoadFromDisk brings it in,
 * falling back to a default, and SaveToDisk writes it out; OverrideDataFromString changes both at
 * once.
 */
#pragma once

#include "engine/device/Preferences.h"
#include "game/common/json/SerializeJSON.h"

#include <optional>

namespace Common
{
// One value in the preferences, as JSON under its key.
template <class T>
class PlayerPrefsData
{
public:
    const std::string KEY;
    std::optional<T> Value;

    explicit PlayerPrefsData(std::string key) : KEY(std::move(key)) {}

    void LoadFromDisk(T defaultVal = {}) { Value = Parse(Preferences::GetText(KEY)).value_or(std::move(defaultVal)); }
    std::string GetDataString() const { return Value ? SerializeJSON::ToJson(*Value) : ""; }
    void SaveToDisk() const { Preferences::SetText(KEY, GetDataString()); }
    void OverrideDataFromString(const std::string& remoteData)
    {
        // Text that is empty or can't be read leaves the value and the preferences as they were.
        if (std::optional<T> data = Parse(remoteData))
        {
            Value = std::move(data);
            SaveToDisk();
        }
    }

private:
    static std::optional<T> Parse(const std::string& text)
    {
        T value{};
        if (text.empty() || !Json::Read(text, value))
            return {};
        return value;
    }
};
}
