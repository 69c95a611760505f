/*
 * Gathers tutorial names from the JSON description files in the settings and answers two questions
 * with them. A check over the level files reports a lesson whose name is absent from the
 * descriptions of its own mode, while Exists looks a name up among the descriptions of all modes
 * together.
 */
#include "TutorialName.h"

#include "TutorialGameInfo.h"

#include "engine/core/Json.h"
#include "engine/core/KnownNames.h"
#include "engine/testing/ContentCheck.h"

namespace Common::TutorialKit
{
namespace
{
struct NameOnly
{
    std::string Name;
    FIELDS(Name)
};

struct Names
{
    std::vector<NameOnly> Tutorials;
    FIELDS(Tutorials)
};

std::set<std::string> ReadNames(const std::string& file)
{
    Names read;
    Json::Read(Assets::ReadText(file).value_or(""), read);
    std::set<std::string> names;
    for (const NameOnly& tutorial : read.Tutorials)
        names.insert(tutorial.Name);
    return names;
}

std::set<std::string> ReadAllNames()
{
    std::set<std::string> names;
    for (const std::string& file : Assets::List("settings", "TutorialDescriptions.json"))
        names.merge(ReadNames(file));
    return names;
}

// A level of any mode, and the tutorial that its file names.
struct Lesson
{
    Common::TutorialKit::TutorialGameInfo TutorialGameInfo;
    FIELDS(TutorialGameInfo)
};

void CheckLevel(const std::string& file, std::string_view text, Json::Problems& problems)
{
    // The mode is the folder right after "levels/", which is 7 characters long: in
    // "levels/abc/1.json" the next slash is at 10, so 3 characters are taken, "abc".
    const std::size_t begin = std::string_view("levels/").size();
    const std::string mode = file.substr(begin, file.find('/', begin) - begin);
    Lesson lesson;
    Json::Read(text, lesson);
    const std::string& name = lesson.TutorialGameInfo.Name;
    // A level that names no tutorial passes without its description file being read.
    if (!name.empty() && !ReadNames("settings/" + mode + "TutorialDescriptions.json").contains(name))
        problems.push_back(
            {Json::LineOf(text, "/TutorialGameInfo/Name"), fmt::format("{} has no tutorial \"{}\"", mode, name)});
}

AT_START(ContentCheck::Add("levels/*", &CheckLevel));
}
}

bool AssetSource<Common::TutorialKit::TutorialData>::Exists(const std::string& name)
{
    // Being static, the list is made at the first call and shared by later ones.
    static KnownNames known(Common::TutorialKit::ReadAllNames);
    return known.Has(name);
}
