/*
 * Gives the cloud service the events' stored progress, takes changed progress back and removes
 * that of events which are over. Progress is addressed by data key, and an organizer may own two:
 * its event id and a second one. Deletion is started from EventManager::Update and handles one
 * event at a time, with _isDeleting, _deletionIndex and _nextDeletion carrying its state from
 * frame to frame.
 */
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

// What is stored on the device, whatever the events are doing with it.
std::vector<StorageObjectInfo> EventManager::GetStorageObjectInfos(bool includeData, bool) const
{
    std::vector<StorageObjectInfo> infos;
    const auto add = [&](const std::string& dataKey, const std::string& data)
    {
        // Two organizers can share an id, such as an ended run and the next one; the first in the
        // list order below then supplies the entry.
        if (!dataKey.empty() && std::ranges::find(infos, dataKey, &StorageObjectInfo::Key) == infos.end())
            infos.push_back({SUBSCRIBER_KEY, EVENTS_COLLECTION_NAME, dataKey, GetVersionKey(dataKey),
                             includeData ? data : "", -1, -1, Preferences::Has(BaseEvent::GetDamagedKey(dataKey))});
    };
    for (const EventOrganizers* list :
         {&_queuedEventOrganizers, &_runningEventOrganizers, &_expiredEventOrganizers, &_pendingEventOrganizers,
          &_completedEventOrganizers, &_inactiveEventOrganizers, &_deletingEventOrganizers})
        for (const auto& organizer : *list)
        {
            add(organizer->EventID(), Preferences::GetText(organizer->EventID()));
            add(organizer->GetSecondDataKey(), organizer->GetSecondData());
        }
    return infos;
}

void EventManager::UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool)
{
    BaseEventOrganizer* organizer = GetEventOrganizerByDataKey(dataKey);
    if (!organizer)
    {
        // Without an organizer for the key the text goes straight to the device's storage, and an
        // empty text removes the entry.
        if (jsonData.empty())
            Preferences::Delete(dataKey);
        else
            Preferences::SetText(dataKey, jsonData);
        return;
    }
    const BaseEventOrganizer::EventState before = organizer->CurrentState();
    organizer->ReloadSaveData(dataKey, jsonData);
    Preferences::Delete(BaseEvent::GetDamagedKey(dataKey));
    organizer->ForceLockedEventToPending(_totalLevelsCompleted);
    if (organizer->CurrentState() != before)
        FileAgain(*organizer);
}

bool EventManager::CompareData(const std::string& key, const std::string& data1, const std::string& data2) const
{
    const BaseEventOrganizer* organizer = GetEventOrganizerByDataKey(key);
    // Equal texts settle it; different ones count as the same only if an organizer owns the key
    // and says so.
    return data1 == data2 || (organizer && organizer->IsSameProgress(key, data1, data2));
}

// Deletion

Task<> EventManager::DeleteNextEvent()
{
    if (_isDeleting || _deletingEventOrganizers.empty() || Clock::GetRealTime() < _nextDeletion || !GetCloud() ||
        !CloudServiceHandler::Instance->Initialized)
        co_return;
    // The index moves on even after a removal. With A, B and C the order is A, C, B: after A it is
    // 1 and points to C, then 2 lies past the end and wraps to B.
    if (_deletionIndex >= _deletingEventOrganizers.size())
        _deletionIndex = 0;
    const std::shared_ptr<BaseEventOrganizer> organizer = _deletingEventOrganizers[_deletionIndex];
    const Cancellation cancellation = _cancellation;
    // Its next run keeps its progress under the same name, here and on the server.
    const auto hasNewRun = [this, organizer]
    {
        const BaseEventOrganizer* other = GetEventOrganizerFromAll(organizer->EventID());
        return other && other != organizer.get() && other->IsStarted();
    };
    if (hasNewRun())
    {
        std::erase(_deletingEventOrganizers, organizer);
        co_return;
    }
    // Comes before the progress is deleted. A retry after a failure passes here again while the
    // state is still Dormant.
    if (organizer->CurrentState() == BaseEventOrganizer::EventState::Dormant)
        organizer->PayWhatIsLeft();
    _isDeleting = true;
    // FAIL stands unless the call returns a status, so an exception leads to the pause below.
    ICloudIOService::DeleteStatus status = ICloudIOService::DeleteStatus::FAIL;
    std::vector<StorageObjectInfo> infos;
    for (const std::string& dataKey : {organizer->EventID(), organizer->GetSecondDataKey()})
        if (!dataKey.empty())
            infos.push_back({SUBSCRIBER_KEY, EVENTS_COLLECTION_NAME, dataKey, GetVersionKey(dataKey), ""});
    try
    {
        status = co_await GetCloud()->DeleteDataAsync(infos, cancellation);
    }
    catch (const std::exception& error)
    {
        Log::Warning("{} The event {} can't be deleted from the server: {}", TAG, organizer->EventID(), error.what());
    }
    // Restart has already reset the deletion fields, and a newer deletion may have set _isDeleting
    // since, so nothing is touched here.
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
        // A failure at real time 100 holds off further deletions until 160. The event stays in the
        // list for a later turn.
        _nextDeletion = Clock::GetRealTime() + PauseAfterFailure;
        co_return;
    }
    // Asked again because a new run may have started during the wait, and CleanEvent could then
    // take that run's progress.
    if (!hasNewRun())
        organizer->CleanEvent();
    std::erase(_deletingEventOrganizers, organizer);
}
}
