/*
 * Turns draws from the play stream into the JSON text of one level. A Maker draws the board size
 * when it is built, then places holes, obstacles and pieces cell by cell from two tables of kinds.
 * Each obstacle placed, and each piece that can serve as a goal, is also counted in a shared map
 * by goal type. The goals are written from that map, so they have to come after everything else
 * has been placed.
 */
#include "RandomLevel.h"

#include "engine/core/Random.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/session/Match3GameSettings.h"

#include <map>
#include <set>

namespace Match3
{
namespace
{
// Most kinds cover one cell and need no more than their type.
struct ObstacleKind
{
    ObstacleType Type;
    int Width = 1;
    int Height = 1;
    // Starts with a comma when not empty, because it is pasted straight behind the Height field.
    const char* Details = ""; // further fields of its record
};

// The list by hand comes first and takes precedence; the prefabs in the settings then add the
// types it lacks.
std::vector<ObstacleKind> ListObstacleKinds()
{
    using enum ObstacleType;
    // Sizes go with the direction: an ICEMACHINE to the RIGHT is 3 by 1, one that goes UP is 1 by
    // 4. A type may have several entries, each of which can be picked.
    std::vector<ObstacleKind> kinds{
        {CRATE},
        {CRATE_2},
        {CRATE_3},
        {CRATE_4},
        {GRASS},
        {GRASS_2},
        {CUPBOARD, 3, 2},
        {BOWLINGBOX, 2, 2},
        {MAILBOX},
        {COOKIEJAR},
        {UFOLAUNCHER},
        {POTIONS, 2, 2},
        {OWLSTATUE, 1, 1, R"(, "HitsRemaining": 3)"},
        {SAFE, 2, 2, R"(, "HitsRemaining": 5)"},
        {BUSH},
        {HONEY},
        {ROOFTILE},
        {ICEMACHINE, 3, 1, R"(, "Direction": "RIGHT")"},
        {ICEMACHINE, 1, 4, R"(, "Direction": "UP")"},
        {STEELPIPE, 1, 3, R"(, "Direction": "UP")"},
        {CURTAIN, 3, 2, R"(, "ColorType": "RED", "HitsRemaining": 6)"},
        {CURTAIN, 2, 3, R"(, "ColorType": "BLUE", "HitsRemaining": 20)"},
        {DRILL, 1, 3, R"(, "ColorType": "GREEN", "Direction": "UP", "HitsRemaining": 4)"},
        {DRILL, 2, 1, R"(, "ColorType": "RED", "Direction": "RIGHT", "HitsRemaining": 8)"},
        {MAGICHAT},
        {CAULDRON},
        {SEEDBOX},
        {DYNAMITEBOX, 2, 2},
        {TEACUPSHELF, 3, 2},
        {BIRDHOUSE, 2, 2},
        {SOIL, 2, 3},
        {LIGHTBULB, 2, 2, R"(, "ColorType": "RED")"},
        {CHAIN, 1, 1, R"(, "HitsRemaining": 2)"},
        {GUMMYMAKER, 2, 2},
        {JELLY},
        {MOLEBOX, 3, 1},
        {TREASUREMAP, 2, 2},
        {BUBBLE},
    };
    // Newer ones take part as they are.
    const auto* settings = Common::GameModeSettings::GetSettings<Match3GameSettings>("Match3");
    for (const ObstaclePrefabDescription& entry : settings->ObstaclePrefabs)
    {
        const auto* kind = entry.Prefab->GetRoot().Get<Obstacle>();
        // Parts of other obstacles are left out, as they don't stand on a board by themselves.
        const bool isPart = dynamic_cast<const HelperObstacle*>(kind) || entry.ObstacleType == GUMMY_CRATE;
        // The search also sees what this loop has added, so a type with several prefabs gets in
        // once, with the size of the first. It gets no details, so such a type has to load without
        // further fields.
        if (!isPart && std::ranges::find(kinds, entry.ObstacleType, &ObstacleKind::Type) == kinds.end())
            kinds.push_back({entry.ObstacleType, kind->GetWidth(), kind->GetHeight()});
    }
    return kinds;
}

const std::vector<ObstacleKind>& GetObstacleKinds()
{
    // Built on the first call, by which time the settings must be available, and kept, so the
    // reference stays valid.
    static const std::vector<ObstacleKind> kinds = ListObstacleKinds();
    return kinds;
}

// The powerups come first; the others with the states that they may start in.
struct PieceKind
{
    PieceType Type;
    // StartState is drawn from 0 to States - 1: with 3 it is 0, 1 or 2, with 1 it is 0.
    int States = 1;
};

const PieceKind& PickPieceKind()
{
    using enum PieceType;
    // The first five must stay in front, since the draw below takes the indices 0 to 4 for the
    // powerups.
    static const std::vector<PieceKind> kinds{
        {ROCKET_VERTICAL},
        {ROCKET_HORIZONTAL},
        {BOMB},
        {HELICOPTER},
        {DISCO},
        {BALLOON},
        {COIN},
        {DUCK},
        {BIGDUCK},
        {VASE},
        {PIGGYBANK, 3},
        {OYSTER},
        {PUMPKIN},
        {POTTEDPLANT},
        {ROCKGEM},
        {FROG},
        {BOWTIE, 3},
        {POUCH},
        {LANTERN},
        {SOAP},
        {TREASUREBOTTLE},
        {HONEYPOT},
        {GUMMY_CONTAINER_VERTICAL},
        {GUMMY_CONTAINER_HORIZONTAL},
    };
    Random& random = Random::Play();
    // The other draw spans the whole list, powerups included: with 24 entries 5 in 24 of those are
    // powerups too.
    const int last = random.Chance(0.5f) ? 4 : static_cast<int>(kinds.size()) - 1; // half are powerups
    return kinds[static_cast<std::size_t>(random.Integer(0, last))];
}

bool IsDuck(PieceType type)
{
    return type == PieceType::DUCK || type == PieceType::BIGDUCK;
}

// Ducks and frogs need a way down or up; a coin would make the level endless.
bool IsGoalAnywhere(PieceType type)
{
    using enum PieceType;
    constexpr std::array Others{COIN, DUCK, BIGDUCK, FROG};
    // Relies on the order of the enum: a type up to and including DISCO gives no goal of its own
    // here.
    return type > DISCO && std::ranges::find(Others, type) == Others.end();
}

// Some kinds count for what they give rather than for themselves, so their goal is named here. The
// rest may come out as NONE, which DescribeGoals drops.
GoalType GetGoal(ObstacleType type)
{
    switch (type)
    {
    case ObstacleType::UFOLAUNCHER: return GoalType::UFO_LAUNCHER;
    case ObstacleType::MAGICHAT: return GoalType::GEMS_PURPLE;
    case ObstacleType::CAULDRON: return GoalType::GEMS_GREEN;
    case ObstacleType::SEEDBOX: return GoalType::GRASS;
    default: return GoalsManager::GetObstacleGoal(type);
    }
}

class Maker
{
public:
    std::string Make(RandomLevel::Goals goals)
    {
        // What lies in a hole is never reached.
        const bool hasHoles = goals == RandomLevel::Goals::ENDLESS && _random.Chance(0.5f);
        // Obstacles and pieces don't consult this list and may be put on a hole, which is why a
        // level that must be winnable has none.
        const std::string holes = PlaceSome(hasHoles ? 0.05f : 0, [] { return ""; });
        const std::string obstacles = PlaceObstacles();
        const std::string pieces =
            PlaceSome(0.18f,
                      [&]
                      {
                          PieceKind kind = PickPieceKind();
                          // One that can't get down shuts off what lies below it.
                          if (goals == RandomLevel::Goals::REACHABLE && IsDuck(kind.Type))
                              kind = {PieceType::VASE};

                          // Counts after a duck may have been turned into a vase, so that the goal
                          // fits the piece that is written.
                          if (IsGoalAnywhere(kind.Type))
                              ++_wanted[GoalsManager::GetPieceGoal(kind.Type)];
                          return fmt::format(R"(, "PieceType": "{}", "StartState": {})", NameOf(kind.Type),
                                             _random.Integer(0, kind.States - 1));
                      });
        // The obstacle and piece lists are finished by now, so DescribeGoals finds its counts
        // complete. In some levels the holes serve as spawners too; the same text fits both lists
        // because it holds positions only.
        return fmt::format(R"({{"Width": {}, "Height": {}, "TotalMoves": 16, "MissingTiles": [{}], "Obstacles": [{}],
            "OnBoardPieceSpawners": [{}], "SpecifiedPieces": [{}],
            "ObstaclePieceSpawnRate": 0.1, "ObstaclePieceMaxPercentage": 0.3, "Goals": [{}],
            "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED"{}]}})",
                           _width, _height, holes, obstacles, _random.Chance(0.3f) ? holes : "", pieces,
                           DescribeGoals(goals), _random.Chance(0.7f) ? R"(, "PURPLE")" : "");
    }

