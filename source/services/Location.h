#pragma once

#include "engine/world/Task.h"

#include <string>
#include <vector>

// Where the player's device is, and the service that says whether the game may be played there.
//
// Unless the service "location" has an Address, a stand-in allows every place. A tester may tell it "status" (false) and
// "code" (region_restricted, vpn_restricted), and the device "vpn" (yes, no) and "address".
class Location
{
public:
    static bool HasVpn();
    static std::vector<std::string> GetOwnAddresses();
    static Task<std::string> Ask(std::string request); // both are JSON; ends within seconds
};
