#pragma once

#include <string>

// Opens pages outside the game. Addresses come from remote configuration, so only web, store and mail addresses go
// through, and no shell ever sees them.
class Browser
{
public:
    static bool Open(const std::string& address);
    static bool IsAllowed(const std::string& address);
};
