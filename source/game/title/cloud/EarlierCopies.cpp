/*
 * Turns the copies that lie in the preferences as one JSON map, from account to copy, into
 * KeptCopy objects. There is no direct way from one form to the other: each copy is written into
 * the device's own preferences as if its player were playing, and taken from there again as a
 * KeptCopy. The present player's state is therefore taken before the first copy and put back after
 * the last.
 */
#include "EarlierCopies.h"

#include "VelmoraTalesMetaData.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/backend/KeptCopy.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <map>

using QuorvNakama::KeptCopy;

namespace
{
// All names are those that were written.
struct EarlierCopy
{
    struct Record
    {
        std::string Key;
        std::string Data;
        FIELDS(Key, Data)
    };
    std::vector<Record> Records;
    // JSON within the JSON: WriteToPreferences reads this text a second time, as an
    // EarlierProgress.
    std::string OtherProgress;
    std::string ChangeTime;
    std::string Version;
    std::string AgreedSum;
    FIELDS(Records, OtherProgress, ChangeTime, Version, AgreedSum)
};
struct EarlierProgress
{
    struct Mode
    {
        std::string Name;
        int LevelsCompleted = 0;
        FIELDS(Name, LevelsCompleted)
    };
    std::vector<Mode> Modes;
    Common::EventRunCountSaveData EventRuns;
    bool HeardOpeningStory = false;
    FIELDS(Modes, EventRuns, HeardOpeningStory)
};

void WriteToPreferences(const EarlierCopy& copy)
{
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    for (const EarlierCopy::Record& record : copy.Records)
        if (const auto own = VelmoraTalesMetaData::FromJson(record.Data); own && record.Key == "metadata")
            player.StoreRecord(*own);
        else if (!record.Data.empty())
            Preferences::SetText(record.Key, record.Data);
    EarlierProgress other;
    Json::Read(copy.OtherProgress, other);
    for (const EarlierProgress::Mode& mode : other.Modes)
        player.SetLevelsCompleted(mode.Name, mode.LevelsCompleted);
    other.EventRuns.Store();
    player.SetBool(StatDescriptions::HEARD_OPENING_STORY, other.HeardOpeningStory);
    Preferences::SetText("LAST_stats_metadata_CLOUD_SAVE_UPDATE_TIME", copy.ChangeTime);
    Preferences::SetText("STATS_COLLECTION_VERSION", copy.Version);
    Preferences::SetText("COPY_AGREED", copy.AgreedSum);
}
}

void EarlierCopies::Renew()
{
    std::map<std::string, EarlierCopy> copies;
    Json::Read(Preferences::GetText(KeptCopy::AllKey), copies);
    std::erase_if(copies, [](const auto& entry) { return entry.second.Records.empty(); });
    if (copies.empty())
        return;
    const KeptCopy present = KeptCopy::OfPresentPlayer();
    for (const auto& [account, copy] : copies)
    {
        // An empty copy goes in first, so that nothing of the player before mixes with this one.
        KeptCopy().PutBack();
        WriteToPreferences(copy);
        KeptCopy renewed = KeptCopy::OfPresentPlayer();
        // The account is known only as the key of the map.
        renewed.SetOwner(Common::CopyOwner(account));
        KeptCopy::Store(renewed);
    }
    present.PutBack();
}
