/*
 * Holds the registry of event kinds and makes data, organizers and changed copies through the
 * functions each kind registered. Load reads the class name from a file's header, makes fresh data
 * of that kind and lets Change write the text over a copy. Check does similar steps itself, to
 * report problems instead of dropping the event.
 */
#include "EventKinds.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"

#include <map>

namespace Common
{
namespace
{
// The map is built on first use, so kinds can register at start from any source file, whatever the
// order. It is a template because Kind is private to EventKinds and can't be named here.
template <class Kind>
std::map<std::string, Kind>& GetKinds()
{
    static std::map<std::string, Kind> kinds;
    return kinds;
}

struct Header
{
    std::string _eventDataType;
    FIELDS(_eventDataType)
};

AT_START(ContentCheck::Add("settings/events/*.json", &EventKinds::Check));
}

bool EventKinds::Add(const std::string& className, const Kind& kind)
{
    // A second kind of the same name changes nothing and gives false.
    return GetKinds<Kind>().emplace(className, kind).second;
}

const EventKinds::Kind* EventKinds::Find(const std::string& className)
{
    const auto found = GetKinds<Kind>().find(className);
    return found == GetKinds<Kind>().end() ? nullptr : &found->second;
}

EventKinds::Data EventKinds::MakeData(const std::string& className, const std::string& name, bool isRemote)
{
    const Kind* kind = Find(className);
    if (!kind || (isRemote && kind->From == Origin::GameOnly))
        return nullptr;
    Data data = kind->MakeData();
    // Awake comes before any JSON is written over the data, so what the text sets wins.
    data->Awake(name);
    return data;
}

std::shared_ptr<BaseEventOrganizer> EventKinds::MakeOrganizer(const BaseEventDataScriptableObject& data)
{
    const Kind* kind = Find(data.GetEventDataTypeFromChild());
    return kind ? kind->MakeOrganizer() : nullptr;
}

EventKinds::Data EventKinds::Change(const BaseEventDataScriptableObject& data, const std::string& json,
                                    std::string& fault)
{
    // The data must be of a registered kind; this isn't tested.
    const Kind* kind = Find(data.GetEventDataTypeFromChild());
    Data changed = kind->Copy(data);
    Json::Problems problems;
    const bool isRead = kind->WriteOver(*changed, json, problems);
    // Unknown fields don't stop an event from running; Check does report them.
    std::erase_if(problems, [](const Json::Problem& problem) { return problem.IsUnknownField; });
    // The first problem from reading wins; GetFault is asked only about data that was read
    // completely.
    fault = !problems.empty() ? problems.front().Text : (isRead ? changed->GetFault() : "it is no JSON");
    return fault.empty() ? changed : nullptr;
}

void EventKinds::Check(const std::string& file, std::string_view text, Json::Problems& problems)
{
    Header header;
    const std::string json(text);
    const Data data = Json::Read(json, header) ? MakeData(header._eventDataType, file) : nullptr;
    if (!data)
    {
        problems.push_back({1, "it names no kind of event"});
        return;
    }
    const Kind& kind = *Find(header._eventDataType);
    kind.WriteOver(*data, json, problems);
    // Awake filled in times that count from now: with each start of the game it would be another event.
    const Data written = kind.MakeData();
    // The same text was read above, so these problems are already reported and are dropped.
    Json::Problems known;
    kind.WriteOver(*written, json, known);
    const std::string fault = written->HasValidSchedule() ? data->GetFault() : "its times are missing or can't be read";
    const std::string report = fault.empty() ? data->Validate() : fault;
    // Validate answers with text either way, and only its beginning tells success; the wording
    // here must match.
    if (!report.starts_with("The event \"" + data->EventID() + "\" is valid!"))
        problems.push_back({1, report});
}

EventKinds::Data EventKinds::Load(const std::string& name)
{
    const std::string key = "settings/events/" + name + ".json";
    const std::string text = Assets::ReadText(key).value_or("");
    Header header;
    std::string fault = "there is no such file, or it names no kind of event";
    Data data;
    // If this or MakeData fails, the first fault stands; Change puts its own in its place.
    if (Json::Read(text, header))
        data = MakeData(header._eventDataType, name);
    if (data)
        data = Change(*data, text, fault);
    if (!data)
        Log::Error("The event {} is left out: {}", key, fault);
    return data;
}
}
