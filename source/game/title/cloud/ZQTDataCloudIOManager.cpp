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
    if (Common::CloudServiceHandler::Instance && _instance == this)
        Common::CloudServiceHandler::Instance->CloudIOService->SubscribeToIO(this);
}

std::optional<Common::StorageObjectInfo> ZQTDataCloudIOManager::GetSingleStorageObjectInfo(const std::string&,
                                                                                           bool) const
{
    if (!ZQTProgressionHandler::ZQTInstance)
        return {};
    return Common::StorageObjectInfo{SUBSCRIBER_KEY, STATS_COLLECTION_NAME, STATS_KEY_NAME,
                                     STATS_COLLECTION_VERSION_KEY,
                                     Json::Write(ZQTProgressionHandler::ZQTInstance->GetLocalData())};
}

std::vector<Common::StorageObjectInfo> ZQTDataCloudIOManager::GetStorageObjectInfos(bool includeData,
                                                                                    bool checkDiff) const
{
    std::optional<Common::StorageObjectInfo> info = GetSingleStorageObjectInfo(STATS_KEY_NAME, checkDiff);
    if (!info)
        return {};
    if (!includeData)
        info->Data.clear();
    return {*info};
}

void ZQTDataCloudIOManager::UpdateLocalSaveData(const std::string&, const std::string& jsonData, bool)
{
    const std::optional<VelmoraTalesMetaData> record = VelmoraTalesMetaData::FromJson(jsonData);
    if (!record)
        throw std::runtime_error("it is no record of a player");
    if (ZQTProgressionHandler::ZQTInstance)
        ZQTProgressionHandler::ZQTInstance->UpdateLocalData(*record);
}

bool ZQTDataCloudIOManager::CompareData(const std::string&, const std::string& data1, const std::string& data2) const
{
    return VelmoraTalesMetaData::FromJson(data1) == VelmoraTalesMetaData::FromJson(data2);
}

Task<> ZQTDataCloudIOManager::SaveSingleDataToRemote(std::string, bool reloadIfSaveFails, bool ignoreVersion,
                                                     bool checkDiff)
{
    Common::CloudServiceHandler* cloud = Common::CloudServiceHandler::Instance;
    if (!cloud)
        co_return;
    co_await cloud->CloudIOService->SaveDataAsync(GetStorageObjectInfos(true, checkDiff), reloadIfSaveFails,
                                                  ignoreVersion);
    if (ZQTProgressionHandler::ZQTInstance)
        co_await ZQTProgressionHandler::ZQTInstance->PostScore();
}
