#pragma once

#include "GoalType.h"

#include "engine/core/Named.h"
#include "game/match3/pieces/PieceType.h"

#include <string>
#include <vector>

namespace Match3
{
// One goal of a level, as the level file stores it.
class LevelGoal
{
public:
    struct SplitObstaclePieceGoalColorInfo
    {
        Named<PieceType> SplitColorType;
        int SplitThreshold = 0;
        FIELDS(SplitColorType, SplitThreshold)
    };

    bool Completed = false; // counted and announced

    LevelGoal() = default;
    LevelGoal(Match3::GoalType goalType, PieceType colorType, int threshold);

    Match3::GoalType GetGoalType() const { return static_cast<Match3::GoalType>(_goalType); }
    void SetGoalType(Match3::GoalType goalType) { _goalType = static_cast<int>(goalType); }
    PieceType GetColorPieceType() const;
    int GetThreshold() const; // what the goal's split by colours adds up to, where it has one
    void SetThreshold(int threshold) { _threshold = threshold; }
    const std::vector<SplitObstaclePieceGoalColorInfo>& GetSplitObstaclePieceColorGoalInfos() const
    {
        return _splitObstaclePieceColorGoalInfos;
    }
    LevelGoal DeepCopy() const; // without the split

private:
    int _goalType = 0;
    mutable int _threshold = 0; // mended when it is read
    Named<PieceType> _colorPieceType;
    std::vector<SplitObstaclePieceGoalColorInfo> _splitObstaclePieceColorGoalInfos;

    FIELDS(_goalType, _threshold, _colorPieceType, _splitObstaclePieceColorGoalInfos, Completed)
};
}
