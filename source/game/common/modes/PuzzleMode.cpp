/*
 * Keeps the one registry of puzzle modes, which owns them under their names, and answers from it
 * which modes there are, which one is running and which level comes next. Modes enter it through
 * Register and Add, and Find gives null for a name that never did. The check of the level files
 * uses the same way in: from path to name, to mode, to the outline it reads.
 */
#include "PuzzleMode.h"

#include "GameModeRuntimeManager.h"

#include "engine/testing/ContentCheck.h"
#include "engine/world/World.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"

#include <cstdio>
#include <map>

namespace CoreKit
{
namespace
{
auto& GetModes()
{
    // Built at the first call, so a mode may register at start before the statics of this file are
    // ready.
    static std::map<std::string, std::unique_ptr<PuzzleMode>> modes;
    return modes;
}

// "levels/Match3/Levels/Level7.qvconfig": without a picture, the goal would be a white box.
void CheckGoals(const std::string& file, std::string_view, Json::Problems& problems)
{
    char name[32]{};
    int level = 0;
    // The example above gives the name Match3 and the level 7. The width of 31 leaves room in the
    // array for the closing zero.
    const bool isNumbered = std::sscanf(file.c_str(), "levels/%31[^/]/Levels/Level%d", name, &level) == 2;
    const PuzzleMode* mode = isNumbered ? PuzzleMode::Find(name) : nullptr;
    const std::optional<LevelOutline> outline = mode ? mode->ReadLevel(level) : std::nullopt;
    // A path of another form, an unknown mode and a level that the mode can't read all end here.
    if (!outline)
        return problems.push_back({1, "no puzzle game plays it"});
    for (std::size_t index = 0; index < outline->Goals.size(); ++index)
        if (outline->Goals[index].Sprite.GetName().empty())
            problems.push_back(
                {1, fmt::format("its goal {} has no picture in settings/{}GameSettings.json", index + 1, name)});
}

AT_START(ContentCheck::Add("levels/*", &CheckGoals));
}

LevelOutline::Difficulty LevelOutline::ReadDifficulty(int number, Difficulty first)
{
    // Added in 64 bits, so a huge number from a file can't overflow before the range check. With
    // first as EASY, 0 gives EASY, 3 gives BONUS and 4 gives NONE.
    const std::int64_t place = std::int64_t(number) + static_cast<int>(first);
    const bool isKnown = place >= 0 && place <= static_cast<int>(Difficulty::BONUS);
    return isKnown ? static_cast<Difficulty>(place) : Difficulty::NONE;
}

bool PuzzleMode::Add(std::unique_ptr<PuzzleMode> mode)
{
    const std::string name = mode->GetName();
    // For a name that is already taken the first mode stays, and the answer is false.
    return GetModes().emplace(name, std::move(mode)).second;
}

std::vector<PuzzleMode*> PuzzleMode::GetAll()
{
    std::vector<PuzzleMode*> all;
    for (const auto& [name, mode] : GetModes())
        all.push_back(mode.get());
    return all;
}

PuzzleMode* PuzzleMode::Find(const std::string& name)
{
    const auto found = GetModes().find(name);
    return found == GetModes().end() ? nullptr : found->second.get();
}

PuzzleMode* PuzzleMode::FindRunning()
{
    // PeekMode would create a manager, so Instance is asked first.
    GameModeInterface* mode = GameModeRuntimeManager::Instance ? GameModeRuntimeManager::PeekMode() : nullptr;
    return mode ? Find(mode->GetGameName()) : nullptr;
}

bool PuzzleMode::IsBuilt() const
{
    return World::HasScene(_name) && Common::LoadLevelConfig::HasLevel(_name, 1);
}

int PuzzleMode::GetNextLevel() const
{
    if (!Common::ProgressionHandler::Exists())
        return 1;
    const int next = Common::ProgressionHandler::Instance()->GetLevelsCompleted(_name) + 1;
    if (Common::LoadLevelConfig::HasLevel(_name, next))
        return next;
    const int levels = Common::LoadLevelConfig::CountLevels(_name);
    // With 10 levels of which all are done, 11 becomes 1 and 13 becomes 3. Without levels the
    // number stays as it is, which also avoids a division by zero.
    return levels > 0 ? (next - 1) % levels + 1 : next;
}
}
