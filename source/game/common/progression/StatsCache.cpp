/*
 * Turns the loosely typed values of the cache into text, adds to its counters and reports values
 * of an unexpected type. ToText and NameOfType know int, float, bool and std::string; another type
 * appears under the name its type information gives.
 */
#include "StatsCache.h"

#include <fmt/format.h>

namespace Common
{
namespace
{
std::string ToText(const std::any& value)
{
    if (const auto* number = std::any_cast<int>(&value))
        return std::to_string(*number);
    if (const auto* number = std::any_cast<float>(&value))
        return fmt::format("{}", *number);
    if (const auto* flag = std::any_cast<bool>(&value))
        return *flag ? "True" : "False";
    if (const auto* text = std::any_cast<std::string>(&value))
        return *text;
    return value.type().name();
}

std::string NameOfType(const std::type_info& type)
{
    if (type == typeid(int))
        return "int";
    if (type == typeid(float))
        return "float";
    if (type == typeid(bool))
        return "bool";
    if (type == typeid(std::string))
        return "text";
    return type.name();
}
}

void StatsCache::Increment(const std::string& key, int val)
{
    // A missing key counts from 0. A value that is no int is logged by Get and replaced: text
    // "abc" plus 3 leaves the int 3.
    Set(key, Get(key, 0) + val);
}

std::string StatsCache::GetText(const std::string& key) const
{
    const auto stat = _stats.find(key);
    return stat == _stats.end() ? "" : ToText(stat->second);
}

void StatsCache::ReportWrongType(const std::any& value, const std::type_info& wanted)
{
    Log::Error("Stats value is wrong type, cannot convert {} to type {}", ToText(value), NameOfType(wanted));
}
}
