/*
 * Decides for this title which of two records is further, what in a record counts as the player's
 * own change, and when the server's may replace the device's. The records come as JSON and are
 * read by VelmoraTalesMetaData; the device's side comes from the progression. After a takeover the
 * game goes back to its title, but waits while a level is loading or running.
 */
#include "ZQTNakamaDataManager.h"

#include "EarlierCopies.h"
#include "VelmoraTalesMetaData.h"

#include "engine/core/Json.h"
#include "game/menu/SaveNotice.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/events/manager/EventManager.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(ZQTNakamaDataManager)

namespace
{
bool IsPlayingOrLoading()
{
    const Common::LoadingManager* scenes = Common::LoadingManager::Instance;
    return scenes && (scenes->IsLoading() || scenes->IsGameModeSceneActive());
}
}

void ZQTNakamaDataManager::OnStarted()
{
    // Renewing writes each copy through the progression and uses it unchecked, so there must be
    // one.
    if (ZQTProgressionHandler::ZQTInstance)
        EarlierCopies::Renew();
}

// Above 0 the device is further, below 0 the server's record is. With 12 levels completed here and
// CurrentLevel 11 there, which means 10 completed, the result is 2. It is 0 for equal ones, and
// also when there is no record or no progression to compare.
int ZQTNakamaDataManager::CompareWith(const std::string& record) const
{
    const std::optional<VelmoraTalesMetaData> remote = VelmoraTalesMetaData::FromJson(record);
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    if (!remote || !player)
        return 0;
    const std::string& mode = StatDescriptions::GAME_MODE;
    const int remoteLevels = remote->CurrentLevel - 1;
    // Past the last level the completed levels no longer tell the two apart, so the random ones
    // won decide: 8 here against 5 there gives 3.
    if (player->IsInRandomMode(mode) && remoteLevels >= player->GetMaxLevel(mode))
        return player->GetJamSessionTotalLevelsWon() - remote->JamSessionData.TotalLevelsWon;
    return player->GetLevelsCompleted(mode) - remoteLevels;
}

bool ZQTNakamaDataManager::HasWonLevels() const
{
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    return player && player->GetTotalLevelsCompleted() > 0;
}

bool ZQTNakamaDataManager::CanTakeOver() const
{
    const Common::EventManager* events = Common::EventManager::Instance;
    // Without an event manager nothing has to be waited for; one that exists must have been
    // initialized.
    return !IsDeleting() && !IsPlayingOrLoading() && !(events && !events->IsInitialized());
}

// Gives the record as a text that stays the same as long as the player has done nothing himself.
// What changes without him, or belongs to the copy and not to his progress, is emptied or cut out.
// A text that is no record comes back unchanged.
std::string ZQTNakamaDataManager::GetOwnChanges(const std::string& record) const
{
    std::optional<VelmoraTalesMetaData> own = VelmoraTalesMetaData::FromJson(record);
    if (!own)
        return record;
    own->NumsLives = 0; // they grow back
    own->LivesRegenStartTime.clear();
    own->LinkedAuthTypes = {};
    std::erase_if(own->EventPurchases.EventIAPResults,
                  [](const auto& order) { return !order.Success; }); // which wait for him to be told
    own->CopyName.clear();
    own->CopyNumber = 0;
    own->CopyOwner.clear();
    std::string text = Json::Write(*own);
    const auto leaveOutEmpty = [&text]<class Value>(const char* name, const Value& value)
    {
        const std::string written = Json::Write(value);
        // The comma can be part of the search because CopyName follows the later fields. An empty
        // OtherModes is cut out as "OtherModes":[], with its comma.
        const std::string part = fmt::format("\"{}\":{},", name, written);
        if (written == Json::Write(Value()) || written == "\"0\"") // a moment that never was
            text.erase(text.find(part), part.size());
    };
    own->VisitLater(leaveOutEmpty); // earlier versions didn't write it, and their sums still hold
    // Nor did they note the goods of an event's purchase.
    const std::string noGoods = R"(,"Goods":[])";
    // The place isn't moved on after a cut: the text behind it has come up to there, and is
    // searched next.
    for (std::size_t place = 0; (place = text.find(noGoods, place)) != std::string::npos;)
        text.erase(place, noGoods.size());
    return text;
}

std::vector<std::string> ZQTNakamaDataManager::GetEarlierRecords(const std::string& record) const
{
    std::optional<VelmoraTalesMetaData> earlier = VelmoraTalesMetaData::FromJson(record);
    std::vector<std::string> records;
    const auto leaveOut = [&](const char*, auto& value)
    {
        // The fields emptied before stay empty, so each record lacks one more. With the two later
        // fields the first lacks DeletedAccounts, the second OtherModes too.
        value = {};
        records.push_back(Json::Write(*earlier));
    };
    if (earlier)
        earlier->VisitLater(leaveOut);
    return records;
}

bool ZQTNakamaDataManager::AddMissing(const std::string& record)
{
    const std::optional<VelmoraTalesMetaData> other = VelmoraTalesMetaData::FromJson(record);
    const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
    // Levels and purchases are added independently: both are tried, and either one makes the
    // result true.
    const bool hasLevels = other && player && player->AddMissingLevels(*other);
    const bool isPaid =
        other && Common::IAPManager::Instance && Common::IAPManager::Instance->PayMissing(other->PaidOrders);
    if (isPaid && Common::MainMenuMetaController::Instance)
        Common::MainMenuMetaController::Instance->OnIAPUpdateUI();
    return isPaid || hasLevels;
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
    // At the title the game is at its beginning anyway. OnReloadDataComplete makes no such
    // exception.
    if (!World::IsLoaded(NameOf(ScenesInBuild::TitleScene)))
        StartRoutine(RestartGame());
}

void ZQTNakamaDataManager::OnConflictSettled(QuorvNakama::Copy holds)
{
    using QuorvNakama::Copy;
    using enum Common::SaveNotice::Kind;
    // Whatever is neither the account's nor the device's copy is told as a new account.
    if (Common::SaveNotice::Instance)
        Common::SaveNotice::Instance->TellOfCopy(holds == Copy::OfAccount  ? FromServer
                                                 : holds == Copy::OfDevice ? FromDevice
                                                                           : NewAccount);
}

void ZQTNakamaDataManager::OnPlayerExchanged()
{
    if (Common::SaveNotice::Instance)
        Common::SaveNotice::Instance->TellOfCopy(Common::SaveNotice::Kind::KeptCopy);
}

Routine ZQTNakamaDataManager::RestartGame()
{
    // A level may have begun while the copy was on its way back to the server. Else at once: what the player does in the old
    // menu now would reach into the next game.
    while (IsPlayingOrLoading())
        co_await NextFrame{};
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(ScenesInBuild::TitleScene));
}
