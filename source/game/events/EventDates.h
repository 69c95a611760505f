#pragma once

#include "engine/core/DateTime.h"

#include <optional>
#include <string>

namespace Common
{
// Dates and lengths of time as event files and stored events write them, all UTC.
class EventDates
{
public:
    static DateTime Now(); // the one clock that events run by

    // As event files have them: 24/12/2025 6:30 PM. TimeSync::FormatTime writes it.
    static std::optional<DateTime> FromConfigured(const std::string& text);
    // As records have them: 2025-12-24 18:30:00Z
    static std::string ToStored(DateTime time);
    static std::optional<DateTime> FromStored(const std::string& text);

    // 1.02:30:00
    static std::string ToText(TimeSpan span);
    static std::optional<TimeSpan> SpanFromText(const std::string& text); // the day, and the seconds, may be missing
};
}