private:
    // Must stay declared before the size, whose initialisers draw from it.
    Random& _random = Random::Play();
    int _width = _random.Integer(5, 9);
    int _height = _random.Integer(5, 11);
    // How many were placed for each goal. An obstacle counts once, whatever its size or hits.
    std::map<GoalType, int> _wanted;

    // The share is the chance of each cell: 0.18 on 9 by 11 cells gives about 18 records. The
    // callback runs only for a chosen cell, so it may count what it describes. Its text is empty
    // or starts with a comma.
    template <class Describe>
    std::string PlaceSome(float share, const Describe& describe)
    {
        std::string list;
        for (int x = 0; x < _width; ++x)
            for (int y = 0; y < _height; ++y)
                if (_random.Chance(share))
                    list += fmt::format(R"({}{{"PositionX": {}, "PositionY": {}{}}})", list.empty() ? "" : ",", x, y,
                                        describe());
        return list;
    }

    // The drawn cell is the corner with the lowest x and y. A kind that doesn't fit there is
    // dropped without another try, so fewer than one cell in ten starts an obstacle, and big kinds
    // are rarer.
    std::string PlaceObstacles()
    {
        std::set<std::pair<int, int>> taken;
        std::string list;
        for (int x = 0; x < _width; ++x)
            for (int y = 0; y < _height; ++y)
            {
                if (!_random.Chance(0.1f))
                    continue;
                const ObstacleKind& kind = _random.Pick(GetObstacleKinds());
                std::set<std::pair<int, int>> cells;
                for (int column = x; column < x + kind.Width; ++column)
                    for (int row = y; row < y + kind.Height; ++row)
                        if (column < _width && row < _height && !taken.contains({column, row}))
                            cells.emplace(column, row);
                // A missing cell is off the board or taken. A CUPBOARD of 3 by 2 that starts in
                // the last but one column finds at most 4 of its 6 cells and is skipped.
                if (std::ssize(cells) < kind.Width * kind.Height)
                    continue;
                taken.merge(cells);
                ++_wanted[GetGoal(kind.Type)];
                list += fmt::format(
                    R"({}{{"ObstacleType": "{}", "PositionX": {}, "PositionY": {}, "Width": {}, "Height": {}{}}})",
                    list.empty() ? "" : ",", NameOf(kind.Type), x, y, kind.Width, kind.Height, kind.Details);
            }
        return list;
    }

    // A few of what the obstacles are there for. Of any colour, so that nothing counts apart.
    std::string DescribeGoals(RandomLevel::Goals goals)
    {
        std::string list;
        const auto add = [&](GoalType type, int threshold)
        {
            list += fmt::format(R"({}{{"_goalType": {}, "_threshold": {}, "_colorPieceType": "DISCO"}})",
                                list.empty() ? "" : ",", static_cast<int>(type), threshold);
        };
        const bool isReachable = goals == RandomLevel::Goals::REACHABLE;
        // Red gems are in each level, so there is at least one goal. With 16 moves, 9999 is out of
        // reach.
        add(GoalType::GEMS_RED, isReachable ? _random.Integer(5, 30) : 9999);
        _wanted.erase(GoalType::NONE);
        // Red has its goal already and must not be listed twice.
        _wanted.erase(GoalType::GEMS_RED);
        // The threshold is the number placed: three pieces counted under one goal ask for 3.
        for (const auto& [type, count] : _wanted)
            if (_random.Chance(0.6f))
                add(type, count);
        return list;
    }
};
}

std::string RandomLevel::Make(Goals goals)
{
    // A new Maker for each level, as its size is fixed and its counts add up.
    return Maker().Make(goals);
}
}
