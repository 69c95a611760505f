/*
 * Looks for levels that can be read but ask for what the board can't give, such as an obstacle
 * without a prefab, two obstacles filling one cell, or a goal larger than its supply. An entry
 * made at start-up hooks FindMistakes into the content check for level files. It builds a Checker,
 * which reads the text into a LevelConfigFile, and Run then goes through the obstacles and after
 * them the goals. Mistakes are added to the caller's list with the line they belong to.
 */
#include "LevelCheck.h"

#include "LevelConfigFile.h"

#include "engine/core/Json.h"
#include "engine/testing/ContentCheck.h"
#include "engine/world/Template.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/session/Match3GameSettings.h"

#include <map>

namespace Match3
{
AT_START(ContentCheck::Add("levels/Match3/*", [](const std::string&, std::string_view text, Json::Problems& problems)
                           { LevelCheck::FindMistakes(text, problems); }));

namespace
{
// Their goals count each part, or what they hand out; those of all others count them once.
constexpr std::array GoalsOfParts{GoalType::BOWLINGBOX,  GoalType::COOKIEJAR,  GoalType::CUPBOARD,
                                  GoalType::DYNAMITEBOX, GoalType::JELLY,      GoalType::LIGHTBULB,
                                  GoalType::MAILBOX,     GoalType::MOLEBOX,    GoalType::POTIONS,
                                  GoalType::SOIL,        GoalType::TEACUPSHELF};

class Checker
{
public:
    Checker(std::string_view text, Json::Problems& problems) : _text(text), _problems(problems)
    {
        // The read gets no problem list, so just the findings of Run are reported from here. The
        // level is not put through Repair, which could remove records and shift the indices that
        // lead back to the text.
        Json::Read(text, _level);
    }

    void Run()
    {
        for (std::size_t index = 0; index < _level.Obstacles.size(); ++index)
            CheckObstacle(index);
        CheckGoals();
    }

private:
    std::string_view _text;
    Json::Problems& _problems;
    LevelConfigFile _level;
    // Filled by CheckObstacle as the records are gone through, so an overlap is reported at the
    // later of the two records.
    std::map<std::pair<int, int>, std::string> _solid; // what fills each cell

    void Report(const std::string& place, std::string mistake)
    {
        Json::Problem& problem = _problems.emplace_back();
        // The place is a path into the JSON, such as "/Obstacles/3" for the fourth obstacle, and
        // is turned into a line of the text here.
        problem.Line = Json::LineOf(_text, place);
        problem.Text = std::move(mistake);
    }

    void CheckObstacle(std::size_t index)
    {
        const SpecifiedObstaclePosition& record = _level.Obstacles[index];
        const std::string place = fmt::format("/Obstacles/{}", index);
        const std::vector<ObstacleInfo> infos = _level.GetObstacles(record.PositionX, record.PositionY);
        // Several obstacles can share a position, so the record is found again by its index. It is
        // absent when its type name is unknown, because GetObstacles skips such records.
        const auto info = std::ranges::find(infos, static_cast<int>(index), &ObstacleInfo::Index);
        const auto* settings = Common::GameModeSettings::GetSettings<Match3GameSettings>("Match3");
        const Template* blueprint =
            settings && info != infos.end() ? settings->GetObstaclePrefab(info->ObstacleType) : nullptr;
        const auto* kind = blueprint ? blueprint->GetRoot().Get<Obstacle>() : nullptr;
        // Catches an unknown type, absent settings, a type without a prefab and a prefab without
        // an Obstacle at its root. The checks below need the kind, so they are skipped.
        if (!kind)
            return Report(place,
                          fmt::format("there is no obstacle {} among the ObstaclePrefabs of Match3GameSettings.json",
                                      record.ObstacleType));

        const std::vector<BoardPos> cells = ObstacleFactory::LayOut(*kind, *info, {record.PositionX, record.PositionY});
        // A box of 2 by 2 must come out as 4 cells. If LayOut gives another number, the box
        // doesn't have its full shape.
        if (info->ObstacleType == ObstacleType::DYNAMITEBOX &&
            std::ssize(cells) != kind->GetWidth() * kind->GetHeight())
            Report(place, fmt::format("a dynamite box covers {} by {} cells", kind->GetWidth(), kind->GetHeight()));
        if (info->ObstacleType == ObstacleType::LIGHTBULB && !CanGlow(*info))
            Report(place, "lightbulbs need a colour of the level to start with");
        // Obstacles on other layers, or that let pieces fall, may share a cell. The first to claim
        // a cell keeps it, and the return after a clash gives one message for a record instead of
        // one for each shared cell.
        if (kind->BlocksFalling() && kind->GetObstacleLayer() == Obstacle::ObstacleLayer::NONE)
            for (const BoardPos cell : cells)
                if (const auto [known, isFree] = _solid.try_emplace({cell.X, cell.Y}, record.ObstacleType); !isFree)
                    return Report(place, fmt::format("{} and {} fill the same cell ({}, {})", known->second,
                                                     record.ObstacleType, cell.X, cell.Y));
    }

