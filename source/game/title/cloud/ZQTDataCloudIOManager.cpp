/*
 * Joins the progression to the cloud service. The first component of this kind stays for the whole
 * game and subscribes to the service; from then on the player's record goes out as JSON and comes
 * in through FromJson, which decides whether a text is a record at all.
 */
#include "ZQTDataCloudIOManager.h"

#include "VelmoraTalesMetaData.h"

#include "engine/core/Json.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(ZQTDataCloudIOManager)

void ZQTDataCloudIOManager::OnCreated()
{
    if (_instance)
        return;
    _instance = this;
    GetObject().MakePersistent();
}

void ZQTDataCloudIOManager::OnStarted()
{
    // A second component may exist after a scene has loaded again. It isn't _instance, so it
    // doesn't subscribe.
    if (Common::CloudServiceHandler::Instance && _instance == this)
        Common::CloudServiceHandler::Instance->CloudIOService->SubscribeToIO(this);
}

std::vector<Common::StorageObjectInfo> ZQTDataCloudIOManager::GetStorageObjectInfos(bool includeData, bool) const
{
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    if (!player)
        return {};
    // Without includeData the entry names the object but leaves its text empty, which spares
    // writing the record.
    return {{SUBSCRIBER_KEY, STATS_COLLECTION_NAME, STATS_KEY_NAME, STATS_COLLECTION_VERSION_KEY,
             includeData ? Json::Write(player->GetLocalData()) : ""}};
}

void ZQTDataCloudIOManager::UpdateLocalSaveData(const std::string&, const std::string& jsonData, bool)
{
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    // The device's record goes along to fill what a partly legible text lacks.
    const auto record =
        VelmoraTalesMetaData::FromJson(jsonData, player ? player->GetLocalData() : VelmoraTalesMetaData());
    if (!record)
        throw std::runtime_error("it is no record of a player");
    if (player)
        player->UpdateLocalData(*record);
}

bool ZQTDataCloudIOManager::CompareData(const std::string&, const std::string& data1, const std::string& data2) const
{
    // Two texts that are both no record compare as equal, a record and no record as different.
    return VelmoraTalesMetaData::FromJson(data1) == VelmoraTalesMetaData::FromJson(data2);
}

Common::Legible ZQTDataCloudIOManager::GetLegible(const std::string&, const std::string& data) const
{
    return VelmoraTalesMetaData::GetLegible(data);
}
