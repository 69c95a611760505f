/*
 * Prepares a game's start: prints the usage if asked, finds the content folders from the program's
 * own place, and loads the first scene of the table.
 */
#include "Startup.h"

#include "engine/core/AssetFolders.h"
#include "World.h"
#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace
{
struct SceneTable
{
    std::vector<std::string> Scenes;
    FIELDS(Scenes)
};
}

void Startup::ExplainIfAsked(int count, char** words, std::string_view usage)
{
    const std::string_view first = count > 1 ? words[1] : "";
    if (first != "--help" && first != "-h")
        return;
    fmt::print("{}", usage);
    std::exit(0);
}

void Startup::FindContent()
{
    // The folder above the program's own, wherever it was started from: /games/one/bin/play gives
    // /games/one.
    const std::filesystem::path home = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
    AssetFolders::Set(home / "content", home / "assets");
    // One file stands for all the pictures; without it the program ends with exit code 1.
    if (std::filesystem::exists(home / "assets/pictures@1/pictures.json"))
        return;
    fmt::print(stderr, "There are no pictures in {}: build the whole game first\n", (home / "assets").string());
    std::exit(1);
}

void Startup::OpenFirstScene()
{
    SceneTable table;
    Json::Read(Assets::ReadText("tables/scenes.json").value_or(""), table);
    if (table.Scenes.empty())
        return Log::Error("tables/scenes.json names no scene to begin with");
    World::LoadScene(table.Scenes.front(), SceneMode::Single);
}
