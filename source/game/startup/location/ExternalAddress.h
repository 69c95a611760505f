#pragma once

#include "engine/world/Task.h"

#include <string>
#include <vector>

// The address under which the internet knows this device. Empty when it can't be told.
class ExternalAddress
{
public:
    static std::string GetExternalIPAddress(); // among the device's own
    // From web pages that say what they see; the first that answers counts.
    static Task<std::string> WebRequestExternalIPAddress(std::vector<std::string> endpoints);
    static bool IsExternalIPAddress(const std::string& ip);
};
