#pragma once

#include <string>

// Sign-in tokens and the like: apart from the preferences, in a file that only its owner can read. Never logged.
class Secrets
{
public:
    static std::string Get(const std::string& key);
    static void Set(const std::string& key, const std::string& value);
    static void Delete(const std::string& key);
};