    bool CanGlow(const ObstacleInfo& bulbs) const
    {
        const std::vector<PieceInfo> gems = _level.GetAvailableGems();
        // PURPLE passes even if it isn't dealt, but a colour on the ignore list fails either way.
        // A colour that can't be read becomes NONE, which is never among the available gems.
        const bool isDealt = std::ranges::count(gems, bulbs.ColorType, &PieceInfo::PieceType) > 0;
        return (isDealt || bulbs.ColorType == PieceType::PURPLE) &&
               std::ranges::count(bulbs.IgnoreColorTypes, bulbs.ColorType) == 0;
    }

    // --- Goals ------------------------------------------------------------------------------------------------------

    bool HasPottedPlant() const
    {
        const auto isPlant = [](const auto& record)
        { return LevelConfigFile::GetPieceType(record.PieceType) == PieceType::POTTEDPLANT; };
        // Plants can come from a goal, from a piece placed at the start or from a column's queue,
        // so all three are searched.
        return _level.GetGoal(GoalType::POTTEDPLANT) || std::ranges::any_of(_level.SpecifiedPieces, isPlant) ||
               std::ranges::any_of(_level.ColumnSpecifiedPieces, [&](const ColumnSpecifiedPieces& column)
                                   { return std::ranges::any_of(column.Pieces, isPlant); });
    }

    void CheckGoals()
    {
        for (const LevelGoal& goal : _level.Goals)
            CheckCount(goal.GetGoalType(), goal.GetThreshold());

        // A plant's purple grass counts for a goal of any colour, never for one of plain grass.
        const LevelGoal* grass = _level.GetGoal(GoalType::GRASS);
        if (grass && grass->GetColorPieceType() != PieceType::DISCO && HasPottedPlant())
            Report("/Goals", "with potted plants, the grass goal needs the colour DISCO");
    }

    // What grows or flows during play makes the goal larger by as much, so it never makes up for what is missing.
    void CheckCount(GoalType goal, int wanted)
    {
        int count = 0;
        for (const SpecifiedObstaclePosition& record : _level.Obstacles)
        {
            const ObstacleType type = LevelConfigFile::GetObstacleType(record.ObstacleType);
            if (goal == GoalType::GRASS && type == ObstacleType::SEEDBOX)
                return; // it sows what the goal asks for
            // Counts records, not the cells they cover.
            count += GoalsManager::GetObstacleGoal(type) == goal;
        }
        // Five wanted with four records is too few for most goals. For one of GoalsOfParts a
        // single record is enough, since how much it yields isn't known here, but none at all is
        // still a mistake.
        const bool isEnough = wanted <= count || (count > 0 && std::ranges::count(GoalsOfParts, goal) > 0);
        // A goal is taken to be about obstacles when an ObstacleType bears the same name. The
        // others pass without a look at the count.
        const bool isOfObstacles = ValueOf<ObstacleType>(NameOf(goal)).has_value(); // pieces are dealt during play
        if (isOfObstacles && !isEnough)
            Report("/Goals", fmt::format("the goal asks for {} {}, the board has {}", wanted, NameOf(goal), count));
    }
};
}

void LevelCheck::FindMistakes(std::string_view text, Json::Problems& problems)
{
    Checker(text, problems).Run();
}
}
