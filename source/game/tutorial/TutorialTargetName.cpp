/*
 * Checks that the targets named in lessons can exist, by looking each name up among those read
 * from the content files and the patterns registered by code. TutorialTargets::Add fills the
 * shared pattern list, and Exists splits a target text into single names and asks IsKnown about
 * them. Names are compared one by one, so a path passes even if its parts belong to different
 * scenes.
 */
#include "TutorialTargetName.h"

#include "engine/core/KnownNames.h"

#include <fnmatch.h>
#include <string_view>
#include <vector>

namespace Common::TutorialKit
{
namespace
{
// Created on first use, so that Add can also be called while static objects of other files are
// being built.
std::vector<std::string>& Patterns()
{
    static std::vector<std::string> patterns;
    return patterns;
}

void FindNames(std::string_view text, std::string_view key, std::set<std::string>& names)
{
    for (std::size_t at = text.find(key); at != std::string_view::npos; at = text.find(key, at))
    {
        // In "Name": "Lamp" the value begins at 9 and its closing quote is at 13, which leaves 4
        // letters.
        at += key.size();
        names.emplace(text.substr(at, text.find('"', at) - at));
    }
}

std::set<std::string> ReadObjectNames()
{
    std::set<std::string> names;
    for (const char* folder : {"scenes", "templates"})
        for (const std::string& file : Assets::List(folder, ".json"))
        {
            FindNames(Assets::ReadText(file).value_or(""), "\"Name\": \"", names);
            // Without a slash, npos plus 1 wraps to 0, the start of the text.
            const std::size_t begin = file.rfind('/') + 1;
            names.insert(file.substr(begin, file.rfind('.') - begin)); // of an object without a name of its own
        }
    for (const std::string& file : Assets::List("levels/Bingo", "")) // which names its squares
        FindNames(Assets::ReadText(file).value_or(""), "\"TileName\": \"", names);
    return names;
}

bool IsKnown(const std::string& name)
{
    static KnownNames known(ReadObjectNames);
    return known.Has(name) || std::ranges::any_of(Patterns(), [&](const std::string& pattern)
                                                  { return fnmatch(pattern.c_str(), name.c_str(), 0) == 0; });
}
}

bool TutorialTargets::Add(std::initializer_list<const char*> patterns)
{
    Patterns().insert(Patterns().end(), patterns.begin(), patterns.end());
    return true;
}
}

bool AssetSource<Common::TutorialKit::TutorialTarget>::Exists(const std::string& names)
{
    if (names.find('{') != std::string::npos)
        return true; // whoever starts the lesson fills it in
    // A/B|C is looked up as A, B and C. Because of the <=, an empty text or the end behind a last
    // separator is looked up too, as an empty name.
    for (std::size_t begin = 0; begin <= names.size();)
    {
        const std::size_t end = std::min(names.find_first_of("/|,", begin), names.size());
        if (!Common::TutorialKit::IsKnown(names.substr(begin, end - begin)))
            return false;
        begin = end + 1;
    }
    return true;
}
