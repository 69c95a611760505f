#pragma once

#include "BaseEventDataScriptableObject.h"
#include "BaseEventOrganizer.h"

#include "engine/core/Json.h"

#include <memory>

namespace Common
{
// The kinds of events, by the class name of their data. A new one is its classes, and in the organizer's source file:
//
//     AT_START(EventKinds::Add<CollectionEventDataScriptableObject, CollectionEventOrganizer>());
class EventKinds
{
public:
    using Data = std::shared_ptr<BaseEventDataScriptableObject>;
    enum class Origin
    {
        Anywhere,
        GameOnly // the remote configuration can change such an event, but not bring a new one
    };

    template <class EventData, class Organizer>
    static bool Add(Origin origin = Origin::Anywhere)
    {
        Kind kind;
        kind.From = origin;
        kind.MakeData = []() -> Data { return std::make_shared<EventData>(); };
        kind.Copy = [](const BaseEventDataScriptableObject& data) -> Data
        { return std::make_shared<EventData>(static_cast<const EventData&>(data)); };
        kind.WriteOver = [](BaseEventDataScriptableObject& data, const std::string& json, Json::Problems& problems)
        { return Json::Read(json, static_cast<EventData&>(data), &problems); };
        kind.MakeOrganizer = [] { return BaseEventOrganizer::Own(new Organizer); };
        return Add(EventData().GetEventDataTypeFromChild(), kind);
    }

    // None, with nothing said, for a class that is no event.
    static Data MakeData(const std::string& className, const std::string& name, bool isRemote = false);
    static std::shared_ptr<BaseEventOrganizer> MakeOrganizer(const BaseEventDataScriptableObject& data);

    // The event as the text changes it; none, and what is wrong, when it can't be run like that. The given one stays.
    static Data Change(const BaseEventDataScriptableObject& data, const std::string& json, std::string& fault);
    // One of content/settings/events; none, and a line in the log, when it can't be run.
    static Data Load(const std::string& name);
    // For the check of all content.
    static void Check(const std::string& file, std::string_view text, Json::Problems& problems);

private:
    struct Kind
    {
        Origin From = Origin::Anywhere;
        Data (*MakeData)() = nullptr;
        Data (*Copy)(const BaseEventDataScriptableObject&) = nullptr;
        bool (*WriteOver)(BaseEventDataScriptableObject&, const std::string&, Json::Problems&) = nullptr;
        std::shared_ptr<BaseEventOrganizer> (*MakeOrganizer)() = nullptr;
    };

    static bool Add(const std::string& className, const Kind& kind);
    static const Kind* Find(const std::string& className);
};
}
