#pragma once

#include <compare>
#include <optional>
#include <string_view>
#include <vector>

namespace Common
{
// Two to four numbers. One that is not given counts lower than any: 1.2 is older than 1.2.0.
class Version
{
public:
    static std::optional<Version> Parse(std::string_view text);
    auto operator<=>(const Version&) const = default;

private:
    std::vector<int> _parts;
};
}
