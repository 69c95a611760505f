#pragma once

#include "engine/world/Component.h"

#include <exception>

namespace QuorvNakama
{
namespace LogParts
{
inline constexpr const char* Authenticator = "NakamaAuthenicator";
inline constexpr const char* DataManager = "NakamaDataManager";
inline constexpr const char* Handler = "NakamaHandler";
inline constexpr const char* LeaderboardManager = "NakamaLeaderboardManager";
}

// What the parts of the backend have to complain about. Without this object they are silent.
class NakamaLogger : public Component
{
public:
    static inline Ref<NakamaLogger> Instance;

    static void LogError(const char* part, const std::string& message);
    // A way to the server that is broken for now is no error: the game goes on without.
    static void LogFailure(const char* part, const std::string& message, const std::exception& failure);

    void OnCreated() override;
};
}
