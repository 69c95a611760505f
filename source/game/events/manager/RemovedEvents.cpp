/*
 * Sets the events of the last remote configuration, read into _remembered by the constructor,
 * against those the catalogue has now. AddTo brings back those that are gone but begun, wound up
 * so that they only pay, and stores the configuration for next time. PutBackWhereGiftsWait swaps
 * an event that is still there for its former shape where the change would cost gifts. Both get
 * that former shape from GetFormer, and _remembered stays as it was read.
 */
#include "RemovedEvents.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/EventKinds.h"
#include "game/events/EventRules.h"
#include "game/events/EventRuns.h"

#include <algorithm>

namespace Common
{
namespace
{
// When present keeps as many steps as former has, nothing can be lost and no organizer is built.
// Otherwise one is set up on the former data, since it takes the player's progress to tell.
bool LosesGifts(const EventData& former, const BaseEventDataScriptableObject& present)
{
    if (!former || former->CountStepsKeptBy(present) == former->BaseEventSteps().Count())
        return false;
    const std::shared_ptr<BaseEventOrganizer> organizer = EventKinds::MakeOrganizer(*former);
    organizer->CreateOrganizer(former);
    return organizer->LosesGiftsWith(present);
}

// It may be back tomorrow. Until the player's runs are over it waits, as one does that asks for more levels.
EventData WindUp(const BaseEventDataScriptableObject& event)
{
    const bool isOver = EventRuns::AreOver(Preferences::GetText(event.EventID()));
    std::string fault;
    return EventKinds::Change(event, isOver ? R"({"_isDormant": true})" : R"({"_requiredLevel": 2147483647})", fault);
}
}

RemovedEvents::RemovedEvents()
{
    const std::string stored = Preferences::GetText(REMOTE_EVENTS);
    Json::Read(stored, _remembered);
    std::vector<std::string> texts; // an earlier version stored only these
    Json::Read(stored, texts);
    for (const std::string& text : texts)
    {
        RemoteEventHeader header;
        Json::Read(text, header);
        // A list entry replaces what is under the same ID, so of two texts for one event the later
        // holds.
        _remembered[header._eventID] = {{"", text}};
    }
}

// The game's own event as it was changed when it was seen last, or one that only came from afar.
EventData RemovedEvents::GetFormer(const std::string& eventID, const EventData& original) const
{
    const auto remembered = _remembered.find(eventID);
    if (remembered == _remembered.end())
        return original;
    // Each configuration changes the result of the one before, so their order matters. Without an
    // original, the header's type tells which kind of data to make first.
    EventData former = original;
    for (const RemoteEventRemoteConfig::Config& config : remembered->second)
    {
        RemoteEventHeader header;
        Json::Read(config.Json, header);
        if (!original)
            former = EventKinds::MakeData(header._eventDataType, eventID, true);
        std::string fault;
        if (former)
            former = EventKinds::Change(*former, config.Json, fault);
    }
    EventRules rules;
    // Falls back to the original, which may be null, so callers check the result.
    return former && former->RemoteConfigIsValid(rules) ? former : original;
}

bool RemovedEvents::PutBackWhereGiftsWait(EventDatas& events, const EventCatalogue& catalogue) const
{
    bool hasPutBack = false;
    for (EventData& data : events)
    {
        if (!data->HasStoredProgress())
            continue;
        const EventData former = GetFormer(data->EventID(), catalogue.FindOriginal(data->EventID()));
        if (!LosesGifts(former, *data))
            continue;
        // data is a reference into the list, so this replaces the event in its place.
        data = former;
        hasPutBack = true;
    }
    return hasPutBack;
}

EventDatas RemovedEvents::AddTo(const EventCatalogue& catalogue) const
{
    EventDatas events = catalogue.GetAll();
    // A copy that grows in the loop; what is skipped there for want of progress is forgotten with
    // the next write.
    RemoteEventRemoteConfig::ConfigsByEvent present = catalogue.GetRemote();
    for (const auto& [eventID, configs] : _remembered)
    {
        const EventData original = catalogue.FindOriginal(eventID);
        if (present.contains(eventID) || (original && !original->IsDormant())) // that one goes on by itself
            continue;
        const EventData former = GetFormer(eventID, original);
        if (!former || !former->HasStoredProgress())
            continue;
        // Keeps the event in what is stored, so that it is still known at the next start. The keys
        // are cleared in this copy, not in _remembered.
        for (RemoteEventRemoteConfig::Config& config : present[eventID] = configs)
            config.Key.clear(); // it may be another event's by now
        // The dormant original has the same ID; left in, it would keep the wound-up one from being
        // added below.
        std::erase(events, original);
        // Whoever is to have its race next waits until that is paid.
        std::erase_if(events, [race = former->LeaderboardModeEventId()](const EventData& one)
                      { return !race.empty() && one->LeaderboardModeEventId() == race; });
        if (std::ranges::find(events, eventID, [](const EventData& one) { return one->EventID(); }) == events.end())
            events.push_back(WindUp(*former));
    }
    if (present != _remembered)
        Preferences::SetText(REMOTE_EVENTS, Json::Write(present));
    return events;
}
}
