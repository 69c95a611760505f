#include "ZQTNakamaDataManager.h"

#include "VelmoraTalesMetaData.h"
#include "ZQTDataCloudIOManager.h"

#include "game/common/progression/SaveNotice.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <algorithm>

REGISTER_COMPONENT(ZQTNakamaDataManager)

int ZQTNakamaDataManager::CompareWith(const Objects& read)
{
    const auto object =
        std::ranges::find_if(read,
                             [](const StorageObject& one)
                             {
                                 return one.Collection == ZQTDataCloudIOManager::STATS_COLLECTION_NAME &&
                                        one.Key == ZQTDataCloudIOManager::STATS_KEY_NAME;
                             });
    const std::optional<VelmoraTalesMetaData> remote =
        object == read.end() ? std::nullopt : VelmoraTalesMetaData::FromJson(object->Value);
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    if (!remote || !player)
        return 0;
    const std::string& mode = StatDescriptions::GAME_MODE;
    const int remoteLevels = remote->CurrentLevel - 1;
    if (player->IsInRandomMode(mode) && remoteLevels >= player->GetMaxLevel(mode))
        return player->GetJamSessionTotalLevelsWon() - remote->JamSessionData.TotalLevelsWon;
    return player->GetLevelsCompleted(mode) - remoteLevels;
}

void ZQTNakamaDataManager::OnReloadDataComplete()
{
    StartRoutine(RestartGame());
}

void ZQTNakamaDataManager::OnDataPulled()
{
    if (!World::IsLoaded(NameOf(ScenesInBuild::TitleScene)))
        StartRoutine(RestartGame());
}

void ZQTNakamaDataManager::OnConflictSettled(bool serverWon)
{
    using Common::SaveNotice;
    if (SaveNotice::Instance)
        SaveNotice::Instance->TellOfCopy(serverWon ? SaveNotice::Kind::FromServer : SaveNotice::Kind::FromDevice);
}

Routine ZQTNakamaDataManager::RestartGame()
{
    const Until isIdle{[]
                       { return !Common::LoadingManager::Instance || !Common::LoadingManager::Instance->IsLoading(); }};
    co_await isIdle;
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(ScenesInBuild::TitleScene));
}
