#pragma once

#include <string>

namespace UserAgeGate
{
// Where the gate writes, for it knows nothing of the game. Most of what it says is for builds that are being tested.
class GamecoreInterface
{
public:
    virtual ~GamecoreInterface() = default;
    virtual void PrintLog(const std::string& Log, bool DebugBuildOnly) = 0;
    virtual void PrintWarning(const std::string& Log, bool DebugBuildOnly) = 0;
};
}
