#pragma once

#include "engine/core/Log.h"

#include <any>
#include <map>
#include <string>

namespace Common
{
// What happened in the level being played, by name: won, coins, stars, powerups used, goals. Any type of value.
class StatsCache
{
public:
    template <class T>
    void Set(const std::string& key, T val)
    {
        _stats[key] = std::move(val);
    }
    void Set(const std::string& key, const char* val) { _stats[key] = std::string(val); }

    // The default for a missing key, and, with an error in the log, for a value of another type.
    template <class T>
    T Get(const std::string& key, T defaultVal) const
    {
        const auto stat = _stats.find(key);
        if (stat == _stats.end())
            return defaultVal;
        if (const T* value = std::any_cast<T>(&stat->second))
            return *value;
        ReportWrongType(stat->second, typeid(T));
        return defaultVal;
    }
    std::string Get(const std::string& key, const char* defaultVal) const { return Get<std::string>(key, defaultVal); }

    void Increment(const std::string& key, int val);
    bool Has(const std::string& key) const { return _stats.contains(key); }
    std::string GetText(const std::string& key) const; // as the log and playtests show it; "" when missing
    void Clear() { _stats.clear(); }

private:
    std::map<std::string, std::any> _stats;

    static void ReportWrongType(const std::any& value, const std::type_info& wanted);
};
}
