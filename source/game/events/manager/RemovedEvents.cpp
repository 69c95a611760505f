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
bool LosesGifts(const EventData& former, const BaseEventDataScriptableObject& present)
{
    if (!former || former->CountStepsKeptBy(present) == former->BaseEventSteps().Count())
        return false;
    const std::shared_ptr<BaseEventOrganizer> organizer = EventKinds::MakeOrganizer(*former);
    organizer->CreateOrganizer(former);
    return organizer->LosesGiftsWith(present);
}
}

// What is remembered

RemovedEvents::Entry::Entry(const std::string& text) : Text(text)
{
    Json::Read(text, *this);
}

RemovedEvents::RemovedEvents()
{
    std::vector<std::string> texts;
    Json::Read(Preferences::GetText(REMOTE_EVENTS), texts);
    _entries = std::vector<Entry>(texts.begin(), texts.end());
}

void RemovedEvents::Save() const
{
    std::vector<std::string> texts;
    std::ranges::transform(_entries, std::back_inserter(texts), &Entry::Text);
    Preferences::SetText(REMOTE_EVENTS, Json::Write(texts));
}

const RemovedEvents::Entry* RemovedEvents::Find(const std::string& eventID) const
{
    const auto found = std::ranges::find(_entries, eventID, &Entry::_eventID);
    return found == _entries.end() ? nullptr : &*found;
}

void RemovedEvents::Remember(const Entry& entry)
{
    std::erase_if(_entries, [&](const Entry& former) { return former._eventID == entry._eventID; });
    if (!entry._eventID.empty())
        _entries.push_back(entry);
}

// Some of its steps are gone

// The game's own event as the entry changed it when it was seen last, or one that only the entry brought.
EventData RemovedEvents::GetFormer(const EventData& original, const Entry* entry)
{
    if (!entry)
        return original;
    const EventData data = original ? original : EventKinds::MakeData(entry->_eventDataType, entry->_eventID, true);
    std::string fault;
    const EventData former = data ? EventKinds::Change(*data, entry->Text, fault) : nullptr;
    EventRules rules;
    return former && former->RemoteConfigIsValid(rules) ? former : original;
}

bool RemovedEvents::PutBackWhereGiftsWait(EventDatas& events, const EventCatalogue& catalogue) const
{
    bool hasPutBack = false;
    for (EventData& data : events)
    {
        if (!data->HasStoredProgress())
            continue;
        const EventData former = GetFormer(catalogue.FindOriginal(data->EventID()), Find(data->EventID()));
        if (!LosesGifts(former, *data))
            continue;
        data = former;
        hasPutBack = true;
    }
    return hasPutBack;
}

// All of it is gone

EventData RemovedEvents::PutToSleep(const Entry& entry)
{
    std::string fault;
    EventData data = EventKinds::MakeData(entry._eventDataType, entry._eventID, true);
    for (const std::string& change : {entry.Text, std::string(R"({"_isDormant": true})")})
        if (data)
            data = EventKinds::Change(*data, change, fault);
    return data;
}

EventDatas RemovedEvents::AddTo(const EventCatalogue& catalogue)
{
    const std::vector<Entry> before = _entries;
    std::erase_if(_entries,
                  [&](const Entry& entry) // the game's own follow
                  { return !Preferences::Has(entry._eventID) || catalogue.FindOriginal(entry._eventID); });
    if (const RemoteEventRemoteConfig* remote = RemoteEventRemoteConfig::Instance)
        for (const RemoteEventRemoteConfig::Config& config : remote->EventConfigs())
            Remember(Entry(config.Json));
    if (_entries != before)
        Save();

    EventDatas events = catalogue.GetAll();
    for (const Entry& entry : _entries)
        if (std::ranges::find(events, entry._eventID, [](const EventData& one) { return one->EventID(); }) ==
            events.end())
            if (const EventData data = PutToSleep(entry))
                events.push_back(data);
    return events;
}
}
