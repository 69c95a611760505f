// How the player's data gets to the server: one save at a time, each against the version that the server should hold.

#include "NakamaDataManager.h"

#include "CopyMark.h"
#include "NakamaAuthenticator.h"
#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"

#include <algorithm>

namespace QuorvNakama
{
using Common::CopyMark;

namespace
{
constexpr int MostTries = 3; // while the server turns out to hold what this device had before
constexpr double SecondsBetweenLooks = 1;
}

Task<> NakamaDataManager::SaveAllDataAsync(bool reloadIfSaveFails, bool ignoreVersions)
{
    return Save({.ReloadsIfItFails = reloadIfSaveFails, .IgnoresVersions = ignoreVersions});
}

// Whoever changes something that is the player's needn't save it. What the server doesn't take now is saved with the next
// change or visit to the menu.
void NakamaDataManager::SaveChanges()
{
    _nextLook = Clock::GetRealTime() + SecondsBetweenLooks;
    const std::uint64_t changes = Preferences::CountChanges(); // the player's record is made from them alone
    if (!Common::ProgressionHandler::Exists() || !_isLoaded || !CanWrite() || _saveInProgress ||
        std::exchange(_seenChanges, changes) == changes)
        return;
    const std::string sum = SumOfPlayer();
    if (sum != Preferences::GetText(AgreedSumKey) && std::exchange(_triedToSave, sum) != sum)
        Save({.ReloadsIfItFails = true});
}

Task<> NakamaDataManager::Save(SaveWish wish)
{
    const Common::AuthStatus status = _hub->AuthenticationService->GetAuthStatus();
    if (!Common::ProgressionHandler::Exists() || status == Common::AuthStatus::DELETING)
        co_return;
    NoteChange(); // whatever becomes of this save: a load must not take the device's copy for an old one
    if (!wish.IsOfLoad && (!_isLoaded || status == Common::AuthStatus::LOGGING))
        co_return;
    _nextSave = wish;
    if (std::exchange(_saveInProgress, true))
        co_return;

    bool mustReload = false;
    while (_nextSave && !mustReload)
        try
        {
            mustReload = co_await Write();
        }
        catch (const std::exception& error)
        {
            NakamaLogger::LogFailure(LogParts::DataManager, "Error storing objects: ", error);
        }
    _nextSave.reset();
    _saveInProgress = false;
    if (mustReload)
        co_await ReloadDataAsync();
}

// True when the server holds other data, so that it must be settled whose holds.
Task<bool> NakamaDataManager::Write()
{
    const SaveWish wish = *std::exchange(_nextSave, {});
    co_await Connect();
    for (int tries = 1;; ++tries)
    {
        // At the start of a frame nothing is half done: what belongs together was changed and stored by the last one.
        co_await NextFrame{};
        _nextSave.reset(); // whoever has asked since is served by this one
        // Written again, the same copy would look like news to the player's other devices.
        if (CanWrite() && _sumOnServer == SumOf(GetCopy()))
            co_return false;
        const Task<Sent> sending = CanWrite() ? Send(wish.IgnoresVersions) : Task<Sent>::Of(Sent::NotAtAll);
        const Sent sent = co_await sending;
        if (sent != Sent::InVain)
            co_return false;
        const SaveCheckStatusCode status = co_await CheckSaveStatusFromFailure();
        if (status == SaveCheckStatusCode::BEHIND && tries < MostTries)
            continue;
        Report(status);
        co_return status == SaveCheckStatusCode::FAILED&& wish.ReloadsIfItFails && _hub->Initialized;
    }
}

Task<> NakamaDataManager::Connect()
{
    if (!IsConnected())
        co_await _hub->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
    if (!IsConnected())
        co_return;
    co_await _hub->HandleRefreshExpirationAsync();
    if (IsConnected() && CopyMark::GetAccount() != GetUserId() && !_postponedLoad)
        co_await Load(LoadKind::Usual);
}

// The device is signed in, and holds the copy of the account that it is signed in to.
bool NakamaDataManager::CanWrite() const
{
    return IsConnected() && CopyMark::GetAccount() == GetUserId() && !_postponedLoad;
}

Task<NakamaDataManager::Sent> NakamaDataManager::Send(bool ignoresVersions)
{
    const std::string sum = SumOfPlayer();
    CopyMark::Advance();
    Preferences::SetText(SentSumKey, sum);
    Preferences::Save(); // first, so that the device always knows what it has sent
    const Infos copy = GetCopy();
    const std::vector<StorageWrite> writes = MakeWrites(copy, ignoresVersions);
    bool isSilent = false;
    try
    {
        const NakamaGameConnection& connection = _hub->GetConnection();
        const std::vector<StorageAck> written =
            co_await connection.Client->WriteStorage(*connection.Session, writes, _saveCancellation);
        for (const Info& info : copy)
            for (const StorageAck& ack : written)
                if (info.IsSamePlace(ack.Collection, ack.Key))
                    SetVersion(info, ack.Version);
        _sumOnServer = SumOf(copy);
        AgreeOn(sum);
        co_return Sent::Safely;
    }
    catch (const ServerRefusal& refusal)
    {
        if (refusal.GrpcCode != ServerRefusal::NotAccepted)
            throw;
        co_return Sent::InVain;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::DataManager, "Error storing objects: ", error);
        isSilent = dynamic_cast<const RequestTimeout*>(&error) != nullptr;
    }
    if (isSilent) // whoever waits for this has waited long enough
        _hub->OnlineStatus = Common::CloudServiceHandler::OnlineState::OFFLINE;
    const Task<> check = _hub->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
    if (!isSilent)
        co_await check;
    co_return Sent::NotAtAll;
}

