#include "BingoGameSettings.h"

#include "engine/testing/ContentCheck.h"

namespace Bingo
{
namespace
{
AT_START(ContentCheck::AddRecord<BingoGameSettings>("settings/BingoGameSettings.json"));

template <class Row, class Key>
const Row* FindRow(const std::vector<Row>& rows, Key Row::*field, Key key)
{
    const auto found = std::ranges::find(rows, key, field);
    return found == rows.end() ? nullptr : &*found;
}
}

const DifficultyLevelDescription* BingoGameSettings::GetDifficultyLevel(DifficultyLevel difficulty) const
{
    return FindRow(DifficultyLevelDescriptions, &DifficultyLevelDescription::Difficulty, difficulty);
}

const BallTimerDescription* BingoGameSettings::GetTimerDescription(int boardCount) const
{
    return FindRow(BallTimerDescriptions, &BallTimerDescription::BoardCount, boardCount);
}

const BallTimerDescription* BingoGameSettings::GetMaxTimer() const
{
    const auto most = std::ranges::max_element(BallTimerDescriptions, {}, &BallTimerDescription::BoardCount);
    return most == BallTimerDescriptions.end() ? nullptr : &*most;
}

float BingoGameSettings::GetBallTimer(int boardCount) const
{
    const BallTimerDescription* own = GetTimerDescription(boardCount);
    const BallTimerDescription* row = own ? own : GetMaxTimer();
    return row ? row->BallTimer : BallTimerDescription().BallTimer;
}
}
