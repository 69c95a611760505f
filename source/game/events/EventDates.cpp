/*
 * Turns dates and lengths of time into text and back. Parsing goes through Reader, which walks
 * once from left to right and remembers in one flag whether everything has fitted so far. The
 * parsers therefore read all pieces first, and the numbers mean nothing until HasReadAll has
 * agreed at the end. Text that doesn't fit gives nullopt, not a partly read date.
 */
#include "EventDates.h"

#include "engine/world/Clock.h"
#include "game/common/time/TimeSync.h"

#include <cctype>
#include <chrono>
#include <fmt/format.h>

namespace Common
{
namespace
{
// Reads numbers and what stands between them, one after another; the first thing that doesn't fit ends it.
class Reader
{
public:
    // Only a view is kept, so the text must outlive the reader.
    explicit Reader(std::string_view text) : _rest(text) {}

    // Stops at the first character that is no digit, or after mostDigits: Number(1, 2) on "6:30"
    // gives 6 and leaves ":30". Too few digits spoil the reader, yet a number still comes back.
    int Number(std::size_t fewestDigits, std::size_t mostDigits)
    {
        int number = 0;
        std::size_t digits = 0;
        // The cast is needed because isdigit is undefined for negative char values.
        for (; digits < mostDigits && digits < _rest.size() && std::isdigit(static_cast<unsigned char>(_rest[digits]));
             ++digits)
            number = number * 10 + (_rest[digits] - '0');
        _fits = _fits && digits >= fewestDigits;
        _rest.remove_prefix(digits);
        return number;
    }
    void Skip(std::string_view text)
    {
        _fits = _fits && _rest.starts_with(text);
        // The length is capped because remove_prefix must not go past the end.
        _rest.remove_prefix(std::min(text.size(), _rest.size()));
    }
    // Unlike Skip, a miss leaves the reader as it was, so the caller can try something else.
    bool TrySkip(std::string_view text)
    {
        const bool isNext = _fits && _rest.starts_with(text);
        if (isNext)
            _rest.remove_prefix(text.size());
        return isNext;
    }
    bool HasReadAll() const { return _fits && _rest.empty(); }

private:
    std::string_view _rest;
    bool _fits = true;
};

std::optional<DateTime> ToDate(const Reader& reader, int year, int month, int day, int hour, int minute, int second)
{
    const auto date = std::chrono::year(year) / month / day;
    // date.ok() knows the length of months: 29/02/2024 passes, 29/02/2025 doesn't. It accepts the
    // year 0, which is refused separately.
    if (!reader.HasReadAll() || !date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    return DateTime::At(year, month, day, hour, minute, second);
}
}

DateTime EventDates::Now()
{
    return TimeSync::Instance ? TimeSync::Instance->ServerSyncedTime() : Clock::GetUtcNow();
}

std::optional<DateTime> EventDates::FromConfigured(const std::string& text)
{
    Reader reader(text);
    const int day = reader.Number(2, 2);
    reader.Skip("/");
    const int month = reader.Number(2, 2);
    reader.Skip("/");
    const int year = reader.Number(4, 4);
    reader.Skip(" ");
    const int hour = reader.Number(1, 2);
    reader.Skip(":");
    const int minute = reader.Number(2, 2);
    const bool isMorning = reader.TrySkip(" AM");
    if (!isMorning)
        reader.Skip(" PM");
    // Must come before the conversion below, which would turn 13 PM into a valid 13 o'clock.
    if (hour < 1 || hour > 12)
        return std::nullopt;
    // The remainder makes 12 count as 0: 12 AM is 0, 12 PM is 12 and 6 PM is 18.
    return ToDate(reader, year, month, day, hour % 12 + (isMorning ? 0 : 12), minute, 0);
}

std::string EventDates::ToStored(DateTime time)
{
    const DateTime::Parts parts = time.GetParts();
    // FromStored demands exactly these widths, so the padding must stay.
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}Z", parts.Year, parts.Month, parts.Day, parts.Hour,
                       parts.Minute, parts.Second);
}

std::optional<DateTime> EventDates::FromStored(const std::string& text)
{
    Reader reader(text);
    const int year = reader.Number(4, 4);
    reader.Skip("-");
    const int month = reader.Number(2, 2);
    reader.Skip("-");
    const int day = reader.Number(2, 2);
    reader.Skip(" ");
    const int hour = reader.Number(2, 2);
    reader.Skip(":");
    const int minute = reader.Number(2, 2);
    reader.Skip(":");
    const int second = reader.Number(2, 2);
    reader.Skip("Z");
    return ToDate(reader, year, month, day, hour, minute, second);
}

std::string EventDates::ToText(TimeSpan span)
{
    return fmt::format("{}.{:02}:{:02}:{:02}", span.Days(), span.Hours(), span.Minutes(), span.Seconds());
}

std::optional<TimeSpan> EventDates::SpanFromText(const std::string& text)
{
    Reader reader(text);
    // Days or hours: only the next character tells. In "1.02:30:00" the dot makes the 1 a day; in
    // "2:30" the 2 stays hours. Hours end at 23, so a day and a half is "1.12:00", not "36:00".
    int hours = reader.Number(1, 6);
    int days = 0;
    if (reader.TrySkip("."))
    {
        days = hours;
        hours = reader.Number(1, 2);
    }
    reader.Skip(":");
    const int minutes = reader.Number(2, 2);
    const int seconds = reader.TrySkip(":") ? reader.Number(2, 2) : 0;
    if (!reader.HasReadAll() || hours > 23 || minutes > 59 || seconds > 59)
        return std::nullopt;
    return TimeSpan::FromDays(days) + TimeSpan::FromSeconds(hours * 3600 + minutes * 60 + seconds);
}
}
