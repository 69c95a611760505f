#include "SerializeJSON.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace Common
{
bool SerializeJSON::Read(const std::string& json, const Type& type, void* value, const std::string& typeName)
{
    Json::Problems problems;
    const bool isJson = Json::Read(json, type, value, &problems);
    // An unknown field is from another version of the game; any other mistake leaves a hole.
    const auto hole = std::ranges::find_if(problems, [](const Json::Problem& one) { return !one.IsUnknownField; });
    if (isJson && hole == problems.end())
        return true;
    Log::Error("Error parsing json for {}: {}", typeName, json);
    Log::Error("{}", isJson ? hole->Text : "This is no JSON");
    return false;
}
}
