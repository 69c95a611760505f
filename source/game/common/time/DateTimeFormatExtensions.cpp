/*
 * Writes dates by a pattern and reads ISO dates. ToString cuts the pattern into runs of one
 * letter, lets Write turn each into text, and puts in the ordinal endings last.
 */
#include "DateTimeFormatExtensions.h"

#include "game/common/utilities/Utilities.h"

#include <regex>

namespace
{
constexpr const char* Months[] = {"January", "February", "March",     "April",   "May",      "June",
                                  "July",    "August",   "September", "October", "November", "December"};

// What a run of one letter stands for; the run itself when it stands for nothing.
std::string Write(const DateTime::Parts& parts, const std::string& run)
{
    // Zeros fill the number up to the length of the run: day 5 is "5" for "d" and "05" for "dd".
    const auto number = [&](int value) { return fmt::format("{:0{}}", value, run.size()); };
    const std::size_t length = run.size();
    switch (run[0])
    {
    case 'y': return length == 4 ? number(parts.Year) : run;
    case 'M': return length == 4 ? Months[parts.Month - 1] : length <= 2 ? number(parts.Month) : run;
    case 'd': return length <= 2 ? number(parts.Day) : run;
    case 'H': return length <= 2 ? number(parts.Hour) : run;
    // Midnight and noon both show 12: (0 + 11) % 12 + 1 = 12, while 13 gives 1.
    case 'h': return length <= 2 ? number((parts.Hour + 11) % 12 + 1) : run;
    case 'm': return length <= 2 ? number(parts.Minute) : run;
    case 's': return length <= 2 ? number(parts.Second) : run;
    case 't': return length == 2 ? (parts.Hour < 12 ? "AM" : "PM") : run;
    default: return run;
    }
}

void Replace(std::string& text, std::string_view what, const std::string& with)
{
    // The search goes on behind the text just put in, so a replacement that holds the sought text
    // can't keep it going forever.
    for (std::size_t place = text.find(what); place != std::string::npos; place = text.find(what, place + with.size()))
        text.replace(place, what.size(), with);
}
}

std::string DateTimeFormatExtensions::ToString(DateTime dateTime, const std::string& format, bool useExtendedSpecifiers)
{
    const DateTime::Parts parts = dateTime.GetParts();
    std::string text;
    for (std::size_t start = 0; start < format.size();)
    {
        // The last run has no other letter behind it, and the search then gives npos; the minimum
        // makes that the end of the format.
        const std::size_t end = std::min(format.find_first_not_of(format[start], start), format.size());
        text += Write(parts, format.substr(start, end - start));
        start = end;
    }
    if (useExtendedSpecifiers)
    {
        // Write hands back "nn" and "NN" unchanged, so they are still in the text here.
        const std::string suffix = GetOrdinalSuffix(parts.Day);
        Replace(text, "nn", suffix);
        Replace(text, "NN", Utilities::ToUpper(suffix));
    }
    return text;
}

std::string DateTimeFormatExtensions::GetOrdinalSuffix(int day)
{
    const int last = day % 10;
    // A tens digit of 1 takes "th" whatever follows: 12 % 100 / 10 = 1, while 22 gives 2 and goes
    // on to "nd".
    if (day % 100 / 10 == 1 || last < 1 || last > 3)
        return "th";
    constexpr const char* Suffixes[] = {"st", "nd", "rd"};
    return Suffixes[last - 1];
}

std::optional<DateTime> DateTimeFormatExtensions::FromIso(const std::string& text)
{
    static const std::regex form(
        R"((\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:\.\d+)?)?(?:Z|[+-]\d\d:?\d\d)?)?)");
    constexpr std::size_t Longest = 64; // the expression needs memory for each letter
    std::smatch part;
    if (text.size() > Longest || !std::regex_match(text, part, form))
        return {};
    // A date without a time, or a time without seconds, gets "00" for what is left out.
    const auto number = [&](int index) { return part[index].matched ? part[index].str() : "00"; };
    // FromText takes the month first: "2025-03-01" goes in as "03/01/2025 00:00:00".
    return DateTime::FromText(
        fmt::format("{}/{}/{} {}:{}:{}", part[2].str(), part[3].str(), part[1].str(), number(4), number(5), number(6)));
}