// The version of the player's record stands for all: the server takes everything or nothing.
std::vector<StorageWrite> NakamaDataManager::MakeWrites(const Infos& copy, bool ignoresVersions) const
{
    const auto orUsual = [](int permission) { return permission < 0 ? 1 : permission; };
    std::vector<StorageWrite> writes;
    for (const Info& info : copy)
    {
        const bool isPlayer = writes.empty();
        if (IsOnServer(info) ? info.IsDamaged : info.Data.empty())
            continue;
        writes.push_back({info.Collection, info.Key, info.Data.empty() ? NoData : info.Data,
                          isPlayer && !ignoresVersions ? GetVersion(info) : "", orUsual(info.PermissionRead),
                          orUsual(info.PermissionWrite)});
    }
    return writes;
}

// After the server refused a version: perhaps it holds the data already, from a save whose answer was lost.
Task<NakamaDataManager::SaveCheckStatusCode> NakamaDataManager::CheckSaveStatusFromFailure()
{
    Objects objects;
    try
    {
        objects = co_await Read(_hub->GetConnection(), GetCopy());
    }
    catch (const std::exception&)
    {
        co_return SaveCheckStatusCode::UNKNOWN;
    }
    const Infos copy = GetCopy();
    const Info& player = copy.front();
    const StorageObject* const remote = Find(objects, player);
    if (remote && !IsKnown(player, *remote) && !IsSame(player, objects))
        co_return SaveCheckStatusCode::FAILED;
    for (const Info& info : copy)
    {
        const StorageObject* const object = Find(objects, info);
        SetVersion(info, object ? object->Version : NoVersion);
    }
    const bool isSame = std::ranges::all_of(copy, [&](const Info& info) { return IsSame(info, objects); });
    if (isSame)
        AgreeOn(SumOfPlayer());
    co_return isSame ? SaveCheckStatusCode::SUCCESS : SaveCheckStatusCode::BEHIND;
}

Task<bool> NakamaDataManager::IsServerUpToDate()
{
    if (!IsConnected())
        co_return false;
    const SaveCheckStatusCode status = co_await CheckSaveStatusFromFailure();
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
