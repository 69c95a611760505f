#include "VelmoraTalesMetaData.h"

#include "engine/core/Json.h"

#include <algorithm>

bool VelmoraTalesMetaData::operator==(const VelmoraTalesMetaData& other) const
{
    const auto compared = [](VelmoraTalesMetaData record)
    {
        record.ReferAFriendTime.clear();
        record.TotalWinStreak = 0;
        record.JamSessionData = {};
        record.CopyName.clear();
        record.CopyNumber = 0;
        record.CopyOwner.clear();
        return Json::Write(record);
    };
    return compared(*this) == compared(other);
}

std::optional<VelmoraTalesMetaData> VelmoraTalesMetaData::FromJson(const std::string& json)
{
    VelmoraTalesMetaData record;
    Json::Problems problems;
    const bool isJson = Json::Read(json, record, &problems);
    // Fields of a later version are no harm.
    if (!isJson || !std::ranges::all_of(problems, &Json::Problem::IsUnknownField) || record.CurrentLevel < 1)
        return {};
    return record;
}
