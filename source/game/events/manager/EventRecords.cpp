/*
 * Gathers, compares, replaces and deletes the saved progress of events, on the device and in the
 * cloud. Deletion is spread over several calls: DeleteNext sends a request for the front of the
 * Deleting list, TakeAnswer collects the result once it is there, and _beingDeleted holds the
 * organizer in between, so that one request runs at a time. Success and "not found" both end in
 * cleaning the event, while a failure puts it back in the queue.
 */
#include "EventRecords.h"

#include "EventManager.h"
#include "EventManagerTag.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/events/BaseEventOrganizer.h"

#include <algorithm>

namespace Common
{
namespace
{
constexpr double PauseAfterFailure = 60; // seconds

ICloudIOService* GetCloud()
{
    return CloudServiceHandler::Instance ? CloudServiceHandler::Instance->CloudIOService : nullptr;
}

StorageObjectInfo GetInfo(const std::string& dataKey, const std::string& data = "")
{
    return {EventManager::SUBSCRIBER_KEY, EventManager::EVENTS_COLLECTION_NAME, dataKey,
            EventRecords::GetVersionKey(dataKey), data};
}
}

// What is stored on the device, whatever the events are doing with it.
std::vector<StorageObjectInfo> EventRecords::GetInfos(bool includeData) const
{
    std::vector<StorageObjectInfo> infos;
    const auto add = [&](const std::string& dataKey, const std::string& data)
    {
        // An empty key means there is no such record. When two organizers share an event ID, the
        // key is added once, with the data found first.
        if (dataKey.empty() || std::ranges::find(infos, dataKey, &StorageObjectInfo::Key) != infos.end())
            return;
        infos.push_back(GetInfo(dataKey, includeData ? data : ""));
        infos.back().IsDamaged = Preferences::Has(BaseEvent::GetDamagedKey(dataKey));
    };
    for (const EventOrganizer& organizer : _lists.GetAll())
    {
        add(organizer->EventID(), Preferences::GetText(organizer->EventID()));
        add(organizer->GetSecondDataKey(), organizer->GetSecondData());
    }
    return infos;
}

void EventRecords::Replace(const std::string& dataKey, const std::string& jsonData, int levelsCompleted)
{
    // An organizer takes the new data itself and the damage mark goes with the old data. Without
    // one, the text is just stored under its key, and empty text removes the record.
    if (const EventOrganizer organizer = _lists.FindByDataKey(dataKey))
        _lists.Change(organizer, levelsCompleted,
                      [&]
                      {
                          organizer->ReloadSaveData(dataKey, jsonData);
                          Preferences::Delete(BaseEvent::GetDamagedKey(dataKey));
                      });
    else if (jsonData.empty())
        Preferences::Delete(dataKey);
    else
        Preferences::SetText(dataKey, jsonData);
}

bool EventRecords::AreSame(const std::string& key, const std::string& data1, const std::string& data2) const
{
    const EventOrganizer organizer = _lists.FindByDataKey(key);
    return data1 == data2 || (organizer && organizer->IsSameProgress(key, data1, data2));
}

Legible EventRecords::GetLegible(const std::string& key, const std::string& data) const
{
    const EventOrganizer organizer = _lists.FindByDataKey(key);
    // With no organizer there is nobody to judge the data, so it counts as whole.
    return organizer ? organizer->GetLegible(key, data) : Legible::Whole;
}

// Deletion

// Its next run keeps its progress under the same name, here and on the server.
bool EventRecords::HasNewRun(const EventOrganizer& organizer) const
{
    const EventOrganizer other = _lists.FindInAll(organizer->EventID());
    return other && other != organizer && other->IsStarted();
}

void EventRecords::DeleteNext()
{
    // This has to come before any request: a new run uses the same key, so deleting the old run's
    // record would take the new run's progress with it.
    std::erase_if(_lists.Deleting, [this](const auto& organizer) { return HasNewRun(organizer); });
    for (const EventOrganizer& organizer : _lists.Deleting)
        organizer->PayWhatIsLeft(); // now: the server may be out of reach for long
    // GetCloud answers null when there is no CloudServiceHandler, so its Instance may be used in
    // the last condition.
    if (_beingDeleted || _lists.Deleting.empty() || Clock::GetRealTime() < _nextDeletion || !GetCloud() ||
        !CloudServiceHandler::Instance->Initialized)
        return;
    const EventOrganizer organizer = _lists.Deleting.front();
    std::vector<StorageObjectInfo> infos = {GetInfo(organizer->EventID())};
    if (const std::string second = organizer->GetSecondDataKey(); !second.empty())
        infos.push_back(GetInfo(second));
    _beingDeleted = organizer;
    _deletion = GetCloud()->DeleteDataAsync(infos, _cancellation);
}

void EventRecords::TakeAnswer()
{
    using Status = ICloudIOService::DeleteStatus;
    if (!_beingDeleted || !_deletion.IsDone())
        return;
    // Emptied whatever the answer is, or DeleteNext could never send another request.
    const EventOrganizer organizer = std::exchange(_beingDeleted, nullptr);
    const Status status = _deletion.HasFailed() ? Status::FAIL : _deletion.GetResult();
    std::erase(_lists.Deleting, organizer);
    const std::string text =
        fmt::format("Infos: [{{{},{}}}, ]", EventManager::EVENTS_COLLECTION_NAME, organizer->EventID());
    if (status == Status::SUCCESS)
        Log::Info("{} Deleted {} from remote.", EventManagerTag, text);
    else if (status == Status::NOT_FOUND)
        Log::Info("{} Could not find {} on remote to delete. Still cleaning event. Then removing it from deletion "
                  "queue.",
                  EventManagerTag, text);
    else
    {
        _lists.Deleting.push_back(organizer); // the others have their turn first
        // With A and B queued, a failure of A at 1000 leaves B, A in the queue, and nothing is
        // sent before 1060.
        _nextDeletion = Clock::GetRealTime() + PauseAfterFailure;
        return;
    }
    // Asked again, because a new run may have started while the request was under way, and
    // cleaning would reach its progress.
    if (!HasNewRun(organizer))
        organizer->CleanEvent();
}

void EventRecords::CancelDeletion()
{
    // The used cancellation is replaced by a fresh one for later requests. The organizer remains
    // in the Deleting list, so DeleteNext can take it up again.
    _cancellation.Cancel();
    _cancellation = {};
    _beingDeleted = nullptr;
}
}
