// How the player's data gets to the server: one save at a time, each against the version that the server should hold.

#include "NakamaDataManager.h"

#include "NakamaAuthenticator.h"
#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/device/Preferences.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"

#include <algorithm>

namespace QuorvNakama
{
namespace
{
constexpr std::size_t SAVE_OPERATION_LIMIT = 5;
constexpr int MostTries = 3; // while the server turns out to hold what this device had before
constexpr const char* NoSuchObject = "*";

template <class T>
void Append(std::vector<T>& list, const std::vector<T>& more)
{
    list.insert(list.end(), more.begin(), more.end());
}
}

// What to save

Task<> NakamaDataManager::SaveDataBySubscriberKeysAsync(Keys subKeys, bool reloadIfSaveFails, bool ignoreVersions,
                                                        bool checkDiff)
{
    Infos infos;
    for (const std::string& key : subKeys)
        if (const auto* subscriber = FindSubscriber(key))
            Append(infos, subscriber->GetStorageObjectInfos(true, checkDiff));
    return SaveDataAsync(infos, reloadIfSaveFails, ignoreVersions);
}

Task<> NakamaDataManager::SaveDataByKeysAsync(std::map<std::string, Keys> keyDict, bool reloadIfSaveFails,
                                              bool ignoreVersions, bool checkDiff)
{
    Infos infos;
    for (const auto& [subKey, dataKeys] : keyDict)
        if (const auto* subscriber = FindSubscriber(subKey))
        {
            if (dataKeys.empty())
                Append(infos, subscriber->GetStorageObjectInfos(true, checkDiff));
            for (const std::string& dataKey : dataKeys)
                if (const std::optional<Info> info = subscriber->GetSingleStorageObjectInfo(dataKey, checkDiff))
                    infos.push_back(*info);
        }
    return SaveDataAsync(infos, reloadIfSaveFails, ignoreVersions);
}

Task<> NakamaDataManager::SaveSingleDataToRemote(std::string subKey, std::string dataKey, bool reloadIfSaveFails,
                                                 bool ignoreVersion, bool checkDiff)
{
    auto* subscriber = FindSubscriber(subKey);
    return subscriber ? subscriber->SaveSingleDataToRemote(dataKey, reloadIfSaveFails, ignoreVersion, checkDiff)
                      : Task<>::Of();
}

// Every reward but one changes the player's record.
Task<> NakamaDataManager::SaveDataByRewardType(std::vector<Common::EventRewardParameter> rewards,
                                               bool reloadIfSaveFails, bool ignoreVersions, bool)
{
    const auto changesPlayer = [](const Common::EventRewardParameter& reward)
    { return reward.EventReward != Common::EventRewardType::Currency_3; };
    const auto* player = FindSubscriber("STATS");
    const Infos infos =
        player && std::ranges::any_of(rewards, changesPlayer) ? player->GetStorageObjectInfos(true, true) : Infos{};
    return SaveDataAsync(infos, reloadIfSaveFails, ignoreVersions);
}

// The player goes before the events.
Task<> NakamaDataManager::SaveAllDataAsync(bool reloadIfSaveFails, bool ignoreVersions)
{
    for (const bool isOfEvents : {false, true})
    {
        Infos infos;
        for (const Subscription& one : _subscribers)
            if (one.Subscriber && (one.Key.find("EVENT") != std::string::npos) == isOfEvents)
                Append(infos, one.Subscriber->GetStorageObjectInfos(true, true));
        co_await SaveDataAsync(infos, reloadIfSaveFails, ignoreVersions);
    }
}

// Saving

Task<> NakamaDataManager::SaveDataAsync(Infos infos, bool reloadIfSaveFails, bool ignoreVersions)
{
    const Common::AuthStatus status = _hub->AuthenticationService->GetAuthStatus();
    if (!Common::ProgressionHandler::Exists() || status == Common::AuthStatus::DELETING)
        co_return;
    std::erase_if(infos, [](const Info& info) { return !info.IsValid(); });
    if (!_isLoaded && !_forceSave)
    {
        Stamp(infos); // the load that is on its way must not take this for an old copy
        co_return;
    }
    if (!_forceSave && status == Common::AuthStatus::LOGGING && (_saveInProgress || _saveOperationQueue.empty()))
        co_return;
    if (_saveInProgress && !infos.empty())
    {
        if (_saveOperationQueue.size() >= SAVE_OPERATION_LIMIT)
            _saveOperationQueue.pop_front();
        _saveOperationQueue.push_back([this, infos, reloadIfSaveFails, ignoreVersions]
                                      { return SaveDataAsync(infos, reloadIfSaveFails, ignoreVersions); });
        co_return;
    }
    if (_saveInProgress)
        co_return;

    bool mustReload = false;
    if (!infos.empty())
    {
        _saveInProgress = true;
        try
        {
            mustReload = co_await Write(infos, reloadIfSaveFails, ignoreVersions);
        }
        catch (const std::exception& error)
        {
            NakamaLogger::LogFailure(LogParts::DataManager, "Error storing objects: ", error);
            Stamp(infos);
        }
        _saveInProgress = false;
    }
    _forceSave = false;
    if (!mustReload)
    {
        StartNextSaveOperation();
        co_return;
    }
    _saveOperationQueue.clear();
    co_await ReloadDataAsync();
}

void NakamaDataManager::StartNextSaveOperation()
{
    if (_saveOperationQueue.empty())
        return;
    const std::function<Task<>()> next = std::move(_saveOperationQueue.front());
    _saveOperationQueue.pop_front();
    next();
}

// True when the server holds other data that must be taken over. Whatever else goes wrong, the device notes that it has
// changed, so that the next start doesn't take the server's copy for the newer one.
Task<bool> NakamaDataManager::Write(Infos infos, bool reloadIfSaveFails, bool ignoreVersions)
{
    if (!IsConnected())
    {
        _pulledKeys.clear();
        co_await _hub->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
        // The connection may have brought newer data than these.
        std::erase_if(infos,
                      [this](const Info& info) { return _pulledKeys.contains(info.Collection + "," + info.Key); });
        if (!IsConnected() || infos.empty())
        {
            Stamp(infos);
            co_return false;
        }
    }
    co_await _hub->HandleRefreshExpirationAsync();

    for (int tries = 1;; ++tries)
    {
        std::vector<StorageWrite> writes;
        for (const Info& info : infos)
        {
            const auto isKnown = [&](const StorageWrite& one) { return info.IsSamePlace(one.Collection, one.Key); };
            if (std::ranges::any_of(writes, isKnown))
                continue;
            const auto orUsual = [](int permission) { return permission < 0 ? 1 : permission; };
            writes.push_back({info.Collection, info.Key, info.Data, ignoreVersions ? "" : GetVersion(info),
                              orUsual(info.PermissionRead), orUsual(info.PermissionWrite)});
            AddAncestor(info, info.Data); // before the answer, which may never come
        }
        std::optional<ServerRefusal> refusal;
        bool isSilent = false;
        try
        {
            const NakamaGameConnection& connection = _hub->GetConnection();
            const std::vector<StorageAck> written =
                co_await connection.Client->WriteStorage(*connection.Session, writes, _saveCancellation);
            Confirm(infos, written);
            co_return false;
        }
        catch (const ServerRefusal& error)
        {
            refusal = error;
        }
        catch (const std::exception& error)
        {
            NakamaLogger::LogFailure(LogParts::DataManager, "Error storing objects: ", error);
            isSilent = dynamic_cast<const RequestTimeout*>(&error) != nullptr;
        }
        if (!refusal)
        {
            if (isSilent) // whoever waits for this has waited long enough
                _hub->OnlineStatus = Common::CloudServiceHandler::OnlineState::OFFLINE;
            const Task<> check = _hub->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
            if (!isSilent)
                co_await check;
            Stamp(infos);
            co_return false;
        }
        if (refusal->GrpcCode != ServerRefusal::NotAccepted)
            throw ServerRefusal(*refusal);

        const SaveCheckStatusCode status = co_await CheckSaveStatusFromFailure(infos);
        if (status == SaveCheckStatusCode::BEHIND && tries < MostTries)
            continue;
        Report(status);
        const bool mustReload = status == SaveCheckStatusCode::FAILED && reloadIfSaveFails && _hub->Initialized;
        if (status != SaveCheckStatusCode::SUCCESS && !mustReload)
            Stamp(infos);
        co_return mustReload;
    }
}

void NakamaDataManager::Confirm(const Infos& infos, const std::vector<StorageAck>& written) const
{
    for (const StorageAck& ack : written)
        for (const Info& info : infos)
            if (info.IsSamePlace(ack.Collection, ack.Key) && ack.Version != GetVersion(info))
            {
                SetVersion(info, ack.Version);
                SetUpdateTime(info, _hub->GetServerTime());
            }
}

// After the server refused a version: perhaps it holds the data already, from a save whose answer was lost.
Task<NakamaDataManager::SaveCheckStatusCode> NakamaDataManager::CheckSaveStatusFromFailure(Infos infos)
{
    const ServerSession session = *_hub->GetConnection().Session;
    std::vector<StorageId> ids;
    for (const Info& info : infos)
        ids.push_back({info.Collection, info.Key, session.UserId});
    Objects objects;
    try
    {
        objects = co_await _hub->GetConnection().Client->ReadStorage(session, ids);
    }
    catch (const std::exception&)
    {
        co_return SaveCheckStatusCode::UNKNOWN;
    }

    SaveCheckStatusCode status = SaveCheckStatusCode::SUCCESS;
    for (const Info& info : infos)
    {
        const auto object = std::ranges::find_if(objects, [&](const StorageObject& one)
                                                 { return info.IsSamePlace(one.Collection, one.Key); });
        const auto* subscriber = FindSubscriber(info.SubscriberKey);
        const bool isThere = object != objects.end();
        const bool isSame = isThere && (!subscriber || subscriber->CompareData(info.Key, object->Value, info.Data));
        if (!isSame && isThere && !IsAncestor(info, object->Value))
            co_return SaveCheckStatusCode::FAILED;
        if (!isSame)
            status = SaveCheckStatusCode::BEHIND;
        SetVersion(info, isThere ? object->Version : NoSuchObject);
    }
    co_return status;
}

Task<bool> NakamaDataManager::IsServerUpToDate()
{
    Infos infos;
    for (const Subscription& one : _subscribers)
        if (one.Subscriber)
            Append(infos, one.Subscriber->GetStorageObjectInfos(true, false));
    if (!IsConnected())
        co_return false;
    const SaveCheckStatusCode status = co_await CheckSaveStatusFromFailure(infos);
    co_return status == SaveCheckStatusCode::SUCCESS;
}

void NakamaDataManager::Report(SaveCheckStatusCode status) const
{
    const Ref<Common::AnalyticsManager> analytics = Common::AnalyticsManager::Instance;
    if (!analytics)
        return;
    if (status == SaveCheckStatusCode::SUCCESS)
        analytics->SendNakamaReport("Save Check status reports SUCCESS, so save did complete.",
                                    "Updated all local version keys and update times. Do not reload.");
    else if (status == SaveCheckStatusCode::FAILED)
        analytics->SendNakamaReport("NAKAMA mismatched versions while saving. Doing Reload",
                                    fmt::format("UserId: {}, Username: {}", _hub->GetUserId(), _hub->GetUsername()));
    else
        analytics->SendNakamaReport("Remote save failed due to lost connection or some other unknown reason. Updating "
                                    "LAST_CLOUD_SAVE_UPDATE_TIMEs to " +
                                        _hub->GetServerTime().ToText(),
                                    "");
}

// For developers

Task<std::string> NakamaDataManager::DebugPrintDataAsync(std::string collection, std::string key)
{
    if (!IsConnected())
        co_return "";
    const ServerSession session = *_hub->GetConnection().Session;
    const std::vector<StorageId> ids{{collection, key, session.UserId}};
    Objects objects;
    try
    {
        objects = co_await _hub->GetConnection().Client->ReadStorage(session, ids);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::DataManager, "Error reading objects: ", error);
    }
    if (objects.empty())
        co_return "";
    Log::Info("{}/{}: {}", collection, key, objects.front().Value);
    co_return objects.front().Value;
}

