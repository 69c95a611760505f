#pragma once

#include "EventLists.h"

#include "game/backend/ICloudIOService.h"

namespace Common
{
// The player's progress in events, as it is kept on the device and on the server: one object for each record.
class EventRecords
{
public:
    explicit EventRecords(EventLists& lists) : _lists(lists) {}

    static std::string GetVersionKey(const std::string& dataKey) { return dataKey + "_VERSION"; }
    std::vector<StorageObjectInfo> GetInfos(bool includeData) const;
    void Replace(const std::string& dataKey, const std::string& jsonData, int levelsCompleted); // by the server's
    Legible GetLegible(const std::string& key, const std::string& data) const;
    bool AreSame(const std::string& key, const std::string& data1, const std::string& data2) const;

    // Events that start no more leave the server, one after another; then the device forgets them too.
    void DeleteNext();
    void TakeAnswer(); // to the last deletion, each frame
    void CancelDeletion();

private:
    EventLists& _lists;

    EventOrganizer _beingDeleted;
    Task<ICloudIOService::DeleteStatus> _deletion;
    Cancellation _cancellation;
    double _nextDeletion = 0; // in real time

    bool HasNewRun(const EventOrganizer& organizer) const;
};
}
