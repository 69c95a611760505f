/*
 * Converts between ticks since year 1, Unix seconds, calendar parts and text. The calendar work is
 * done by chrono, which counts from 1970, so UnixStart shifts between the two scales. Sums are
 * clamped to the range from 0 to LastTick, and GetParts counts on ticks that are not negative.
 */
#include "DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <fmt/format.h>

namespace
{
using namespace std::chrono;

constexpr std::int64_t SecondsPerDay = 86400;
constexpr std::int64_t UnixStart = 62'135'596'800; // seconds from year 1 to 1970
constexpr std::int64_t LastTick = 3'155'378'975'999'999'999;

DateTime Clamped(std::int64_t ticks)
{
    return {std::clamp<std::int64_t>(ticks, 0, LastTick)};
}
}

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    // 9.2e11 seconds make 9.2e18 ticks, just below the largest signed 64-bit number, so the cast
    // cannot overflow.
    constexpr double longest = 9.2e11;
    return {std::isnan(seconds) ? 0
                                : static_cast<std::int64_t>(std::clamp(seconds, -longest, longest) * TicksPerSecond)};
}

DateTime DateTime::At(int year, int month, int day, int hour, int minute, int second)
{
    const sys_days date = std::chrono::year(year) / month / day;
    const std::int64_t seconds = date.time_since_epoch().count() * SecondsPerDay + UnixStart;
    // Time parts are only added up, so hour 24 runs into the next day.
    return Clamped((seconds + hour * 3600 + minute * 60 + second) * TimeSpan::TicksPerSecond);
}

DateTime DateTime::FromUnixSeconds(double seconds)
{
    constexpr double first = -static_cast<double>(UnixStart);
    constexpr double last = static_cast<double>(LastTick / TimeSpan::TicksPerSecond) + first;
    if (!(seconds >= first && seconds <= last)) // no number at all counts as the earliest
        return {seconds > last ? LastTick : 0};
    // Rounding down keeps the fraction from being negative before 1970: -0.5 becomes -1 and 0.5.
    // Whole seconds are turned into ticks as integers, which loses no precision.
    const double whole = std::floor(seconds);
    return Clamped((static_cast<std::int64_t>(whole) + UnixStart) * TimeSpan::TicksPerSecond +
                   static_cast<std::int64_t>((seconds - whole) * TimeSpan::TicksPerSecond));
}

double DateTime::ToUnixSeconds() const
{
    return static_cast<double>(Ticks) / TimeSpan::TicksPerSecond - static_cast<double>(UnixStart);
}

DateTime::Parts DateTime::GetParts() const
{
    const std::int64_t seconds = Ticks / TimeSpan::TicksPerSecond;
    // Division rounds towards zero, so times before 1970 may need one day less: one second before
    // it gives 0 with remainder -1, hence day -1, 31 December 1969.
    const sys_days day{days{(seconds - UnixStart) / SecondsPerDay - ((seconds - UnixStart) % SecondsPerDay < 0)}};
    const year_month_day date{day};
    // Year 1 begins at midnight, so the time of day can be taken from seconds directly.
    const int rest = static_cast<int>(seconds % SecondsPerDay);
    return {int(date.year()),
            static_cast<int>(unsigned(date.month())),
            static_cast<int>(unsigned(date.day())),
            rest / 3600,
            rest / 60 % 60,
            rest % 60,
            static_cast<int>(weekday{day}.c_encoding())};
}

std::string DateTime::ToText() const
{
    const Parts parts = GetParts();
    // Padding gives the 19 characters that FromText asks for; fractions of a second are dropped.
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", parts.Month, parts.Day, parts.Year, parts.Hour,
                       parts.Minute, parts.Second);
}

std::optional<DateTime> DateTime::FromText(std::string_view text)
{
    constexpr std::string_view form = "00/00/0000 00:00:00";
    if (text.size() != form.size())
        return std::nullopt;
    // Checked letter by letter, as sscanf alone would let signs and blanks pass.
    for (std::size_t place = 0; place < form.size(); ++place)
        if (form[place] == '0' ? (text[place] < '0' || text[place] > '9') : text[place] != form[place])
            return std::nullopt;

    int month = 0, day = 0, year = 0, hour = 0, minute = 0, second = 0;
    std::sscanf(std::string(text).c_str(), "%d/%d/%d %d:%d:%d", &month, &day, &year, &hour, &minute, &second);
    const year_month_day date = std::chrono::year(year) / month / day;
    // ok() turns down dates such as 30 February, which At would roll into March.
    if (!date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    return At(year, month, day, hour, minute, second);
}

DateTime DateTime::operator+(TimeSpan span) const
{
    std::int64_t ticks = 0;
    // The sum is of no use after an overflow, so the sign of the span tells which end was passed.
    if (__builtin_add_overflow(Ticks, span.Ticks, &ticks))
        return {span.Ticks > 0 ? LastTick : 0};
    return Clamped(ticks);
}

DateTime DateTime::operator-(TimeSpan span) const
{
    return *this + TimeSpan{-span.Ticks};
}
