#include "TutorialName.h"

#include "TutorialGameInfo.h"

#include "engine/core/Json.h"
#include "engine/testing/ContentCheck.h"

#include <algorithm>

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

bool Describes(const std::string& file, const std::string& name)
{
    Names names;
    Json::Read(Assets::ReadText(file).value_or(""), names);
    return std::ranges::find(names.Tutorials, name, &NameOnly::Name) != names.Tutorials.end();
}

// A level of any mode, and the tutorial that its file names.
struct Lesson
{
    Common::TutorialKit::TutorialGameInfo TutorialGameInfo;
    FIELDS(TutorialGameInfo)
};

void CheckLevel(const std::string& file, std::string_view text, Json::Problems& problems)
{
    const std::size_t begin = std::string_view("levels/").size();
    const std::string mode = file.substr(begin, file.find('/', begin) - begin);
    Lesson lesson;
    Json::Read(text, lesson);
    const std::string& name = lesson.TutorialGameInfo.Name;
    if (!name.empty() && !Describes("settings/" + mode + "TutorialDescriptions.json", name))
        problems.push_back(
            {Json::LineOf(text, "/TutorialGameInfo/Name"), fmt::format("{} has no tutorial \"{}\"", mode, name)});
}

AT_START(ContentCheck::Add("levels/*", &CheckLevel));
}
}

bool AssetSource<Common::TutorialKit::TutorialData>::Exists(const std::string& name)
{
    return std::ranges::any_of(Assets::List("settings", "TutorialDescriptions.json"),
                               [&](const std::string& file) { return Common::TutorialKit::Describes(file, name); });
}
