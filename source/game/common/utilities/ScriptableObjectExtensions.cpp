#include "ScriptableObjectExtensions.h"

#include "engine/core/Assets.h"

namespace Common
{
bool ScriptableObjectExtensions::Read(const std::string& name, const Type& type, void* settings)
{
    const std::string key = "settings/" + name + ".json";
    const auto text = Assets::ReadText(key);
    if (!text)
        return false;
    Json::Problems problems;
    const bool isRead = Json::Read(*text, type, settings, &problems);
    for (const Json::Problem& problem : problems)
        Log::Error("{}:{}: {}", key, problem.Line, problem.Text);
    return isRead;
}
}
