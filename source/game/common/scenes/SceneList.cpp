/*
 * Translates between a scene's name and its position in the table of scenes. The table is read
 * once, when either question is first asked, and then kept for the rest of the run. A content
 * check, registered at the start, reports listed names for which World has no scene.
 */
#include "SceneList.h"

#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"
#include "engine/world/World.h"

#include <algorithm>

namespace Common
{
namespace
{
struct SceneTable
{
    std::vector<std::string> Scenes;
    FIELDS(Scenes)
};
void Check(const SceneTable& table, const ContentCheck::Report& report)
{
    for (std::size_t index = 0; index < table.Scenes.size(); ++index)
        if (!World::HasScene(table.Scenes[index]))
            report(fmt::format("/Scenes/{}", index), fmt::format("there is no scene \"{}\"", table.Scenes[index]));
}

AT_START(ContentCheck::AddRecord<SceneTable>("tables/scenes.json", &Check));

const std::vector<std::string>& GetScenes()
{
    static const SceneTable table = []
    {
        SceneTable read;
        const std::optional<std::string> text = Assets::ReadText("tables/scenes.json");
        // Logged once at most, since a failed read isn't tried again.
        if (!text || !Json::Read(*text, read))
            Log::Error("The list of scenes can't be read");
        return read;
    }();
    return table.Scenes;
}
}

std::optional<int> SceneList::GetIndex(const std::string& name)
{
    // If a name is listed twice, the first position is the answer.
    const auto found = std::ranges::find(GetScenes(), name);
    if (found == GetScenes().end())
        return std::nullopt;
    return static_cast<int>(found - GetScenes().begin());
}

std::string SceneList::GetName(int index)
{
    // With three scenes 0 to 2 have names; -1 and 3 give "".
    return index >= 0 && index < std::ssize(GetScenes()) ? GetScenes()[index] : "";
}
}