// Deleting

Task<Common::ICloudIOService::DeleteStatus> NakamaDataManager::DeleteDataAsync(Infos infos, Cancellation cancellation)
{
    if (!Common::ProgressionHandler::Exists() || !IsConnected())
        co_return DeleteStatus::FAIL;
    std::vector<StorageId> ids;
    for (const Info& info : infos)
        ids.push_back({info.Collection, info.Key, ""});
    DeleteStatus status = DeleteStatus::SUCCESS;
    try
    {
        const NakamaGameConnection& connection = _hub->GetConnection();
        co_await connection.Client->DeleteStorage(*connection.Session, ids, cancellation);
    }
    catch (const std::exception& error)
    {
        const auto* refusal = dynamic_cast<const ServerRefusal*>(&error);
        const bool isNotThere =
            refusal && refusal->StatusCode == 400 && refusal->GrpcCode == ServerRefusal::NotAccepted;
        status = isNotThere ? DeleteStatus::NOT_FOUND : DeleteStatus::FAIL;
        if (!isNotThere)
            NakamaLogger::LogFailure(LogParts::DataManager, "Error deleting objects: ", error);
    }
    if (status != DeleteStatus::FAIL)
        for (const Info& info : infos)
            for (const std::string& key : {info.VersionKey, GetUpdateTimeKey(info)})
                Preferences::Delete(key);
    co_return status;
}
}
