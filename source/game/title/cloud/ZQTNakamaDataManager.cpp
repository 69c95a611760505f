#include "ZQTNakamaDataManager.h"

#include "VelmoraTalesMetaData.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/SaveNotice.h"
#include "game/common/purchases/IAPManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/common/ui/menu/MainMenuMetaController.h"
#include "game/events/manager/EventManager.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(ZQTNakamaDataManager)

int ZQTNakamaDataManager::CompareWith(const std::string& record)
{
    const std::optional<VelmoraTalesMetaData> remote = VelmoraTalesMetaData::FromJson(record);
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    if (!remote || !player)
        return 0;
    const std::string& mode = StatDescriptions::GAME_MODE;
    const int remoteLevels = remote->CurrentLevel - 1;
    if (player->IsInRandomMode(mode) && remoteLevels >= player->GetMaxLevel(mode))
        return player->GetJamSessionTotalLevelsWon() - remote->JamSessionData.TotalLevelsWon;
    return player->GetLevelsCompleted(mode) - remoteLevels;
}

bool ZQTNakamaDataManager::CanTakeOver() const
{
    const Common::LoadingManager* scenes = Common::LoadingManager::Instance;
    const Common::EventManager* events = Common::EventManager::Instance;
    return !(scenes && (scenes->IsLoading() || scenes->IsGameModeSceneActive())) &&
           !(events && !events->IsInitialized());
}

std::string ZQTNakamaDataManager::GetOwnChanges(const std::string& record) const
{
    std::optional<VelmoraTalesMetaData> own = VelmoraTalesMetaData::FromJson(record);
    if (!own)
        return record;
    own->NumsLives = 0; // they grow by themselves
    own->LivesRegenStartTime.clear();
    own->CopyName.clear();
    own->CopyNumber = 0;
    return Json::Write(*own);
}

std::string ZQTNakamaDataManager::MakeNewPlayer()
{
    ZQTProgressionHandler& player = *ZQTProgressionHandler::ZQTInstance;
    for (const std::string& key : {Common::StatDescriptions::NUM_COINS, Common::StatDescriptions::NUM_STARS,
                                   Common::StatDescriptions::NUM_LIVES})
        Preferences::Delete(key);
    VelmoraTalesMetaData record;
    record.CurrentLevel = 1;
    record.LinkedAuthTypes = player.GetLocalData().LinkedAuthTypes;
    record.NumCoins = player.GetNumCoins();
    record.NumStars = player.GetNumStars();
    record.NumsLives = player.GetNumLives();
    for (int area = 0; area < player.GetMaxAreas(); ++area)
        record.AreaDatas.push_back({area, false});
    if (TutorialManager::Instance)
        TutorialManager::Instance->SetAllTutorialsCompleted("");
    if (Common::SaveNotice::Instance)
        Common::SaveNotice::Instance->TellOfCopy(Common::SaveNotice::Kind::NewAccount);
    return Json::Write(record);
}

bool ZQTNakamaDataManager::PayMissingOrders(const std::string& replaced)
{
    const std::optional<VelmoraTalesMetaData> record = VelmoraTalesMetaData::FromJson(replaced);
    return record && PayOrders(record->PaidOrders);
}

bool ZQTNakamaDataManager::PayOrders(const std::vector<Common::PaidOrder>& orders)
{
    const bool isPaid = Common::IAPManager::Instance && Common::IAPManager::Instance->PayMissing(orders);
    if (isPaid && Common::MainMenuMetaController::Instance)
        Common::MainMenuMetaController::Instance->OnIAPUpdateUI();
    return isPaid;
}

void ZQTNakamaDataManager::OnDeviceAhead()
{
    if (ZQTProgressionHandler::ZQTInstance)
        ZQTProgressionHandler::ZQTInstance->PostScore();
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
    const Until isIdle{[] // a level may have begun while the copy was on its way back to the server
                       {
                           const Common::LoadingManager* scenes = Common::LoadingManager::Instance;
                           return !scenes || !(scenes->IsLoading() || scenes->IsGameModeSceneActive());
                       }};
    co_await isIdle;
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(ScenesInBuild::TitleScene));
}
