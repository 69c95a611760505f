#pragma once

#include "engine/core/Random.h"
#include "game/common/utilities/EnumExtensions.h"

#include <stdexcept>

namespace BubblePop
{
class MyExtensions
{
public:
    template <class T>
    static void Shuffle(std::vector<T>& list)
    {
        Random::Play().Shuffle(list);
    }

    // A member by its name in any case, or by its number. Throws for a name that is no member.
    template <class T>
    static T ToEnum(const std::string& value, T defaultValue)
    {
        if (value.empty())
            return defaultValue;
        const std::optional<T> member = EnumExtensions::TryParseEnum<T>(value, true);
        if (!member)
            throw std::invalid_argument("no such value: " + value);
        return *member;
    }
};
}
