#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in ticks of 100 ns.
struct TimeSpan
{
    std::int64_t Ticks = 0;

    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static TimeSpan FromSeconds(double seconds); // stops at about 29,000 years
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    double TotalSeconds() const { return static_cast<double>(Ticks) / TicksPerSecond; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    // The parts of d.hh:mm:ss
    int Days() const { return static_cast<int>(Ticks / TicksPerSecond / 86400); }
    int Hours() const { return static_cast<int>(Ticks / TicksPerSecond / 3600 % 24); }
    int Minutes() const { return static_cast<int>(Ticks / TicksPerSecond / 60 % 60); }
    int Seconds() const { return static_cast<int>(Ticks / TicksPerSecond % 60); }

    TimeSpan operator+(TimeSpan other) const { return {Ticks + other.Ticks}; }
    TimeSpan operator-(TimeSpan other) const { return {Ticks - other.Ticks}; }
    auto operator<=>(const TimeSpan&) const = default;
};

// A moment in UTC from year 1 to 9999. The default is the first moment of year 1, which the game uses for "never".
// Arithmetic stops at both ends.
struct DateTime
{
    std::int64_t Ticks = 0;

    static DateTime At(int year, int month = 1, int day = 1, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromUnixSeconds(double seconds);
    double ToUnixSeconds() const;

    struct Parts
    {
        int Year, Month, Day, Hour, Minute, Second;
        int WeekDay; // 0 is Sunday
    };
    Parts GetParts() const;

    // The form kept in the preferences: "MM/dd/yyyy HH:mm:ss".
    std::string ToText() const;
    static std::optional<DateTime> FromText(std::string_view text);

    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const;
    TimeSpan operator-(DateTime other) const { return {Ticks - other.Ticks}; }
    auto operator<=>(const DateTime&) const = default;
};
