#pragma once

#include "engine/core/DateTime.h"

#include <optional>

// Dates as a player reads them.
class DateTimeFormatExtensions
{
public:
    // Parts of the format are yyyy, MMMM, MM, M, dd, d, HH, h, mm, ss and tt; other letters stay. With the extended
    // ones, "nn" becomes the ending of the day's number and "NN" the same in capitals: "MMMM dnn, yyyy" is
    // "March 1st, 2025".
    static std::string ToString(DateTime dateTime, const std::string& format, bool useExtendedSpecifiers = false);
    static std::string GetOrdinalSuffix(int day);
    // "2025-03-01", also with a time. What it says of a time zone is left out.
    static std::optional<DateTime> FromIso(const std::string& text);
};
