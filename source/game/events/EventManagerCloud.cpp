#include "EventManager.h"

#include "BaseEventOrganizer.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/backend/CloudServiceHandler.h"

#include <algorithm>

// The events' progress on the server.
namespace Common
{
namespace
{
constexpr double PauseAfterFailure = 60; // seconds

ICloudIOService* GetCloud()
{
    return CloudServiceHandler::Instance ? CloudServiceHandler::Instance->CloudIOService : nullptr;
}
}

std::vector<StorageObjectInfo> EventManager::ExportSaveData(const EventOrganizers& organizers, bool includeData) const
{
    std::vector<StorageObjectInfo> infos;
    const auto add = [&](const std::string& dataKey, const std::string& data) {
        infos.push_back({SUBSCRIBER_KEY, EVENTS_COLLECTION_NAME, dataKey, GetVersionKey(dataKey), data});
    };
    for (const auto& organizer : organizers)
    {
        add(organizer->EventID(), includeData ? organizer->BaseEventInstance().ToJson() : "");
        const std::string second = organizer->GetSecondDataKey();
        const std::string data = includeData && !second.empty() ? organizer->GetSecondData() : "";
        if (!second.empty() && (!includeData || !data.empty()))
            add(second, data);
    }
    return infos;
}

std::vector<StorageObjectInfo> EventManager::GetStorageObjectInfos(bool includeData, bool checkDiff) const
{
    EventOrganizers exported = _runningEventOrganizers;
    std::ranges::copy_if(_expiredEventOrganizers, std::back_inserter(exported),
                         [](const auto& organizer)
                         { return !organizer->BaseEventData().IsDormant() || organizer->IsExpired(); });
    // What another device has begun is asked for before it begins here.
    if (!includeData && !checkDiff)
        for (const EventOrganizers* list : {&_pendingEventOrganizers, &_queuedEventOrganizers})
            std::ranges::copy_if(*list, std::back_inserter(exported),
                                 [](const auto& organizer) { return !organizer->BaseEventData().IsDormant(); });
    return ExportSaveData(exported, includeData);
}

std::optional<StorageObjectInfo> EventManager::GetSingleStorageObjectInfo(const std::string& dataKey, bool) const
{
    if (!GetCloud())
        return std::nullopt;
    for (const EventOrganizers* list : {&_runningEventOrganizers, &_expiredEventOrganizers})
        for (const auto& organizer : *list)
            if (!organizer->BaseEventData().IsDormant() || organizer->IsExpired())
                for (const StorageObjectInfo& info : ExportSaveData({organizer}, true))
                    if (info.Key == dataKey)
                        return info;
    if (!GetEventOrganizerByDataKey(dataKey)) // or else it hasn't begun here
        Log::Error("No data found with key name: {}", dataKey);
    return std::nullopt;
}

Task<> EventManager::SaveAllDataToRemote(bool reloadIfSaveFails, bool ignoreVersion, bool checkDiff)
{
    if (GetCloud())
        co_await GetCloud()->SaveDataAsync(GetStorageObjectInfos(true, checkDiff), reloadIfSaveFails, ignoreVersion);
}

Task<> EventManager::SaveSingleDataToRemote(std::string dataKey, bool reloadIfSaveFails, bool ignoreVersion,
                                            bool checkDiff)
{
    const std::optional<StorageObjectInfo> info = GetSingleStorageObjectInfo(dataKey, checkDiff);
    if (!info)
        co_return;
    const std::vector<StorageObjectInfo> infos(1, *info);
    co_await GetCloud()->SaveDataAsync(infos, reloadIfSaveFails, ignoreVersion);
}

void EventManager::UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool)
{
    BaseEventOrganizer* organizer = GetEventOrganizerByDataKey(dataKey);
    if (!organizer)
    {
        Preferences::SetText(dataKey, jsonData);
        return;
    }
    const BaseEventOrganizer::EventState before = organizer->CurrentState();
    organizer->ReloadSaveData(dataKey, jsonData);
    organizer->ForceLockedEventToPending(_totalLevelsCompleted);
    if (organizer->CurrentState() != before)
        FileAgain(*organizer);
}

bool EventManager::CompareData(const std::string& key, const std::string& data1, const std::string& data2) const
{
    const BaseEventOrganizer* organizer = GetEventOrganizerByDataKey(key);
    return data1 == data2 || (organizer && organizer->IsSameProgress(key, data1, data2));
}

// Deletion

void EventManager::AddOrganizerForDeletion(const std::shared_ptr<BaseEventOrganizer>& organizer)
{
    if (std::ranges::find(_deletingEventOrganizers, organizer) == _deletingEventOrganizers.end())
        _deletingEventOrganizers.push_back(organizer);
}

Task<> EventManager::DeleteNextEvent()
{
    if (_isDeleting || _deletingEventOrganizers.empty() || Clock::GetRealTime() < _nextDeletion || !GetCloud() ||
        !CloudServiceHandler::Instance->Initialized)
        co_return;
    if (_deletionIndex >= _deletingEventOrganizers.size())
        _deletionIndex = 0;
    const std::shared_ptr<BaseEventOrganizer> organizer = _deletingEventOrganizers[_deletionIndex];
    const Cancellation cancellation = _cancellation;
    // Its next run keeps its progress under the same name, here and on the server.
    const auto hasNewRun = [this, organizer]
    {
        const BaseEventOrganizer* other = GetEventOrganizerFromAll(organizer->EventID());
        return other && other != organizer.get() && other->IsStarted() && !other->Progress().HasEnded;
    };
    if (hasNewRun())
    {
        std::erase(_deletingEventOrganizers, organizer);
        co_return;
    }
    if (organizer->CurrentState() == BaseEventOrganizer::EventState::Dormant)
        organizer->PayWhatIsLeft();
    _isDeleting = true;
    ICloudIOService::DeleteStatus status = ICloudIOService::DeleteStatus::FAIL;
    const std::vector<StorageObjectInfo> infos = ExportSaveData({organizer}, false);
    try
    {
        status = co_await GetCloud()->DeleteDataAsync(infos, cancellation);
    }
    catch (const std::exception& error)
    {
        Log::Warning("{} The event {} can't be deleted from the server: {}", TAG, organizer->EventID(), error.what());
    }
    if (cancellation.IsCanceled()) // everything began anew
        co_return;
    _isDeleting = false;
    ++_deletionIndex;
    const std::string text = fmt::format("Infos: [{{{},{}}}, ]", EVENTS_COLLECTION_NAME, organizer->EventID());
    if (status == ICloudIOService::DeleteStatus::SUCCESS)
        Log::Info("{} Deleted {} from remote.", TAG, text);
    else if (status == ICloudIOService::DeleteStatus::NOT_FOUND)
        Log::Info("{} Could not find {} on remote to delete. Still cleaning event. Then removing it from deletion "
                  "queue.",
                  TAG, text);
    else
    {
        _nextDeletion = Clock::GetRealTime() + PauseAfterFailure;
        co_return;
    }
    if (organizer->CurrentState() == BaseEventOrganizer::EventState::Dormant)
        organizer->CleanEvent(); // one that has ended is kept here, in case the clock is ahead
    std::erase(_deletingEventOrganizers, organizer);
}
}
