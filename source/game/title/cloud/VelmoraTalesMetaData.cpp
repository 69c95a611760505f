/*
 * Reads and compares the player's record. A text that tells no level counts as no record, however
 * well the rest of it reads. Comparison goes by the JSON of both records, so a new field counts in
 * it unless it is cleared there.
 */
#include "VelmoraTalesMetaData.h"

#include "engine/core/Json.h"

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

std::optional<VelmoraTalesMetaData> VelmoraTalesMetaData::FromJson(const std::string& json,
                                                                   const VelmoraTalesMetaData& own)
{
    VelmoraTalesMetaData record;
    if (Common::ReadLegible(json, record) == Common::Legible::Partly)
    {
        // The device's record is the ground, and what can be read is laid over it. The level is
        // cleared first: else an unreadable one would pass as the device's and the check below
        // would let it through.
        record = own;
        record.CurrentLevel = 0;
        record.CopyName.clear();
        record.CopyOwner.clear();
        record.InfiniteLivesEndTime.clear();
        record.PaidOrders.clear(); // the device's are not in these goods, so they are paid into them
        record.EventPurchases = {};
        Json::Read(json, record);
    }
    return record.CurrentLevel < 1 ? std::nullopt : std::optional(record);
}

Common::Legible VelmoraTalesMetaData::GetLegible(const std::string& json)
{
    VelmoraTalesMetaData record;
    const Common::Legible legible = Common::ReadLegible(json, record);
    return record.CurrentLevel < 1 ? Common::Legible::Nothing : legible;
}
