#pragma once

#include "BaseEventDataScriptableObject.h"
#include "BaseEventOrganizer.h"

#include "engine/core/Json.h"

#include <memory>

namespace Common
{
// The kinds of events, by the class name of their data. A kind is three classes in the folder `kinds`, each in a file of its
// own; WatchAds is a short one to begin from:
//
//     WatchAdsEventDataScriptableObject   what such an event is: the fields that content writes
//     WatchAdsEvent                       how far the player is in a run of it: the record that is stored
//     WatchAdsEventOrganizer              when a step is complete, and whatever else its kind does in its own way
//
// and one line in the organizer's source file:
//
//     AT_START(EventKinds::Add<WatchAdsEventDataScriptableObject, WatchAdsEventOrganizer>());
//
// An event of any kind is a file in content/settings/events and, in `templates/events`, an icon (from `icons/offer`, when
// nothing fills up) and a dialog, whose component derives from BaseEventDialog. These lists in content name them:
//
//     templates/boot/events.json      the event's file, under _localEventFiles
//     settings/EventIcons.json        the icon
//     settings/EventDialogs.json      the dialogs
//     settings/PopupOrdering.json     the dialog that opens by itself, in its place among all popups
//     settings/EventGoalIcons.json    what is collected, if it is something new
//     texts/events.json               the title
//
// velmora-content says what is missing. Which icon and dialogs the kind needs, its data tells in RemoteConfigIsValid.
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
