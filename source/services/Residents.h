#pragma once

#include <fmt/format.h>
#include <iterator>
#include <string>

// The players who live on the servers that come with the game, so that a board isn't empty. Neighbouring numbers have
// different names.
inline std::string NameResident(int number)
{
    static constexpr const char* Names[] = {"Wren",    "Juniper", "Otto",   "Maple", "Tilda", "Basil", "Pearl", "Linus",
                                            "Saffron", "Hugo",    "Clover", "Ines",  "Rowan", "Mabel", "Felix"};
    return fmt::format("{}{}", Names[number % std::size(Names)], 11 + number * 7 % 89);
}
