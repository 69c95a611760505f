#include "EventCatalogue.h"

#include "EventManagerTag.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/events/EventKinds.h"
#include "services/Store.h"

#include <algorithm>

namespace Common
{
namespace
{
struct RemoteEventHeader
{
    std::string _eventID;
    std::string _eventDataType;
    FIELDS(_eventID, _eventDataType)
};

// An event keeps its progress under its id, where the player's coins or orders may stand.
bool IsTaken(const std::string& eventID)
{
    const bool isEvent = Preferences::GetText(eventID).find("\"StartTimeUTC\"") != std::string::npos;
    return (Preferences::Has(eventID) && !isEvent) ||
           (ProgressionHandler::Exists() && ProgressionHandler::Instance()->HasValueOfName(eventID));
}

void AddOrReplace(EventDatas& events, const EventData& data)
{
    const auto earlier =
        std::ranges::find(events, data->EventID(), [](const EventData& one) { return one->EventID(); });
    if (earlier == events.end())
        events.push_back(data);
    else
        *earlier = data;
}
}

void EventCatalogue::Load(const std::vector<EventFileName>& files)
{
    for (const std::string& file : files)
        if (EventData data = EventKinds::Load(file))
            _localEvents.push_back(std::move(data));
}

bool EventCatalogue::MatchesRemote() const
{
    return _lastConfigHash == RemoteConfig::GetAssignmentHash();
}

void EventCatalogue::ApplyRemote(const EventIconDictionaryScriptableObject* icons,
                                 const PopupDialogDictionaryScriptableObject* dialogs)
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
    _lastConfigHash = RemoteConfig::GetAssignmentHash();
    for (const RemoteEventRemoteConfig::Config& config : remote->EventConfigs())
        ApplyRemoteEvent(config, icons, dialogs);
}

void EventCatalogue::ApplyRemoteEvent(const RemoteEventRemoteConfig::Config& config,
                                      const EventIconDictionaryScriptableObject* icons,
                                      const PopupDialogDictionaryScriptableObject* dialogs)
{
    const auto leaveOut = [&](const std::string& fault)
    { Log::Error("{} The remote event {} is left out: {}", EventManagerTag, config.Key, fault); };
    RemoteEventHeader header;
    if (!Json::Read(config.Json, header))
        return leaveOut("it is no JSON");

    const EventData own = FindOwn(header._eventID);
    if (!own && IsTaken(header._eventID))
        return leaveOut("something else of the player's is stored under its id");
    const EventData former = own ? own : EventKinds::MakeData(header._eventDataType, header._eventID, true);
    if (!former)
    {
        if (!header._eventID.empty() || !header._eventDataType.empty())
            Log::Error("{} The event {} has an invalid data type: {}", EventManagerTag, header._eventID,
                       header._eventDataType);
        return;
    }
    std::string fault;
    const EventData changed = EventKinds::Change(*former, config.Json, fault);
    if (changed)
        fault = FindClash(*changed);
    if (!fault.empty())
        return leaveOut(fault);

    // A change never takes one of the game's own from the screen.
    const bool isShown = changed->RemoteConfigIsValid(icons, dialogs);
    if (!isShown && (!own || own->RemoteConfigIsValid(icons, dialogs)))
        Log::Warning("{} The remote event {} is left out: its icon {} or a dialog of it is unknown", EventManagerTag,
                     config.Key, changed->EventIconKey());
    else if (own)
    {
        std::erase(_localEvents, own);
        AddOrReplace(_overriddenEvents, changed);
    }
    else
    {
        AddOrReplace(_remoteEvents, changed);
        RemoteEventRemoteConfig::SendAnalytic(changed->ABTestInfo());
    }
}

// Each product is handed out by one event, and each race is one event's.
std::string EventCatalogue::FindClash(const BaseEventDataScriptableObject& event) const
{
    const std::vector<StoreCatalogueEntry> known = StoreCatalogue::Load().Products;
    for (const std::string& id : event.GetProductIDs())
        if (const auto product = std::ranges::find(known, id, &StoreCatalogueEntry::Id);
            product != known.end() && !product->IsOfEvent(event.IapID()))
            return "its product " + id + " would bring something else";
    const std::string race = event.LeaderboardModeEventId();
    for (const EventData& other : GetAll())
        if (!race.empty() && other->EventID() != event.EventID() && other->LeaderboardModeEventId() == race)
            return "its race is that of " + other->EventID();
    return "";
}

EventData EventCatalogue::FindOwn(const std::string& eventID) const
{
    for (const EventDatas* events : {&_overriddenEvents, &_localEvents})
        for (const EventData& data : *events)
            if (data->EventID() == eventID)
                return data;
    return nullptr;
}

EventDatas EventCatalogue::GetAll() const
{
    EventDatas all = _remoteEvents;
    all.insert(all.end(), _overriddenEvents.begin(), _overriddenEvents.end());
    all.insert(all.end(), _localEvents.begin(), _localEvents.end());
    return all;
}

std::vector<EventRewardParameter> EventCatalogue::GetGoods(const std::string& iapID, const std::string& productID) const
{
    for (const EventData& data : GetAll())
        if (data->IapID() == iapID)
            return data->GetGoods(productID);
    return {};
}
}
