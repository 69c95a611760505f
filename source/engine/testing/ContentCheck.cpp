/*
 * Collects checks for content files and components, and lists the mistakes they find. Add stores a
 * file check with its pattern; Run goes through the assets, parses the JSON ones and hands each to
 * the checks whose pattern fits. Component checks are kept in a list of their own, which Inspect
 * applies to one component at a time.
 */
#include "ContentCheck.h"

#include "engine/animation/AnimatorData.h"
#include "engine/core/Assets.h"
#include "engine/core/JsonTree.h"
#include "engine/core/Named.h"
#include "engine/world/Template.h"

#include <algorithm>
#include <fnmatch.h>
#include <tuple>

namespace
{
struct Check
{
    std::string Pattern;
    ContentCheck::Function Call;
};

std::vector<Check>& Checks()
{
    // Made at the first call, so a check can be added at start from another source file, whichever
    // comes first.
    static std::vector<Check> checks;
    return checks;
}

// "templates/ui/button.json" is the template "ui/button".
std::string NameOf(const std::string& file)
{
    // Without a slash, find gives npos, and adding 1 wraps it to 0: the name then begins at the
    // start.
    const std::size_t begin = file.find('/') + 1;
    return file.substr(begin, file.rfind('.') - begin);
}

bool IsJson(std::string_view text, Json::Problems& problems)
{
    try
    {
        Json::Parse(text); // first: it refuses what is too deep
        problems = Json::FindRepeatedKeys(text);
        return true;
    }
    catch (const Json::Tree::exception& error)
    {
        // Text that does not parse gets this one problem, and the false keeps Run from calling the
        // checks on it.
        problems.push_back(Json::ToProblem(error));
        return false;
    }
}

AT_START(ContentCheck::Add("templates/*.json", [](const std::string& file, std::string_view, Json::Problems& problems)
                           { Template::Check(NameOf(file), problems); }) &&
         ContentCheck::Add("scenes/*.json", [](const std::string& file, std::string_view, Json::Problems& problems)
                           { Template::CheckScene(NameOf(file), problems); }) &&
         ContentCheck::Add("animators/*.json", [](const std::string& file, std::string_view, Json::Problems& problems)
                           { AnimatorData::Check(NameOf(file), problems); }));
}

bool ContentCheck::Add(std::string pattern, Function check)
{
    Checks().push_back({std::move(pattern), std::move(check)});
    // The constant true lets several calls be joined by && in one AT_START, as above.
    return true;
}

std::vector<std::function<std::string(const Component&)>>& ContentCheck::ComponentChecks()
{
    static std::vector<std::function<std::string(const Component&)>> checks;
    return checks;
}

std::vector<std::string> ContentCheck::Inspect(const Component& component)
{
    std::vector<std::string> mistakes;
    // An empty string from a check means that it found nothing.
    for (const auto& check : ComponentChecks())
        if (std::string mistake = check(component); !mistake.empty())
            mistakes.push_back(std::move(mistake));
    return mistakes;
}

std::vector<ContentCheck::Mistake> ContentCheck::Run()
{
    const NameCheck namesCount;
    std::vector<Mistake> mistakes;
    for (const std::string& file : Assets::List("", ""))
    {
        const auto fits = [&](const Check& check) { return fnmatch(check.Pattern.c_str(), file.c_str(), 0) == 0; };
        const bool isRead = std::any_of(Checks().begin(), Checks().end(), fits);
        // JSON that no pattern fits is still parsed and searched for repeated keys.
        if (!file.ends_with(".json") && !isRead)
            continue; // pictures and sounds: the build reads them
        const std::string text = Assets::ReadText(file).value_or("");
        Json::Problems problems;
        if (IsJson(text, problems))
            for (const Check& check : Checks())
                if (fits(check))
                    check.Call(file, text, problems);
        if (file.starts_with("settings/") && !isRead)
            problems.push_back({1, "no type checks this file"});
        for (const Json::Problem& problem : problems)
            mistakes.push_back({file, problem.Line, problem.Text});
    }
    // Stable, so that several mistakes on one line stay in the order in which they were found.
    std::stable_sort(mistakes.begin(), mistakes.end(),
                     [](const Mistake& a, const Mistake& b)
                     { return std::tie(a.File, a.Line) < std::tie(b.File, b.Line); });
    return mistakes;
}
