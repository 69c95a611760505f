#include "NakamaDataManager.h"

#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/core/Checksum.h"
#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/ProgressionHandler.h"

#include <fmt/format.h>
#include <algorithm>
#include <charconv>

namespace QuorvNakama
{
namespace
{
constexpr const char* LAST_CLOUD_SAVE_UPDATE_TIME = "LAST_{}_{}_CLOUD_SAVE_UPDATE_TIME";
constexpr double CLOUD_UPDATE_TIME_GRACE_PERIOD = 10; // seconds
constexpr const char* NoVersion = "*";                // the server has no such object
constexpr std::size_t MostAncestors = 8;

std::string ToUpper(std::string text)
{
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

// The same for the same data: the server may write it in another order.
std::string SumOf(const std::string& data)
{
    Checksum sum;
    sum.Add(Json::Sort(data));
    return fmt::format("{:016x}", sum.Get());
}

std::string GetAncestorsKey(const Common::StorageObjectInfo& info)
{
    return info.VersionKey + "_ANCESTORS";
}
}

void NakamaDataManager::OnCreated()
{
    _hub = Get<NakamaHandler>();
}

void NakamaDataManager::SubscribeToIO(Common::ICloudIOServiceSubscriber* subscriber)
{
    const std::string key = ToUpper(subscriber->GetSubscriberKey());
    if (!FindSubscriber(key))
        _subscribers.push_back({key, subscriber});
}

Common::ICloudIOServiceSubscriber* NakamaDataManager::FindSubscriber(const std::string& key) const
{
    const auto found = std::ranges::find(_subscribers, ToUpper(key), &Subscription::Key);
    return found == _subscribers.end() ? nullptr : found->Subscriber.Get();
}

bool NakamaDataManager::IsConnected() const
{
    return _hub && _hub->IsPlayerSignedIn();
}

// What the device remembers

std::string NakamaDataManager::GetVersion(const Info& info)
{
    return Preferences::GetText(info.VersionKey);
}

void NakamaDataManager::SetVersion(const Info& info, const std::string& version)
{
    Preferences::SetText(info.VersionKey, version);
}

std::string NakamaDataManager::GetUpdateTimeKey(const Info& info)
{
    return fmt::format(fmt::runtime(LAST_CLOUD_SAVE_UPDATE_TIME), info.Collection, info.Key);
}

void NakamaDataManager::SetUpdateTime(const Info& info, DateTime time)
{
    Preferences::SetText(GetUpdateTimeKey(info), time.ToText());
}

void NakamaDataManager::Stamp(const Infos& infos) const
{
    for (const Info& info : infos)
        SetUpdateTime(info, _hub->GetServerTime());
}

bool NakamaDataManager::IsAncestor(const Info& info, const std::string& data)
{
    return Preferences::GetText(GetAncestorsKey(info)).find(SumOf(data)) != std::string::npos;
}

void NakamaDataManager::AddAncestor(const Info& info, const std::string& data)
{
    const std::string sum = SumOf(data);
    std::string all = Preferences::GetText(GetAncestorsKey(info));
    if (const std::size_t place = all.find(sum); place != std::string::npos)
        all.erase(place, sum.size());
    Preferences::SetText(GetAncestorsKey(info), (sum + all).substr(0, MostAncestors * sum.size()));
}

void NakamaDataManager::ForgetAncestors(const Info& info)
{
    Preferences::Delete(GetAncestorsKey(info));
}

void NakamaDataManager::ForgetServerCopies()
{
    for (const Subscription& one : _subscribers)
        if (one.Subscriber)
            for (const Info& info : one.Subscriber->GetStorageObjectInfos(false, false))
            {
                SetVersion(info, NoVersion);
                Preferences::Delete(GetUpdateTimeKey(info));
                ForgetAncestors(info);
            }
}

std::optional<DateTime> NakamaDataManager::ConvertStringToDateTime(const std::string& time)
{
    std::vector<int> numbers;
    const char* const end = time.data() + time.size();
    for (const char* place = time.data(); place != end && numbers.size() < 6;)
        if (std::isdigit(static_cast<unsigned char>(*place)))
            place = std::from_chars(place, end, numbers.emplace_back(0)).ptr;
        else
            ++place;
    if (numbers.size() < 6 || numbers[0] < 1 || numbers[0] > 9999 || numbers[1] < 1 || numbers[1] > 12 ||
        numbers[2] > 31 || numbers[3] > 23 || numbers[4] > 59 || numbers[5] > 59)
        return {};
    const DateTime date = DateTime::At(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]);
    if (date.GetParts().Day != numbers[2]) // there is no such day
        return {};
    return date;
}

// Loading

Task<> NakamaDataManager::Init()
{
    _saveCancellation = {};
    _isLoaded = false;
    Keys all;
    for (const Subscription& one : _subscribers)
        all.push_back(one.Key);
    try
    {
        co_await LoadDataAsync(all, false);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::DataManager, "Error loading: ", error);
    }
    _isLoaded = true;
    if (!_pulledKeys.empty())
        OnDataPulled();
}

