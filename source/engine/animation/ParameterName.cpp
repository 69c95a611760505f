/*
 * Collects the parameters that conditions in the readable animator files name, both in the ways
 * under Any and in those of each state, and checks names against that set. The static KnownNames
 * is made at the first question and shared by later ones.
 */
#include "ParameterName.h"

#include "AnimatorData.h"
#include "engine/core/KnownNames.h"

namespace
{
void AddNames(const std::vector<AnimatorData::Way>& ways, std::set<std::string>& names)
{
    for (const AnimatorData::Way& way : ways)
        for (const AnimatorData::Condition& condition : way.Conditions)
            names.insert(condition.Parameter);
}

std::set<std::string> ReadParameters()
{
    std::set<std::string> names;
    constexpr std::string_view folder = "animators/";
    for (const std::string& file : Assets::List(folder, ".json"))
    {
        Json::Problems ofThatFile; // reported with it
        // "animators/Door.json" becomes "Door".
        const auto data = AnimatorData::Read(file.substr(folder.size(), file.rfind('.') - folder.size()), ofThatFile);
        // A file that fails adds no names, and the others still count.
        if (!data)
            continue;
        AddNames(data->Any, names);
        for (const AnimatorData::State& state : data->States)
            AddNames(state.Ways, names);
    }
    return names;
}
}

bool AssetSource<AnimatorParameter>::Exists(const std::string& name)
{
    static KnownNames known(ReadParameters);
    return known.Has(name);
}
