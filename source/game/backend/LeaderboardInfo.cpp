/*
 * Turns the server's texts for ranks and scores into numbers, and those into text for display.
 */
#include "game/common/cloud/ILeaderboardService.h"

#include "engine/core/Log.h"
#include "engine/interface/Texts.h"

#include <charconv>

int Common::LeaderboardInfo::GetStringAsNumber(const std::string& text)
{
    const std::size_t start = std::min(text.find_first_not_of(" \t\r\n"), text.size());
    // For blank text this wraps round to 0, and the max below keeps the range empty, so it ends as
    // an error.
    const std::size_t end = text.find_last_not_of(" \t\r\n") + 1;
    const char* first = text.data() + start;
    const char* last = text.data() + std::max(start, end);
    // from_chars takes no plus sign, so "+5" loses it; "+-5" keeps it and fails.
    if (last - first > 1 && *first == '+' && first[1] != '-')
        ++first;
    int number = 0;
    const auto [rest, error] = std::from_chars(first, last, number);
    // Digits must fill the rest: "12a" gives 0, as does a number too big for int.
    if (error == std::errc() && rest == last)
        return number;
    Log::Error("Error parsing string: {}", text);
    return 0;
}

std::string Common::LeaderboardInfo::GetFormattedString(const std::string& text)
{
    return Texts::Number(GetStringAsNumber(text));
}
