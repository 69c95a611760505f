/*
 * Judges whether a level read from a file can be played. FindMistake looks for what spoils a level
 * as a whole and serves two callers. Check reports it when content is tested, along with each
 * single wrong object or goal and its line. Repair refuses such a level, and otherwise mends the
 * smaller things in place.
 */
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

template <class Type>
bool IsOneOf(int type)
{
    // Relies on NameOf giving an empty text for a number without a name in the enum.
    return !NameOf(static_cast<Type>(type)).empty();
}

bool IsOnGrid(const BubbleSpawn& spawn)
{
    // The row is bounded before its length is asked for, so GetRowLength gets neither a negative
    // row nor a huge one.
    return spawn.PositionY >= 0 && spawn.PositionY < MostRows && spawn.PositionX >= 0 &&
           spawn.PositionX < LevelController::GetRowLength(spawn.PositionY);
}

// Of the kinds that LevelController places.
bool IsKnown(const BubbleSpawn& spawn)
{
    const std::string kind = Utilities::ToLower(spawn.ObjectType);
    const int type = spawn.BubbleType;
    // A random bubble's type is a place in the palette, which isn't at hand here; FindMistake
    // checks it.
    return kind == "random_bubble" || (kind == "bubble" && BubbleController::IsKnown(type)) ||
           (kind == "droppable_object" && IsOneOf<DroppingObjectType>(type)) ||
           (kind == "blocker_object" && IsOneOf<BlockerBubbleType>(type)) ||
           (kind == "burst_object" && IsOneOf<BurstBubbleType>(type));
}

// By its kind alone: what must drop is looked at apart.
bool IsKnownGoal(const LevelGoalsData& goal)
{
    // Asks the factory itself, so a goal added there is known here too.
    return LevelController::MakeGoal({goal.GoalType}) != nullptr;
}

bool CanBePlaced(const BubbleSpawn& spawn)
{
    return IsKnown(spawn) && IsOnGrid(spawn);
}

// What is wrong with a single thing leaves it out. But a level that consists of such things would be won at once.
template <class Thing>
bool HasOnlyWrong(const std::vector<Thing>& things, bool (*isRight)(const Thing&))
{
    // An empty list is not wrong, and one right thing is enough to pass.
    return !things.empty() && std::ranges::none_of(things, isRight);
}

std::string FindMistake(const LevelConfigFile& level)
{
    // An empty palette passes, but then the next test refuses any random bubble.
    if (!std::ranges::all_of(level.ValidColours, &BubbleController::IsKnown))
        return "its palette holds what is no colour";
    // LevelController::Place reads the palette with at(), which throws for a place outside it.
    // With four colours, the types 0 to 3 pass.
    for (const BubbleSpawn& spawn : level.Bubbles)
        if (Utilities::ToLower(spawn.ObjectType) == "random_bubble" &&
            (spawn.BubbleType < 0 || spawn.BubbleType >= static_cast<int>(level.ValidColours.size())))
            return fmt::format("its palette has no colour {}", spawn.BubbleType);
    for (const LevelGoalsData& goal : level.LevelGoals)
        if (Utilities::ToLower(goal.GoalType) == "dropobjectsgoal" && !goal.Param.empty() &&
            Utilities::ToLower(goal.Param) != "any" &&
            !EnumExtensions::TryParseEnum<DroppingObjectType>(goal.Param, true))
            return fmt::format("nothing that drops is called {}", goal.Param);
    if (HasOnlyWrong(level.Bubbles, &CanBePlaced))
        return "nothing in it can be placed";
    if (HasOnlyWrong(level.LevelGoals, &IsKnownGoal))
        return "none of its goals is known";
    // Both callers take an empty text as no mistake.
    return "";
}

void Check(const std::string&, std::string_view text, Json::Problems& problems)
{
    LevelConfigFile level;
    Json::Read(text, level, &problems);
    if (const std::string mistake = FindMistake(level); !mistake.empty())
        problems.push_back({1, mistake});
    // The index leads back to the line: the third bubble is looked up as /Bubbles/2.
    for (std::size_t index = 0; index < level.Bubbles.size(); ++index)
        if (const BubbleSpawn& spawn = level.Bubbles[index]; !CanBePlaced(spawn))
            problems.push_back({Json::LineOf(text, fmt::format("/Bubbles/{}", index)),
                                IsKnown(spawn) ? "this lies outside the grid"
                                               : fmt::format("there is no {} {}", spawn.ObjectType, spawn.BubbleType)});
    for (std::size_t index = 0; index < level.LevelGoals.size(); ++index)
        if (!IsKnownGoal(level.LevelGoals[index]))
            problems.push_back({Json::LineOf(text, fmt::format("/LevelGoals/{}", index)),
                                fmt::format("there is no goal \"{}\"", level.LevelGoals[index].GoalType)});
}

AT_START(ContentCheck::Add("levels/BubblePop/*", &Check));
}

bool LevelConfigFile::Repair(const std::string& name)
{
    // Must come before the erasing below: a level with all its objects outside the grid would have
    // an empty list by then, which passes.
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
    // Only the place is judged here: an object of unknown kind inside the grid stays in the list.
    const std::size_t outside = std::erase_if(Bubbles, std::not_fn(&IsOnGrid));
    if (outside > 0)
        Log::Warning("{} places {} objects outside the grid", name, outside);
    return true;
}
}
