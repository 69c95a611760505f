/*
 * Keeps the known events in three lists that GetAll joins: the game's own, those of them changed
 * by the remote configuration, and those it added. ApplyRemote takes each entry through
 * ApplyRemoteEvent, which builds a changed copy, checks it against the rules and only then files
 * it, so a faulty entry changes nothing. Load has to come first, as an entry for an event that
 * isn't loaded yet counts as a new one. The originals are kept apart and aren't touched by any
 * entry.
 */
#include "EventCatalogue.h"

#include "EventManagerTag.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/json/Legible.h"
#include "game/common/utilities/Utilities.h"
#include "game/events/EventKinds.h"
#include "game/events/EventRules.h"

#include <algorithm>

namespace Common
{
namespace
{
// By something else that the player has.
bool IsNameTaken(const BaseEventDataScriptableObject& event)
{
    // Stored progress of the event itself doesn't count as taken; any other value under its id
    // does.
    return (Preferences::Has(event.EventID()) && !event.HasStoredProgress()) ||
           (ProgressionHandler::Exists() && ProgressionHandler::Instance()->HasValueOfName(event.EventID()));
}

void AddOrReplace(EventDatas& events, const EventData& data)
{
    const auto earlier =
        std::ranges::find(events, data->EventID(), [](const EventData& one) { return one->EventID(); });
    // A replacement keeps the place of the earlier one, and each id stands only once in the list.
    if (earlier == events.end())
        events.push_back(data);
    else
        *earlier = data;
}
}

void EventCatalogue::Load(const std::vector<EventFileName>& files)
{
    // A file that gives no event is passed over, and the rest still load.
    for (const std::string& file : files)
        if (const EventData data = EventKinds::Load(file))
        {
            // Both lists share the same object. An entry later removes it from _localEvents, while
            // _originals keeps it for FindOriginal and GetGoods.
            _localEvents.push_back(data);
            _originals.push_back(data);
        }
}

bool EventCatalogue::MatchesRemote() const
{
    return _lastConfigHash == RemoteConfig::GetAssignmentHash();
}

void EventCatalogue::ApplyRemote(const RemoteEventRemoteConfig::ConfigsByEvent& last)
{
    const RemoteEventRemoteConfig* remote = RemoteEventRemoteConfig::Instance;
    if (!remote)
    {
        Log::Error("{} Remote Event Remote Config instance is null!\nDoes it exist in ProgramStartup?",
                   EventManagerTag);
        return;
    }
    if (MatchesRemote())
        return;
    // Remembered before the entries are read, so faulty ones aren't tried again until the hash
    // changes.
    _lastConfigHash = RemoteConfig::GetAssignmentHash();
    // Only the record of entries is cleared. Events already changed or added stay in their lists,
    // which is how an event keeps its former shape when its new entry is faulty.
    _remoteConfigs.clear();
    ReadRaces(remote->LeaderboardConfigs());

    // One event may take what another one gives up, in whatever order they come.
    std::vector<RemoteEventRemoteConfig::Config> waiting = remote->EventConfigs();
    std::vector<std::string> faults;
    // Goes round until a pass takes nothing more. With three entries, before starts at 4; if the
    // first pass takes two, one is left and 1 < 3 allows another. If that takes none, 1 < 1 ends
    // it. The extra 1 at the start makes sure of a first pass.
    for (std::size_t before = waiting.size() + 1; waiting.size() < before;)
    {
        before = waiting.size();
        // An entry refused in one pass may hold in the next, so only the faults of the last pass
        // reach the log.
        faults.clear();
        std::erase_if(waiting,
                      [&](const RemoteEventRemoteConfig::Config& config)
                      {
                          const std::string fault = ApplyRemoteEvent(config);
                          if (!fault.empty())
                              faults.push_back(fault);
                          return fault.empty();
                      });
    }
    for (const std::string& fault : faults)
        Log::Error("{} {}", EventManagerTag, fault);
    // Only its key tells for sure which event a wrong one is for. Another may speak for that by now.
    for (const RemoteEventRemoteConfig::Config& wrong : waiting)
        for (const auto& [eventID, configs] : last)
            for (const RemoteEventRemoteConfig::Config& config : configs)
                if (config.Key == wrong.Key && !_remoteConfigs.contains(eventID))
                    ApplyRemoteEvent(config);
}

void EventCatalogue::ReadRaces(const std::vector<RemoteEventRemoteConfig::Config>& configs)
{
    // The races are replaced as a whole, unlike the events. Pointers that FindRace gave out don't
    // outlive this.
    _races.clear();
    for (const RemoteEventRemoteConfig::Config& config : configs)
    {
        LeaderboardModeCollectionEventData race;
        EventRules rules;
        // The reading fault is noted before the other rules are checked, so it comes first in the
        // report.
        rules.Need(ReadLegible(config.Json, race) == Legible::Whole, "", "not all of it can be read");
        if (race.RemoteConfigIsValid(rules))
            _races.push_back(std::move(race));
        else
            Log::Error("{} The race {} from afar is left out: {}", EventManagerTag, config.Key, rules.GetFirst());
    }
}

// Why it is left out; "" when it isn't.
std::string EventCatalogue::ApplyRemoteEvent(const RemoteEventRemoteConfig::Config& config)
{
    const auto leaveOut = [&](const std::string& fault)
    { return fmt::format("The remote event {} is left out: {}", config.Key, fault); };
    RemoteEventHeader header;
    if (!config.Json.empty() && !Json::Read(config.Json, header)) // an emptied one is gone
        return leaveOut("it is no JSON");
    // An emptied entry leaves the header blank and ends here. The answer "" takes it off the
    // waiting list without changing any event.
    if (header._eventID.empty() && header._eventDataType.empty())
        return "";

    const EventData own = FindOwn(header._eventID);
    // An own event is changed from its present shape, and the type in the entry doesn't matter for
    // it. Any other id starts from a blank event of the named type, even if an earlier entry
    // already added it.
    const EventData former = own ? own : EventKinds::MakeData(header._eventDataType, header._eventID, true);
    if (!former)
        return fmt::format("The event {} has an invalid data type: {}", header._eventID, header._eventDataType);
    if (!own && IsNameTaken(*former))
        return leaveOut("something else of the player's is stored under its id");
    std::string fault;
    const EventData changed = EventKinds::Change(*former, config.Json, fault);
    if (!changed)
        return leaveOut(fault);
    EventRules rules;
    // Compared with the events as they stand at this moment. A name that another entry gives up
    // later in the pass is free in the next one.
    rules.NeedOwnNames(*changed, GetAll());
    if (!changed->RemoteConfigIsValid(rules))
        return leaveOut(rules.GetFirst());

    // Reached only when every check has passed, so GetRemote gives nothing that was refused.
    _remoteConfigs[header._eventID].push_back(config);
    if (own)
    {
        // Taking it out of the local list keeps GetAll from listing the event twice. If it was
        // changed before, it is no longer there and the changed one is replaced instead.
        std::erase(_localEvents, own);
        AddOrReplace(_overriddenEvents, changed);
    }
    else
    {
        AddOrReplace(_remoteEvents, changed);
        RemoteEventRemoteConfig::SendAnalytic(changed->ABTestInfo());
    }
    return "";
}

EventData EventCatalogue::FindOwn(const std::string& eventID) const
{
    // Events that came from afar aren't searched, so for them the answer is null.
    for (const EventDatas* events : {&_overriddenEvents, &_localEvents})
        for (const EventData& data : *events)
            if (data->EventID() == eventID)
                return data;
    return nullptr;
}

EventData EventCatalogue::FindOriginal(const std::string& eventID) const
{
    const auto found = std::ranges::find(_originals, eventID, [](const EventData& one) { return one->EventID(); });
    return found == _originals.end() ? nullptr : *found;
}

EventDatas EventCatalogue::GetAll() const
{
    EventDatas all = _remoteEvents;
    all.insert(all.end(), _overriddenEvents.begin(), _overriddenEvents.end());
    all.insert(all.end(), _localEvents.begin(), _localEvents.end());
    return all;
}

// A payment may be approved when the studio has changed the offer.
std::vector<EventRewardParameter> EventCatalogue::GetGoods(const std::string& iapID, const std::string& productID) const
{
    std::vector<EventRewardParameter> goods;
    // The present events are asked first and the originals last, and the first goods found are
    // kept. If an offer has since lost a product, the original event can still name what was paid
    // for.
    for (const EventDatas& events : {GetAll(), _originals})
        for (const EventData& data : events)
            if (goods.empty() && data->IapID() == iapID)
                goods = data->GetGoods(productID);
    return goods;
}

const LeaderboardModeCollectionEventData* EventCatalogue::FindRace(const std::string& eventID) const
{
    // Capitals don't matter, and the first match counts. The pointer leads into _races and holds
    // until the races are read again.
    const auto race = std::ranges::find_if(_races, [&](const LeaderboardModeCollectionEventData& one)
                                           { return Utilities::ToLower(one.EventID) == Utilities::ToLower(eventID); });
    return race == _races.end() ? nullptr : &*race;
}
}
