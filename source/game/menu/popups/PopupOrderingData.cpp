/*
 * Reads the time at which a popup day turns, takes over popup orders from the remote configuration
 * and checks the order file in the settings. RefreshConfig stores an order and raises a flag,
 * which GetConfig lowers as it hands the order out. The content check and the rollover share one
 * reader for the time of day.
 */
#include "PopupOrderingData.h"

#include "PopupDialogDictionaryScriptableObject.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"
#include "services/RemoteConfig.h"

#include <algorithm>
#include <cstdio>

REGISTER_COMPONENT(Common::PopupOrderingDataRemoteConfig)

namespace Common
{
namespace
{
// "7:00 AM"
std::optional<TimeSpan> ReadTimeOfDay(const std::string& text)
{
    int hour = 0;
    int minute = 0;
    char half[2]{};
    int length = 0;
    // %n doesn't add to the count of three, and length stays 0 unless the M matched. Comparing it
    // with the size refuses text that goes on after the M.
    if (std::sscanf(text.c_str(), "%2d:%2d %1[AP]M%n", &hour, &minute, half, &length) != 3 ||
        length != static_cast<int>(text.size()) || hour < 1 || hour > 12 || minute < 0 || minute > 59)
        return std::nullopt;
    // The remainder turns 12 into 0: 12:30 AM gives 30 minutes, 12:30 PM gives 750.
    return TimeSpan::FromMinutes((hour % 12 + (half[0] == 'P' ? 12 : 0)) * 60 + minute);
}

void CheckOrder(const PopupOrderingData& order, const ContentCheck::Report& report)
{
    const std::vector<std::string>& keys = order.PopupKeysInOrder;
    // It is enough for a key to be in one of the dialog files.
    for (std::size_t index = 0; index < keys.size(); ++index)
        if (std::ranges::none_of(Assets::List("settings", "Dialogs.json"),
                                 [&](const std::string& file)
                                 {
                                     PopupDialogDictionaryScriptableObject dialogs;
                                     Json::Read(Assets::ReadText(file).value_or(""), dialogs);
                                     return std::ranges::count(dialogs.PopupDialogDictionary(), keys[index],
                                                               &PopupDialogParameter::DialogName) > 0;
                                 }))
            report(fmt::format("/PopupKeysInOrder/{}", index), fmt::format("there is no popup \"{}\"", keys[index]));
    for (std::size_t index = 0; index < order.PopupCutoffs.size(); ++index)
        if (std::ranges::find(keys, order.PopupCutoffs[index]) == keys.end())
            report(fmt::format("/PopupCutoffs/{}", index),
                   fmt::format("no popup \"{}\" is in the order", order.PopupCutoffs[index]));
    if (!ReadTimeOfDay(order.DayRolloverTime))
        report("/DayRolloverTime", "a time like 7:00 AM belongs here");
}

AT_START(ContentCheck::AddRecord<PopupOrderingData>("settings/PopupOrdering.json", &CheckOrder));
}

DateTime PopupOrderingData::GetNextDayRolloverTimeFormatted(DateTime now) const
{
    const DateTime::Parts today = now.GetParts();
    const TimeSpan time = ReadTimeOfDay(DayRolloverTime).value_or(TimeSpan::FromHours(7));
    const DateTime rollover = DateTime::At(today.Year, today.Month, today.Day) + time;
    // At 6:00 a rollover of 7:00 AM is still today's, at 7:01 tomorrow's. At exactly 7:00 it is
    // that very moment, so a caller who wants a later one must pass a later time.
    return rollover < now ? rollover + TimeSpan::FromDays(1) : rollover;
}

void PopupOrderingDataRemoteConfig::RefreshConfig()
{
    const std::string hash = RemoteConfig::GetAssignmentHash();
    if (hash == _lastConfigHash)
        return;
    // Remembered before the text is read, so an unreadable one is warned about once and not at
    // each refresh.
    _lastConfigHash = hash;
    const std::string text = RemoteConfig::GetText(POPUP_ORDERING_DATA_KEY);
    if (text.empty())
        return;
    // Read into a separate object, so a failure halfway leaves the stored order whole.
    PopupOrderingData config;
    if (!Json::Read(text, config))
    {
        Log::Warning("The remote popup order can't be read; the one in force stays");
        return;
    }
    _config = std::move(config);
    _hasUpdateFromRemote = true;
    SendAB_Analytic(Maybe(_config));
}

const std::optional<PopupOrderingData>& PopupOrderingDataRemoteConfig::GetConfig()
{
    _hasUpdateFromRemote = false;
    return _config;
}
}
