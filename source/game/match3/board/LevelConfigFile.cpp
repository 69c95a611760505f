/*
 * Turns the text fields of a level into the types the game works with and answers questions about
 * its cells, pieces, obstacles and goals. Repair makes a level fit for play or refuses it, and
 * later lookups convert names when they are asked, so the records keep their text. Most lookups
 * leave the level as it is, but GetSpecifiedColumnPiece moves a queue forward with its calls, and
 * ResetColumnSpecifiedPieces resets those queues.
 */
#include "LevelConfigFile.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/common/utilities/Utilities.h"
#include "game/match3/obstacles/BirdhouseObstacle.h"
#include "game/match3/obstacles/ObstacleInfo.h"

#include <fmt/ranges.h>
#include <cctype>

namespace Match3
{
namespace
{
template <class E>
E Parse(std::string_view name)
{
    // Upper and lower case are alike, and an unknown name becomes NONE. A caller that must tell a
    // misspelt name from a real NONE has to use ValueOf itself, as GetObstacles does.
    return ValueOf<E>(Utilities::ToUpper(std::string(name))).value_or(E::NONE);
}

bool Contains(const std::vector<TilePosition>& positions, BoardPos pos)
{
    return std::ranges::any_of(positions, [&](const TilePosition& entry) { return entry.GetBoardPos() == pos; });
}

PieceInfo ToPieceInfo(const auto& record)
{
    return PieceInfo(LevelConfigFile::GetPieceType(record.PieceType), LevelConfigFile::GetPieceType(record.ColorType),
                     record.StartState, record.ExtraDetails);
}

float ToShare(float value)
{
    // NaN compares false with both bounds, so clamp would let it through, hence the test before
    // it. Other values are cut to the range, so 2.5 becomes 1 and -0.2 becomes 0.
    return std::isnan(value) ? 0 : std::clamp(value, 0.0f, 1.0f);
}
}

bool LevelConfigFile::Repair(std::string_view name)
{
    // The size is judged first because the repairs below measure positions against it. On false
    // the level is left untouched.
    if (Width < 1 || Height < 1 || Width > LargestSide || Height > LargestSide)
    {
        Log::Error("Level {}: a board of {} by {} can't be played", name, Width, Height);
        return false;
    }

    std::vector<std::string> repairs;
    std::size_t strays = 0;
    // Looks at a record's own position only. An obstacle that starts on the board but reaches
    // beyond its edge stays in.
    const auto keepOnBoard = [&](auto& records)
    {
        strays += std::erase_if(records,
                                [&](const auto& record) {
                                    return record.PositionX < 0 || record.PositionY < 0 || record.PositionX >= Width ||
                                           record.PositionY >= Height;
                                });
    };
    keepOnBoard(Obstacles);
    keepOnBoard(SpecifiedPieces);
    keepOnBoard(MissingTiles);
    keepOnBoard(EmptyAtStartTiles);
    keepOnBoard(OnBoardPieceSpawners);
    if (strays > 0)
        repairs.push_back(fmt::format("{} positions off the board left out", strays));

    // The test relies on the colours standing together in PieceType, from BLUE to PURPLE. One
    // colour is enough to keep the list. Without any, it is replaced as a whole, along with
    // whatever else it named.
    if (std::ranges::none_of(GetAvailableGems(), [](const PieceInfo& gem)
                             { return gem.PieceType >= PieceType::BLUE && gem.PieceType <= PieceType::PURPLE; }))
    {
        AvailableGems = {"BLUE", "GREEN", "YELLOW", "RED", "PURPLE"};
        repairs.push_back("no colours named, so all are used");
    }
    if (!repairs.empty())
        Log::Warning("Level {}: {}", name, fmt::join(repairs, "; "));
    return true;
}

PieceType LevelConfigFile::GetPieceType(std::string_view name)
{
    return Parse<PieceType>(name);
}

ObstacleType LevelConfigFile::GetObstacleType(std::string_view name)
{
    return Parse<ObstacleType>(name);
}

Directions LevelConfigFile::GetDirection(std::string_view name)
{
    return Parse<Directions>(name);
}

bool LevelConfigFile::IsMissingTile(int x, int y) const
{
    return Contains(MissingTiles, {x, y});
}

bool LevelConfigFile::IsEmptyAtStart(int x, int y) const
{
    return Contains(EmptyAtStartTiles, {x, y});
}

bool LevelConfigFile::AddPieceSpawnerObject(BoardPos boardPos) const
{
    return Contains(OnBoardPieceSpawners, boardPos);
}

std::vector<PieceInfo> LevelConfigFile::GetAvailableGems() const
{
    std::vector<PieceInfo> gems;
    for (const std::string& name : AvailableGems)
        if (const PieceType type = GetPieceType(name); type != PieceType::NONE)
            gems.emplace_back(type);
    return gems;
}

std::optional<PieceInfo> LevelConfigFile::GetSpecifiedPiece(int x, int y) const
{
    // The first record for the cell wins. One with an unknown piece name still gives a value, of
    // type NONE, which differs from having no record.
    for (const SpecifiedPiecePosition& piece : SpecifiedPieces)
        if (piece.PositionX == x && piece.PositionY == y)
            return ToPieceInfo(piece);
    return std::nullopt;
}

std::optional<PieceInfo> LevelConfigFile::GetSpecifiedColumnPiece(int column, int row)
{
    const auto queue = std::ranges::find_if(ColumnSpecifiedPieces, [&](const Match3::ColumnSpecifiedPieces& entry)
                                            { return entry.Row == row && entry.Column == column; });
    // An empty queue has to end here, since both the random pick and the indexing below need at
    // least one piece.
    if (queue == ColumnSpecifiedPieces.end() || queue->Pieces.empty())
        return std::nullopt;

    if (queue->RandomizeOrder)
    {
        queue->Shuffle(false);
        // A queue that is both random and looping draws afresh on each call and leaves its index
        // alone, so a piece may come twice running.
        if (queue->LoopSpawn)
            return ToPieceInfo(Random::Play().Pick(queue->Pieces));
    }
    // Three pieces are handed out at index 0, 1 and 2, which leaves the index at 3. The next call
    // then starts over at 0 if the queue loops. If not, it gives nothing, and the index stays past
    // the end so that later calls give nothing either.
    if (queue->GetCurrIndex() >= queue->Pieces.size())
    {
        if (!queue->LoopSpawn)
            return std::nullopt;
        queue->SetCurrIndex(0);
    }
    const unsigned index = queue->GetCurrIndex();
    queue->SetCurrIndex(index + 1);
    return ToPieceInfo(queue->Pieces[index]);
}

void LevelConfigFile::ResetColumnSpecifiedPieces()
{
    for (Match3::ColumnSpecifiedPieces& queue : ColumnSpecifiedPieces)
        queue.Reset();
}

std::vector<ObstacleInfo> LevelConfigFile::GetObstacles(int x, int y) const
{
    std::vector<ObstacleInfo> infos;
    for (std::size_t index = 0; index < Obstacles.size(); ++index)
    {
        const SpecifiedObstaclePosition& record = Obstacles[index];
        if (record.PositionX != x || record.PositionY != y)
            continue;
        // ValueOf is used instead of GetObstacleType so that an unknown name is logged and
        // skipped, rather than becoming an obstacle of type NONE.
        const auto type = ValueOf<ObstacleType>(Utilities::ToUpper(record.ObstacleType));
        if (!type)
        {
            Log::Error("Error parsing obstable type: {}", record.ObstacleType);
            continue;
        }
        ObstacleInfo& info = infos.emplace_back();
        info.ObstacleType = *type;
        info.ColorType = GetPieceType(record.ColorType);
        for (const std::string& color : record.IgnoreColorTypes)
            if (const PieceType ignored = GetPieceType(color); ignored != PieceType::NONE)
                info.IgnoreColorTypes.push_back(ignored);
        info.Width = record.Width;
        info.Height = record.Height;
        info.Direction = GetDirection(record.Direction);
        // Zero or a negative number in the level counts as one hit.
        info.HitsRemaining = std::max(record.HitsRemaining, 1);
        // The place in the whole list, not among the obstacles of this cell. It is what leads from
        // an info back to its record.
        info.Index = static_cast<int>(index);
        info.TilePositions = record.TilePositions;
    }
    return infos;
}

std::vector<std::pair<PieceInfo, int>> LevelConfigFile::GetObstaclePieceGoalCounts() const
{
    std::vector<std::pair<PieceInfo, int>> counts;
    // Goals for the same piece and colour are added up, so 10 and 5 become one entry of 15. The
    // entries keep the order in which their kinds first appear.
    const auto add = [&](PieceType type, PieceType color, int count)
    {
        const PieceInfo kind(type, color);
        const auto known = std::ranges::find(counts, kind, &std::pair<PieceInfo, int>::first);
        if (known == counts.end())
            counts.emplace_back(kind, count);
        else
            known->second += count;
    };

    const LevelGoal* birdhouses = GetGoal(GoalType::BIRDHOUSE);
    for (const LevelGoal& goal : Goals)
    {
        // Goals whose name is not also that of a PieceType have no pieces to count and are left
        // out.
        const auto type = ValueOf<PieceType>(NameOf(goal.GetGoalType()));
        if (!type || *type == PieceType::NONE)
            continue;
        if (*type == PieceType::DUCK && birdhouses)
        {
            // Ducks that come out of the birdhouses asked for are taken off. If NUM_BIRDS_TO_SPAWN
            // were 3, a goal of 10 ducks with 2 birdhouses would leave 4, and with 4 birdhouses
            // nothing would be added.
            const int count = goal.GetThreshold() - BirdhouseObstacle::NUM_BIRDS_TO_SPAWN * birdhouses->GetThreshold();
            if (count > 0)
                add(*type, goal.GetColorPieceType(), count);
            continue;
        }
        const auto& split = goal.GetSplitObstaclePieceColorGoalInfos();
        // A DISCO goal that is split gives one count for each part's colour, in place of its own
        // threshold. Without a split it is counted as a whole under DISCO.
        if (goal.GetColorPieceType() == PieceType::DISCO && !split.empty())
            for (const auto& part : split)
                add(*type, GetPieceType(part.SplitColorType), part.SplitThreshold);
        else
            add(*type, goal.GetColorPieceType(), goal.GetThreshold());
    }
    return counts;
}

const LevelGoal* LevelConfigFile::GetGoal(GoalType goalType) const
{
    // Points into Goals, so it holds until that list changes. Of several goals of one type the
    // first is returned, and null means there is none.
    const auto goal = std::ranges::find(Goals, goalType, &LevelGoal::GetGoalType);
    return goal == Goals.end() ? nullptr : &*goal;
}

float LevelConfigFile::GetObstaclePieceSpawnRate() const
{
    return ToShare(ObstaclePieceSpawnRate);
}

float LevelConfigFile::GetObstaclePieceMaxPercentage() const
{
    return ToShare(ObstaclePieceMaxPercentage);
}

const std::vector<int>* LevelConfigFile::GetRandomPieceSpawnStates(const PieceInfo& info) const
{
    // The first entry that matches both piece and colour decides, even if a later one has states.
    // An entry without states gives null, just as if there were no entry.
    for (const ValidRandomPieceSpawnInfo& entry : ValidRandomPieceSpawnInfos)
        if (GetPieceType(entry.PieceType) == info.PieceType && GetPieceType(entry.ColorType) == info.ColorType)
            return entry.StartStates.empty() ? nullptr : &entry.StartStates;
    return nullptr;
}
}
