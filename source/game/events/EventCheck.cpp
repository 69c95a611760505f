// The rules of events, asked of the game's own.

#include "EventKinds.h"
#include "EventNames.h"
#include "EventRules.h"

#include "engine/testing/ContentCheck.h"
#include "game/menu/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/menu/popups/PopupOrderingData.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"
#include "game/events/manager/EventCatalogue.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/events/season/SeasonPassSkinners.h"
#include "game/match3/goals/Match3EventGoalTypes.h"

#include <algorithm>
#include <filesystem>

// A goal may come from either enum, so a name is refused only when neither the default goals nor
// those of match-3 have it.
bool AssetSource<Common::EventGoal>::Exists(const std::string& name)
{
    return ValueOf<Common::DefaultEventGoalTypes>(name) || ValueOf<Match3::Match3EventGoalTypes>(name);
}

// Without the dictionary the answer is no for every name; the asset is tested before anything is
// looked up in it.
bool AssetSource<Common::EventDialog>::Exists(const std::string& name)
{
    const Asset<Common::PopupDialogDictionaryScriptableObject> dialogs("EventDialogs");
    return dialogs && dialogs->HasDialog(name);
}

namespace Common
{
namespace
{
// The list in templates/boot/events.json.
struct EventList
{
    // The nesting follows the path Components, EventManager, _localEventFiles in the JSON, so the
    // member names have to stay as the file spells them.
    struct Manager
    {
        std::vector<std::string> _localEventFiles;
        FIELDS(_localEventFiles)
    };
    struct Parts
    {
        Manager EventManager;
        FIELDS(EventManager)
    };
    Parts Components;
    FIELDS(Components)

    static bool Has(const std::string& event)
    {
        EventList list;
        Json::Read(Assets::ReadText("templates/boot/events.json").value_or(""), list);
        return std::ranges::count(list.Components.EventManager._localEventFiles, event) > 0;
    }
};

// Whatever is wrong with an entry of the game's own, with its line.
template <class Entry>
void AddMistakes(const Entry& entry, EventRules& rules, std::string_view text, Json::Problems& problems)
{
    // Called for the mistakes it leaves in the rules; its result isn't used. Mistakes that the
    // caller noted earlier are reported too, which is why CheckEvent applies its own rules first.
    entry.RemoteConfigIsValid(rules);
    for (const EventRules::Mistake& mistake : rules.GetMistakes())
        problems.push_back({Json::LineOf(text, mistake.Place), mistake.Text});
}

// Only the game's own events must be seen by themselves one day; what comes from afar may rest, or change their order.
void NeedShow(const BaseEventDataScriptableObject& event, const std::string& name, EventRules& rules)
{
    PopupOrderingData order;
    Json::Read(Assets::ReadText("settings/PopupOrdering.json").value_or(""), order);
    // An event with a starting dialog is first seen through that one, so its key needs the place
    // in the order; otherwise the event dialog's key does. The same choice decides which field the
    // mistake points to.
    const bool isWelcomed = !event.StartingDialogKey().empty();
    const std::string& opening = isWelcomed ? event.StartingDialogKey() : event.EventDialogKey();
    rules.Need(std::ranges::find(order.PopupKeysInOrder, opening) != order.PopupKeysInOrder.end(),
               isWelcomed ? "/_startingDialogKey" : "/_eventDialogKey",
               fmt::format("it never opens: \"{}\" has no place in PopupOrdering", opening));
    rules.Need(!event.EventTitleText().Entry.empty(), "/_eventTitleText", "it has no title");
    // A dormant event may be absent from the list.
    rules.Need(event.IsDormant() || EventList::Has(name), "",
               "it never runs: templates/boot/events.json doesn't name it");
}

void CheckEvent(const std::string& file, std::string_view text, Json::Problems& problems)
{
    EventDatas others;
    // The event itself is left out, or its names would clash with its own. This compares whole
    // paths, so the file must be spelled as Assets::List spells it. Events that can't be loaded
    // are passed over.
    for (const std::string& other : Assets::List("settings/events", ".json"))
        if (const EventData event = other == file ? nullptr : EventKinds::Load(std::filesystem::path(other).stem()))
            others.push_back(event);
    // Load adds the folder and the ending again: settings/events/Race.json becomes Race here.
    const std::string name = std::filesystem::path(file).stem();
    const EventData event = EventKinds::Load(name);
    if (!event)
        return; // for which EventKinds has a reason
    EventRules rules;
    rules.NeedOwnNames(*event, others);
    NeedShow(*event, name, rules);
    AddMistakes(*event, rules, text, problems);
}

// The race has a fixed type, so it is read directly instead of through EventKinds. Its rules are
// asked only once the text could be read; until then the problems from reading are the whole
// report.
void CheckRace(const std::string&, std::string_view text, Json::Problems& problems)
{
    LeaderboardModeCollectionEventData race;
    EventRules rules;
    if (Json::Read(text, race, &problems))
        AddMistakes(race, rules, text, problems);
}

// The calls are joined by &&, so each one runs only if those before it returned true.
// EventKinds.cpp adds a check of its own for the same event files.
AT_START(ContentCheck::Add("settings/events/*.json", &CheckEvent) &&
         ContentCheck::Add("settings/DefaultLeaderboardModeData.json", &CheckRace) &&
         ContentCheck::AddRecord<EventIconDictionaryScriptableObject>("settings/EventIcons.json") &&
         ContentCheck::AddRecord<EventRewardIconDictionaryScriptableObject>("settings/EventRewardIcons.json") &&
         ContentCheck::AddRecord<SeasonPassSkinnableSpritesDictionary>("settings/SeasonPassPictures.json"));
}
}
