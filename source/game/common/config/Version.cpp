/*
 * Splits dotted text into numbers from left to right and gives nothing at the first departure from
 * that form.
 */
#include "Version.h"

#include <charconv>

namespace Common
{
std::optional<Version> Version::Parse(std::string_view text)
{
    Version version;
    const char* at = text.data();
    const char* const end = at + text.size();
    while (true)
    {
        int part = 0;
        const auto [next, error] = std::from_chars(at, end, part);
        // from_chars takes "-0" as 0, so the sign is checked by itself; an empty part, as in
        // "1..2", fails before *at is read.
        if (error != std::errc() || part < 0 || *at == '-')
            return std::nullopt;
        version._parts.push_back(part);
        if (next == end)
            break;
        if (*next != '.')
            return std::nullopt;
        at = next + 1;
    }
    if (version._parts.size() < 2 || version._parts.size() > 4)
        return std::nullopt;
    return version;
}
}
