/*
 * Finds the countdown of a ball for a number of cards: the row for that number, else the row for
 * the most cards, else the built-in default.
 */
#include "BingoGameSettings.h"

#include "engine/testing/ContentCheck.h"

namespace Bingo
{
namespace
{
AT_START(ContentCheck::AddRecord<BingoGameSettings>("settings/BingoGameSettings.json"));
}

const BallTimerDescription* BingoGameSettings::GetTimerDescription(int boardCount) const
{
    const auto found = std::ranges::find(BallTimerDescriptions, boardCount, &BallTimerDescription::BoardCount);
    return found == BallTimerDescriptions.end() ? nullptr : &*found;
}

const BallTimerDescription* BingoGameSettings::GetMaxTimer() const
{
    const auto most = std::ranges::max_element(BallTimerDescriptions, {}, &BallTimerDescription::BoardCount);
    return most == BallTimerDescriptions.end() ? nullptr : &*most;
}

// With rows for 1 and 2 cards, 4 cards get the time of the row for 2. An empty table gives 2.5.
float BingoGameSettings::GetBallTimer(int boardCount) const
{
    const BallTimerDescription* own = GetTimerDescription(boardCount);
    const BallTimerDescription* row = own ? own : GetMaxTimer();
    return row ? row->BallTimer : BallTimerDescription().BallTimer;
}
}
