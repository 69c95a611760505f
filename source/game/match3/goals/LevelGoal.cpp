/*
 * Turns the numbers and names of a stored goal into enum values and keeps its threshold in line
 * with the split by colours.
 */
#include "LevelGoal.h"

#include "engine/core/Log.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

namespace Match3
{
LevelGoal::LevelGoal(Match3::GoalType goalType, PieceType colorType, int threshold)
    : _goalType(static_cast<int>(goalType)), _threshold(threshold), _colorPieceType(NameOf(colorType))
{
}

PieceType LevelGoal::GetColorPieceType() const
{
    // Raised to upper case to fit the enum's spelling; text that names no type counts as NONE.
    return ValueOf<PieceType>(Utilities::ToUpper(_colorPieceType)).value_or(PieceType::NONE);
}

int LevelGoal::GetThreshold() const
{
    if (_splitObstaclePieceColorGoalInfos.empty())
        return _threshold;
    int total = 0;
    for (const SplitObstaclePieceGoalColorInfo& split : _splitObstaclePieceColorGoalInfos)
        total += split.SplitThreshold;
    if (total != _threshold)
    {
        Log::Warning("Threshold ({}) for LevelGoal {} is not equal to its SplitThresholdTotal ({}). Setting Threshold "
                     "to the SplitThresholdTotal ({}).",
                     _threshold, _goalType, total, total);
        // Splits of 10 and 15 make this 25. Once written back, the next read finds both equal and
        // does not warn again.
        _threshold = total;
    }
    return _threshold;
}

LevelGoal LevelGoal::DeepCopy() const
{
    // GetThreshold has already added up the split, so the copy keeps the full total without it.
    return {GetGoalType(), GetColorPieceType(), GetThreshold()};
}
}
