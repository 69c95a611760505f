#include "SerializeJSON.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace Common
{
bool SerializeJSON::Read(const std::string& json, const Type& type, void* value, const std::string& typeName)
{
    Json::Problems problems;
    const bool isJson = Json::Read(json, type, value, &problems);
    // An unknown field is from another version of the game, but an unknown class leaves a hole.
    const auto hole = std::ranges::find_if(problems, [](const Json::Problem& problem)
                                           { return problem.Text.starts_with("Invalid type received"); });
    if (isJson && hole == problems.end())
        return true;
    Log::Error("Error parsing json for {}: {}", typeName, json);
    Log::Error("{}", hole == problems.end() ? "This is no JSON" : hole->Text);
    return false;
}
}
