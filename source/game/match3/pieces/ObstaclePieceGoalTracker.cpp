/*
 * Keeps count of goal pieces still to be spawned and of obstacle pieces in play, so that callers
 * can ask what is wanted and what is full. Init loads the goals and the limits from the level and
 * adds goal kinds to availableTypes; CalculateForSpawn then takes a new piece off its goal and
 * adds it to the active counts. The same availableTypes list has to be passed on, because finished
 * kinds are removed from it.
 */
#include "ObstaclePieceGoalTracker.h"

#include "Piece.h"
#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/goals/GoalsManager.h"

#include <cmath>

REGISTER_COMPONENT(Match3::ObstaclePieceGoalTracker)

namespace Match3
{
namespace
{
PieceInfo WithoutNeedlessColor(PieceInfo info)
{
    // Goals of such kinds are kept without color, so a colored piece must lose its color too
    // before it can be found among them.
    if (GoalsManager::IsAlwaysColorlessGoal(GoalsManager::GetPieceGoal(info.PieceType)))
        info.ColorType = PieceType::NONE;
    return info;
}
}

void ObstaclePieceGoalTracker::OnCreated()
{
    Instance = this;
}

void ObstaclePieceGoalTracker::Init(std::vector<PieceInfo>& availableTypes, const LevelConfigFile& config)
{
    _obstaclePieceGoalCounts = config.GetObstaclePieceGoalCounts();
    _obstaclePieceActiveCounts.clear();
    for (auto& [goal, count] : _obstaclePieceGoalCounts)
    {
        goal = WithoutNeedlessColor(goal);
        // These two keep their goal count but are not offered as available types here.
        if (goal.PieceType == PieceType::COIN || goal.PieceType == PieceType::BIGDUCK)
            continue;
        if (goal.ColorType == PieceType::DISCO)
            Log::Warning("Obstacle Piece with keystring of {} was added to list of available types. This may be "
                         "unintentional as the 'SplitColorGoalInfos' in the LevelGoal of the config may not be filled "
                         "out.",
                         NameOf(goal.ColorType));
        if (std::ranges::find(availableTypes, goal) == availableTypes.end())
            availableTypes.push_back(goal);
    }
    _obstaclePieceBoardLimits = config.GetObstaclePieceBoardLimits();
    // Rounded down: a share of 0.25 on 63 tiles is 15.75 and allows 15.
    _numValidTiles = static_cast<int>(std::floor(config.GetObstaclePieceMaxPercentage() *
                                                 static_cast<float>(Board::Instance->GetTileCountThatCanHavePieces())));
    _totalActive = 0;
}

void ObstaclePieceGoalTracker::CalculateForSpawn(std::vector<PieceInfo>& availableTypes, PieceInfo info, int value)
{
    info = WithoutNeedlessColor(std::move(info));
    const auto goal = std::ranges::find(_obstaclePieceGoalCounts, info, &std::pair<PieceInfo, int>::first);
    if (goal != _obstaclePieceGoalCounts.end())
    {
        // One piece less to appear, whatever value is; value counts only towards the active
        // pieces.
        --goal->second;
        const auto available = std::ranges::find(availableTypes, info);
        // A finished kind leaves both lists. Coins stay, even below zero, and GetGoalIndices goes
        // on offering them while they are in availableTypes.
        if (info.PieceType != PieceType::COIN && goal->second <= 0 && available != availableTypes.end())
        {
            availableTypes.erase(available);
            _obstaclePieceGoalCounts.erase(goal);
        }
    }
    IncrementNumActive(info.PieceType, value);
}

void ObstaclePieceGoalTracker::IncrementNumActive(PieceType pieceType, int value)
{
    if (!Piece::IsObstaclePiece(pieceType))
        return;
    // A negative value takes pieces off again; a kind not yet seen starts at 0.
    _obstaclePieceActiveCounts[pieceType] += value;
    _totalActive += value;
}

std::vector<int> ObstaclePieceGoalTracker::GetGoalIndices(const std::vector<PieceInfo>& availableTypes) const
{
    std::vector<int> indices;
    for (const auto& [goal, count] : _obstaclePieceGoalCounts)
    {
        const auto place = std::ranges::find(availableTypes, goal);
        if (place != availableTypes.end() && (goal.PieceType == PieceType::COIN || count > 0))
            indices.push_back(static_cast<int>(place - availableTypes.begin()));
    }
    return indices;
}

bool ObstaclePieceGoalTracker::HasReachedSpecificLimit(const PieceInfo& info, bool columnSpecified) const
{
    const auto active = _obstaclePieceActiveCounts.find(info.PieceType);
    return active != _obstaclePieceActiveCounts.end() &&
           active->second >= GetObstaclePieceBoardLimit(info, columnSpecified);
}

int ObstaclePieceGoalTracker::GetObstaclePieceBoardLimit(const PieceInfo& info, bool columnSpecified) const
{
    const auto limit =
        std::ranges::find(_obstaclePieceBoardLimits, info.PieceType, &ObstaclePieceBoardLimit::GetPieceType);
    // A kind without a limit of its own gets the default of an empty ObstaclePieceBoardLimit.
    if (limit == _obstaclePieceBoardLimits.end())
        return ObstaclePieceBoardLimit{}.BoardLimit;
    return columnSpecified && !limit->UseBoardLimitAsMaster ? limit->ColumnSpecifiedBoardLimit : limit->BoardLimit;
}
}
