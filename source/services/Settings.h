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
};
