#pragma once

#include "engine/core/Json.h"

namespace UserAgeGate
{
// The remote configuration of the gate.
struct AgeGateSettings
{
    static constexpr int CURRENT_VERSION = 1;

    bool enabled = false;
    bool ios_enabled = false;
    bool android_enabled = false;
    int version = 0;
    int minAge = 18;
    bool defaultResult = true;
    bool IsDefault = false;

    bool IsVersionValid() const { return version == CURRENT_VERSION; }
    // One that can't be read, or is of another version, leaves the gate off.
    static AgeGateSettings DeserializeFromConfig(const std::string& NewConfigJson)
    {
        AgeGateSettings settings;
        if (Json::Read(NewConfigJson, settings) && settings.IsVersionValid())
            return settings;
        settings = {};
        settings.version = CURRENT_VERSION;
        settings.IsDefault = true;
        return settings;
    }
    FIELDS(enabled, ios_enabled, android_enabled, version, minAge, defaultResult, IsDefault)
};
}
