#include "RemovedEvents.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/EventKinds.h"
#include "game/events/EventRules.h"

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

// The game's own event as the entry changed it when it was seen last, or one that only the entry brought.
EventData GetFormer(const EventData& original, const std::string& text)
{
    const Entry entry(text);
    const EventData data = original ? original : EventKinds::MakeData(entry._eventDataType, entry._eventID, true);
    std::string fault;
    const EventData former = data && !text.empty() ? EventKinds::Change(*data, text, fault) : nullptr;
    EventRules rules;
    return former && former->RemoteConfigIsValid(rules) ? former : original;
}

bool LosesGifts(const EventData& former, const BaseEventDataScriptableObject& present)
{
    if (!former || former->CountStepsKeptBy(present) == former->BaseEventSteps().Count())
        return false;
    const std::shared_ptr<BaseEventOrganizer> organizer = EventKinds::MakeOrganizer(*former);
    organizer->CreateOrganizer(former);
    return organizer->LosesGiftsWith(present);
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

std::vector<std::string> ReadEntries()
{
    std::vector<std::string> entries;
    Json::Read(Preferences::GetText(RemovedEvents::REMOTE_EVENTS), entries);
    return entries;
}
}

bool RemovedEvents::PutBackWhereGiftsWait(EventDatas& events, const EventCatalogue& catalogue)
{
    const std::vector<std::string> entries = ReadEntries();
    bool hasPutBack = false;
    for (EventData& data : events)
    {
        if (!data->HasStoredProgress())
            continue;
        const auto entry =
            std::ranges::find(entries, data->EventID(), [](const std::string& text) { return Entry(text)._eventID; });
        const EventData former =
            GetFormer(catalogue.FindOriginal(data->EventID()), entry == entries.end() ? "" : *entry);
        if (!LosesGifts(former, *data))
            continue;
        data = former;
        hasPutBack = true;
    }
    return hasPutBack;
}

EventDatas RemovedEvents::AddTo(const EventCatalogue& catalogue)
{
    EventDatas events = catalogue.GetAll();
    std::vector<std::string> entries = ReadEntries();
    const std::vector<std::string> before = entries;
    std::erase_if(entries,
                  [&](const std::string& text)
                  {
                      const std::string eventID = Entry(text)._eventID;
                      return !Preferences::Has(eventID) || catalogue.FindOriginal(eventID); // that one's follows
                  });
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
