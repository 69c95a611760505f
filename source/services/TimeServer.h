#pragma once

#include "engine/world/Task.h"

#include <string>

// A public clock that tells the time in one line of text, over the Daytime protocol. Asked only when an address is set:
// VELMORA_TIME_ADDRESS, "time.example.com" or "127.0.0.1:1313".
class TimeServer
{
public:
    static bool IsConfigured();
    // The whole reply. Fails after three seconds at the latest.
    static Task<std::string> Ask();
};
