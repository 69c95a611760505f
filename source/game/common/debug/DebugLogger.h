#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Writes log lines that name who speaks.
class DebugLogger : public Component
{
public:
    enum class LogLevel
    {
        LOG,
        WARNING,
        ERROR
    };
    enum class DebugLogType
    {
        Generic,
        IAP,
        Events
    };
    static inline Ref<DebugLogger> Instance;

    void UpdateDebugText(DebugLogType logType, LogLevel level, const std::string& callerName, const std::string& text);
    // It keeps nothing; the log does.
    std::string GetDebugStringsFormatted(DebugLogType) const { return ""; }
    void ClearDebugText() {}

    void OnCreated() override;
};
NAMES(DebugLogger::DebugLogType, Generic, IAP, Events)
}
