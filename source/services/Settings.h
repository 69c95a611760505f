#pragma once

#include <string>

// Addresses and keys of the real services. Nothing outside is contacted unless its address is set here: in the
// environment, as VELMORA_BACKEND_ADDRESS, or in services.json in the player's folder:
//
//     { "backend": { "Address": "https://...", "ServerKey": "...", "HttpKey": "..." } }
class Settings
{
public:
    static std::string Get(const std::string& service, const std::string& key, const std::string& fallback = "");

    // Whether the real service is asked. Without an address a stand-in on this computer answers, as a trial: the game
    // says so wherever that could be taken for the real thing.
    static bool HasAddress(const std::string& service);
};
