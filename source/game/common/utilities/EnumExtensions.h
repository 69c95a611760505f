/*
 * Turns enumeration values into names and back by way of their name tables.
 */
#pragma once

#include "Utilities.h"

#include "engine/core/Fields.h"

#include <charconv>

class EnumExtensions
{
public:
    // None for a value that is no member.
    template <class T>
    static std::optional<std::string> GetName(T value)
    {
        const std::string name = NameOf(value);
        return name.empty() ? std::nullopt : std::optional(name);
    }
    // A member by its name or number.
    template <class T>
    static std::optional<T> TryParseEnum(const std::string& value, bool ignoreCase = false)
    {
        std::int64_t number = 0;
        const char* const end = value.data() + value.size();
        // The whole text must be a number: 3 is matched by value, but 3a as a name.
        const bool isNumber = !value.empty() && std::from_chars(value.data(), end, number).ptr == end;
        for (const EnumName& member : EnumNamesOf(T{}))
            if (isNumber     ? member.Value == number
                : ignoreCase ? Utilities::ToLower(member.Name) == Utilities::ToLower(value)
                             : member.Name == value)
                return static_cast<T>(member.Value);
        // A number that no member has ends here too, so a returned value is always a member's.
        return std::nullopt;
    }
};
