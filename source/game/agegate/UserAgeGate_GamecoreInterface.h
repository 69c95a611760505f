#pragma once

#include "GamecoreInterface.h"

// The game's side of the age gate.
class UserAgeGate_GamecoreInterface : public UserAgeGate::GamecoreInterface
{
public:
    static constexpr const char* REMOTE_CONFIG_KEY = "AgeGateConfig";

    void PrintLog(const std::string& Log, bool DebugBuildOnly) override;
    void PrintWarning(const std::string& Log, bool DebugBuildOnly) override;
    void PrintError(const std::string& Log, bool DebugBuildOnly);

    static void MarkForRefresh(); // new remote settings have arrived
};
