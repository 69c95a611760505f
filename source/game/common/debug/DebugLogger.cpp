/*
 * Keeps the first logger as the shared Instance beyond its scene, and passes lines on to the
 * engine's log.
 */
#include "DebugLogger.h"

#include "engine/core/Log.h"

REGISTER_COMPONENT(Common::DebugLogger)

namespace Common
{
void DebugLogger::OnCreated()
{
    if (Instance)
        return Destroy();
    Instance = this;
    GetObject().MakePersistent();
}

void DebugLogger::UpdateDebugText(DebugLogType, LogLevel level, const std::string& callerName, const std::string& text)
{
    // The order must follow LogLevel, whose value is the index; a value beyond it writes nothing.
    constexpr std::array levels{Log::Level::Info, Log::Level::Warning, Log::Level::Error};
    const auto index = static_cast<std::size_t>(level);
    if (index < levels.size())
        Log::Write(levels[index], fmt::format("<color=green>[{}]</color> {}", callerName, text));
}
}
