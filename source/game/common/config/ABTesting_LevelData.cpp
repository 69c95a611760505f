/*
 * Changes the number of moves of a level by a remote record. RefreshConfig parses the text into
 * LevelOverrideData, with the change written last in front, and the static methods read it through
 * Instance. Without a reader, a record or a fitting change, AdjustMoveCount returns the caller's
 * own number.
 */
#include "ABTesting_LevelData.h"

#include "engine/core/Json.h"
#include "services/RemoteConfig.h"

#include <algorithm>
#include <cmath>
#include <limits>

REGISTER_COMPONENT(ABTesting_LevelData)

namespace
{
const std::string Key = "LevelAdjustment-AB-Test";

// The record had three forms over time; the oldest is a single change that stands beside the test's name.
std::optional<LevelOverrideInfoEx_2> Parse(const std::string& text)
{
    LevelOverrideInfoEx_2 info;
    if (!Json::Read(text, info))
        return std::nullopt;
    // Searches the whole raw text, quotes included, and not one field, so the words count wherever
    // they stand.
    const auto holds = [&text](const char* word) { return text.find(word) != std::string::npos; };
    if (holds("\"ex_version\""))
    {
        // Older forms get 0 here; otherwise the field's default of 1 could stand for a record that
        // has no balance version.
        if (!holds("\"1.1.0\""))
            info.balance_version = 0;
        return info;
    }
    LevelOverrideDesc only;
    Json::Read(text, only);
    // Takes away the range, so an old change applies through its level list alone. With an empty
    // list it fits no level, as AppliesTo then needs a `to` of 0 or more.
    only.from = only.to = -1;
    info.ex_version = "1.0.0";
    info.balance_version = 0;
    info._data = {only};
    return info;
}
}

bool LevelOverrideDesc::AppliesTo(int number) const
{
    // The range counts only when no levels are listed, and the default `to` of -1 switches it off.
    if (level.empty())
        return to >= 0 && number >= from && number <= to;
    return std::ranges::any_of(level, [number](int listed) { return listed == number || listed == -1; });
}

void ABTesting_LevelData::RefreshConfig()
{
    LevelOverrideData = Parse(RemoteConfig::GetText(Key, "{}"));
    if (!LevelOverrideData)
        return;
    std::ranges::reverse(LevelOverrideData->_data); // what was written last wins
    SendAB_Analytic(Maybe(LevelOverrideData));
}

int ABTesting_LevelData::AdjustMoveCount(int LevelIndex, int DefaultMoveCount)
{
    const ABTesting_LevelData* reader = Instance;
    if (!reader || !reader->LevelOverrideData)
        return DefaultMoveCount;
    const auto& changes = reader->LevelOverrideData->_data;
    // The first fit is taken, which the reversal in RefreshConfig makes the last one written.
    // LevelIndex 0 is looked up as level 1.
    const auto change =
        std::ranges::find_if(changes, [&](const LevelOverrideDesc& one) { return one.AppliesTo(LevelIndex + 1); });
    if (change == changes.end())
        return DefaultMoveCount;
    // 25 moves at 50 percent give 12.5, rounded up to 13; a move_adjust of -2 then makes 11.
    const float scaled = static_cast<float>(change->move_percent) / 100 * static_cast<float>(DefaultMoveCount);
    const double moves = std::ceil(scaled) + static_cast<double>(change->move_adjust);
    // At least one move is left however low the adjustment, and clamping as a double keeps the
    // cast within the range of int.
    return static_cast<int>(std::clamp(moves, 1.0, static_cast<double>(std::numeric_limits<int>::max())));
}

int ABTesting_LevelData::GetBalanceVersion()
{
    const ABTesting_LevelData* reader = Instance;
    return reader && reader->LevelOverrideData ? reader->LevelOverrideData->balance_version : 0;
}
