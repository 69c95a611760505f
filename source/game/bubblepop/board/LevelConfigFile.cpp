#include "LevelConfigFile.h"

#include "BubbleController.h"
#include "LevelController.h"
#include "MyExtensions.h"
#include "engine/testing/ContentCheck.h"

namespace BubblePop
{
namespace
{
// More rows than this no level needs; a damaged file may ask for millions.
constexpr int MostRows = 200;

std::string FindMistake(const LevelConfigFile& level)
{
    if (!std::ranges::all_of(level.ValidColours, &BubbleController::IsKnown))
        return "its palette holds what is no colour";
    for (const BubbleSpawn& spawn : level.Bubbles)
        if (Utilities::ToLower(spawn.ObjectType) == "random_bubble" &&
            (spawn.BubbleType < 0 || spawn.BubbleType >= static_cast<int>(level.ValidColours.size())))
            return fmt::format("its palette has no colour {}", spawn.BubbleType);
    for (const LevelGoalsData& goal : level.LevelGoals)
        if (Utilities::ToLower(goal.GoalType) == "dropobjectsgoal" && !goal.Param.empty() &&
            Utilities::ToLower(goal.Param) != "any" &&
            !EnumExtensions::TryParseEnum<DroppingObjectType>(goal.Param, true))
            return fmt::format("nothing that drops is called {}", goal.Param);
    return "";
}

AT_START(ContentCheck::Add("levels/BubblePop/*",
                           [](const std::string&, std::string_view text, Json::Problems& problems)
                           {
                               LevelConfigFile level;
                               Json::Read(text, level, &problems);
                               if (const std::string mistake = FindMistake(level); !mistake.empty())
                                   problems.push_back({1, mistake});
                           }));
}

bool LevelConfigFile::Repair(const std::string& name)
{
    if (const std::string mistake = FindMistake(*this); !mistake.empty())
    {
        Log::Error("{} can't be played: {}", name, mistake);
        return false;
    }
    BubbleShotsAllowed = std::max(BubbleShotsAllowed, 0);
    if (!BubbleController::IsKnown(StartBubble) || BubbleController::IsHelperBubble(StartBubble))
    {
        Log::Warning("{} begins with the bubble {}, which can't be shot", name, StartBubble);
        StartBubble = static_cast<int>(ColorBubbleType::None);
    }
    const std::size_t placed =
        std::erase_if(Bubbles,
                      [](const BubbleSpawn& spawn)
                      {
                          return spawn.PositionY < 0 || spawn.PositionY >= MostRows || spawn.PositionX < 0 ||
                                 spawn.PositionX >= LevelController::GetRowLength(spawn.PositionY);
                      });
    if (placed > 0)
        Log::Warning("{} places {} objects outside the grid", name, placed);
    return true;
}
}
