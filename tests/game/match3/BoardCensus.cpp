/*
 * Compares the obstacles that are gone from the board with what the goals have counted. The
 * constructor stores a count per goal when the level begins, and ExpectAgreement counts again
 * later and checks the difference against the goals manager. It also checks that tiles and
 * obstacles refer to each other. Both counts skip helper obstacles and those already leaving, so
 * they can be compared.
 */
#include "BoardCensus.h"

#include "engine/world/World.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/goals/Goal.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/session/GameModeBase.h"

#include <gtest/gtest.h>

namespace Match3
{
namespace
{
// Most goals count an obstacle once; these count each part, or (0) as many as the level has it. One that is added during
// play takes its share off again.
const std::map<GoalType, int> PartsOf{
    {GoalType::NONE, 0},      {GoalType::CUPBOARD, 10},   {GoalType::BOWLINGBOX, 5},  {GoalType::DYNAMITEBOX, 8},
    {GoalType::POTIONS, 4},   {GoalType::LIGHTBULB, 4},   {GoalType::TEACUPSHELF, 0}, {GoalType::SOIL, 0},
    {GoalType::MOLEBOX, 0},   {GoalType::MAILBOX, 0},     {GoalType::COOKIEJAR, 0},   {GoalType::JELLY, 0},
    {GoalType::BIRDHOUSE, 0}, {GoalType::TREASUREMAP, 0},
};

// A goal for all colours keeps its count under NONE. Otherwise the counts are added up over the
// enum values from NONE to PURPLE, which relies on their order.
int GetCounted(GoalType goal)
{
    const GoalsManager& goals = *GoalsManager::Instance;
    if (GameModeBase::Instance->ContainsGoal({goal, PieceType::DISCO}))
        return goals.GetCurrentVal(goal, PieceType::NONE); // all colours together
    int sum = 0;
    for (int color = static_cast<int>(PieceType::NONE); color <= static_cast<int>(PieceType::PURPLE); ++color)
        sum += goals.GetCurrentVal(goal, static_cast<PieceType>(color));
    return sum;
}

// It only flies on, out of sight.
bool HasLeft(const Obstacle& obstacle)
{
    return obstacle.GetDamageState() == Obstacle::DamageStates::MATCH;
}

// A tile may hold the obstacle itself or a helper whose parent it is. Both count as standing
// there.
bool Lists(const Tile& tile, const Obstacle& obstacle)
{
    return std::ranges::any_of(tile.GetObstacles(),
                               [&](const Ref<Obstacle>& own)
                               {
                                   const auto* helper = dynamic_cast<const HelperObstacle*>(own.Get());
                                   return own == &obstacle || (helper && helper->ParentObstacle == &obstacle);
                               });
}
}

std::map<GoalType, int> BoardCensus::CountObstacles()
{
    std::map<GoalType, int> counts;
    for (const Obstacle* obstacle : World::All<Obstacle>())
        if (!dynamic_cast<const HelperObstacle*>(obstacle) && !HasLeft(*obstacle))
            ++counts[GoalsManager::GetObstacleGoal(obstacle->GetObstacleType())];
    return counts;
}

void BoardCensus::ExpectAgreement() const
{
    EXPECT_FALSE(Board::Instance->BoardView->HasExplodingObstacles());
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        for (const Ref<Obstacle>& obstacle : tile->GetObstacles())
            EXPECT_TRUE(obstacle && !HasLeft(*obstacle)) << tile->GetObject().Name << " lists what is gone";
    // One that has left may still name its old tiles, so it is given an empty list to go through.
    for (const Obstacle* obstacle : World::All<Obstacle>())
        for (const Ref<Tile>& tile : HasLeft(*obstacle) ? std::vector<Ref<Tile>>{} : obstacle->Tiles)
            EXPECT_TRUE(tile && Lists(*tile, *obstacle)) << obstacle->GetObject().Name << " stands on no tile";

    // Copies, because operator[] below adds a zero for a goal that has no obstacles, and this
    // method is const.
    std::map<GoalType, int> before = _before;
    std::map<GoalType, int> now = CountObstacles();
    for (const auto& [name, value] : EnumNamesOf(GoalType()))
    {
        const auto goal = static_cast<GoalType>(value);
        const auto known = PartsOf.find(goal);
        const int parts = known == PartsOf.end() ? 1 : known->second;
        // Goals and obstacle types are paired by name. A goal whose name is no obstacle type is
        // passed over.
        const bool isOfObstacles = ValueOf<ObstacleType>(name).has_value();
        if (!isOfObstacles || parts == 0 ||
            (goal == GoalType::GRASS && Board::Instance->HasObstacle(ObstacleType::SEEDBOX))) // it gives grass away
            continue;
        // Those that remain may be partly broken, so the count has a range. With 10 parts each, 3
        // before and 2 now, it lies between 10 and 10 + 2 * 9 = 28. With one part both bounds are
        // the same.
        const int gone = (before[goal] - now[goal]) * parts;
        EXPECT_GE(GetCounted(goal), gone) << name;
        EXPECT_LE(GetCounted(goal), gone + now[goal] * (parts - 1)) << name;
    }
    // Jelly runs the other way: its goal counts what has been added since the start.
    EXPECT_EQ(GetCounted(GoalType::JELLY), now[GoalType::JELLY] - before[GoalType::JELLY]);
}
}
