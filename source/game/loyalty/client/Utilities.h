#pragma once

#include "engine/core/Base64.h"

namespace ZQ_Lumiscape
{
class Utilities
{
public:
    static std::string Base64Encode(const std::string& text) { return Base64::Encode(text); }
    // The client keeps silent: what it handles is secret.
    static void Log(const std::string&) {}
    static void LogWarning(const std::string&) {}
    static void LogError(const std::string&) {}
};
}
