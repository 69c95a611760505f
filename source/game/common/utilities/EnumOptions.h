#pragma once

#include "engine/core/Fields.h"

#include <algorithm>

namespace Common
{
// A table with one value for each member of an enumeration, in the members' order, whatever was stored: what is missing
// gets a default, what is too much goes, and values keep their places.
template <class TEnum, class TOption>
class EnumOptions
{
public:
    struct Option
    {
        TEnum Key{};
        TOption Value{};
        FIELDS(Key, Value)
    };

    const std::vector<Option>& Options() const
    {
        EnforceOptions();
        return _options;
    }
    TOption GetOption(TEnum key) const
    {
        const auto found = std::ranges::find(Options(), key, &Option::Key);
        return found == _options.end() ? TOption{} : found->Value;
    }
    void EnforceOptions() const
    {
        std::vector<std::int64_t> members;
        for (const EnumName& name : EnumNamesOf(TEnum{}))
            members.push_back(name.Value);
        std::ranges::sort(members);
        _options.resize(members.size());
        for (std::size_t place = 0; place < members.size(); ++place)
            _options[place].Key = static_cast<TEnum>(members[place]);
    }

private:
    mutable std::vector<Option> _options;
    FIELDS(_options)
};
}
