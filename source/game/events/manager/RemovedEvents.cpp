#include "RemovedEvents.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/events/EventKinds.h"

#include <algorithm>

namespace Common
{
namespace
{
struct Entry
{
    std::string _eventID;
    std::string _eventDataType;
    FIELDS(_eventID, _eventDataType)

    explicit Entry(const std::string& text) { Json::Read(text, *this); }
};

void Remember(std::vector<std::string>& entries, const std::string& text)
{
    const std::string eventID = Entry(text)._eventID;
    std::erase_if(entries, [&](const std::string& former) { return Entry(former)._eventID == eventID; });
    if (!eventID.empty())
        entries.push_back(text);
}

EventData PutToSleep(const std::string& text)
{
    const Entry entry(text);
    std::string fault;
    EventData data = EventKinds::MakeData(entry._eventDataType, entry._eventID, true);
    for (const std::string& change : {text, std::string(R"({"_isDormant": true})")})
        if (data)
            data = EventKinds::Change(*data, change, fault);
    return data;
}
}

EventDatas RemovedEvents::AddTo(EventDatas events)
{
    std::vector<std::string> entries;
    Json::Read(Preferences::GetText(REMOTE_EVENTS), entries);
    const std::vector<std::string> before = entries;
    std::erase_if(entries, [](const std::string& text) { return !Preferences::Has(Entry(text)._eventID); });
    if (const RemoteEventRemoteConfig* remote = RemoteEventRemoteConfig::Instance)
        for (const RemoteEventRemoteConfig::Config& config : remote->EventConfigs())
            Remember(entries, config.Json);
    if (entries != before)
        Preferences::SetText(REMOTE_EVENTS, Json::Write(entries));

    for (const std::string& text : entries)
        if (std::ranges::find(events, Entry(text)._eventID, [](const EventData& one) { return one->EventID(); }) ==
            events.end())
            if (const EventData data = PutToSleep(text))
                events.push_back(data);
    return events;
}
}
