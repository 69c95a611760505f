#pragma once

#include <string>

// Small helpers that belong nowhere else.
class Utilities
{
public:
    static std::string CalculateMD5Hash(const std::string& input); // 32 lower-case digits
};