Task<> NakamaDataManager::ReloadDataAsync()
{
    _isLoaded = false;
    Keys all;
    for (const Subscription& one : _subscribers)
        all.push_back(one.Key);
    co_await LoadDataAsync(all, true);
    OnReloadDataComplete();
}

Task<> NakamaDataManager::LoadDataAsync(Keys subKeys, bool isReload)
{
    _pulledKeys.clear();
    if (isReload)
        co_await _hub->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
    if (!_hub->IsOnline())
    {
        _isLoaded = true;
        co_return;
    }
    if (!Common::ProgressionHandler::Exists() || !IsConnected())
        co_return;

    Infos asked; // in order, each place once
    for (const std::string& key : subKeys)
        if (const Common::ICloudIOServiceSubscriber* subscriber = FindSubscriber(key))
            for (const Info& info : subscriber->GetStorageObjectInfos(false, false))
                if (info.IsValid() && std::ranges::none_of(asked, [&](const Info& known)
                                                           { return known.IsSamePlace(info.Collection, info.Key); }))
                    asked.push_back(info);

    const ServerSession session = *_hub->GetConnection().Session;
    std::vector<StorageId> ids;
    for (const Info& info : asked)
        ids.push_back({info.Collection, info.Key, session.UserId});
    Objects objects;
    try
    {
        objects = co_await _hub->GetConnection().Client->ReadStorage(session, ids);
    }
    catch (const std::exception& error)
    {
        // What is known of the server's copies stays: the next save finds out whether it still holds.
        NakamaLogger::LogFailure(LogParts::DataManager, "Error reading objects: ", error);
        _isLoaded = true;
        co_return;
    }

    const Winner ahead = IsLocalAhead(objects)    ? Winner::Device
                         : IsRemoteAhead(objects) ? Winner::Server
                                                  : Winner::Undecided;
    for (const StorageObject& object : objects)
    {
        const auto info = std::ranges::find_if(asked, [&](const Info& one)
                                               { return one.IsSamePlace(object.Collection, object.Key); });
        if (info == asked.end())
            continue;
        const Info found = *info;
        asked.erase(info);
        co_await Settle(found, object, ahead, isReload);
    }
    for (const Info& info : asked)
        SetVersion(info, NoVersion);
    _isLoaded = true;
}

Task<> NakamaDataManager::Settle(Info info, StorageObject object, Winner ahead, bool isReload)
{
    const std::optional<DateTime> remoteTime = ConvertStringToDateTime(object.UpdateTime);
    const DateTime localTime = DateTime::FromText(Preferences::GetText(GetUpdateTimeKey(info))).value_or(DateTime{});
    const bool isChangedLater = remoteTime && (localTime - *remoteTime).TotalSeconds() > CLOUD_UPDATE_TIME_GRACE_PERIOD;

    const bool isKnown = object.Version == GetVersion(info) || IsAncestor(info, object.Value);

    const bool deviceWins = ahead == Winner::Device || (ahead == Winner::Undecided && !isReload && isChangedLater);
    const bool serverWins = !deviceWins && (isReload || ahead == Winner::Server || !isKnown);
    const bool isConflict = (serverWins || !isKnown) && !IsSameAsLocal(info, object.Value);
    const bool isPulled = serverWins && Pull(info, object, isReload);
    SetVersion(info, object.Version);
    if (isConflict)
        OnConflictSettled(isPulled);
    if (deviceWins || serverWins != isPulled)
        co_await Push(info);
    else if (remoteTime)
        SetUpdateTime(info, *remoteTime);
}

bool NakamaDataManager::IsSameAsLocal(const Info& info, const std::string& data) const
{
    const Common::ICloudIOServiceSubscriber* subscriber = FindSubscriber(info.SubscriberKey);
    const std::optional<Info> local =
        subscriber ? subscriber->GetSingleStorageObjectInfo(info.Key, false) : std::nullopt;
    return !local || subscriber->CompareData(info.Key, data, local->Data);
}

// False when the server's copy is no whole record: then the device's holds.
bool NakamaDataManager::Pull(const Info& info, const StorageObject& object, bool isReload)
{
    Common::ICloudIOServiceSubscriber* subscriber = FindSubscriber(info.SubscriberKey);
    if (!subscriber)
        return true;
    try
    {
        subscriber->UpdateLocalSaveData(info.Key, object.Value, isReload);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogError(LogParts::DataManager,
                               fmt::format("The server's {} can't be used: {}", info.Key, error.what()));
        return false;
    }
    ForgetAncestors(info);
    AddAncestor(info, object.Value);
    _pulledKeys.insert(info.Collection + "," + info.Key);
    return true;
}

// Against the version just read: should another device have written meanwhile, the next save settles it.
Task<> NakamaDataManager::Push(Info info)
{
    Common::ICloudIOServiceSubscriber* subscriber = FindSubscriber(info.SubscriberKey);
    if (!subscriber)
        co_return;
    _forceSave = true;
    co_await subscriber->SaveSingleDataToRemote(info.Key, false, false, false);
}
}
