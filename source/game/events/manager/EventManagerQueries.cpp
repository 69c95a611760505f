/*
 * Answers questions about events by searching the organizer lists, without changing them. Each
 * organizer is sought by event ID, data key or purchase ID, and the order in which the lists are
 * named decides which match wins. Questions about collections, prizes and season passes start from
 * GetRunning, which narrows the running list to one kind of organizer, and then filter the result.
 * Organizers come back as plain pointers that the lists own, and null or an empty result means
 * that nothing fits.
 */
#include "EventManager.h"

#include "engine/core/Log.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/common/utilities/Utilities.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/EventIconDictionaryScriptableObject.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/rewards/CustomRewardsHandler.h"
#include "game/events/season/SeasonPassEventOrganizer.h"
#include "game/match3/goals/Match3EventGoalTypes.h"

#include <algorithm>

// What others ask the events; nothing changes by it.
namespace Common
{
namespace
{
// The lists are searched in the order given, so an earlier list wins over a later one. They are
// passed by address because an initializer_list of the lists themselves would copy them.
template <class Condition>
BaseEventOrganizer* FindFirst(std::initializer_list<const EventOrganizers*> lists, Condition fits)
{
    for (const EventOrganizers* list : lists)
        for (const auto& organizer : *list)
            if (fits(*organizer))
                return organizer.get();
    return nullptr;
}

// An empty filter lets every goal through, so callers that name no goals get all of them.
bool Allows(const std::vector<std::string>& goals, const std::string& goal)
{
    return goals.empty() || std::ranges::find(goals, goal) != goals.end();
}

// The argument Enumeration{} carries no meaning as a value; its type picks the table whose names
// are copied.
template <class Enumeration>
std::vector<std::string> GetNames()
{
    std::vector<std::string> names;
    for (const EnumName& entry : EnumNamesOf(Enumeration{}))
        names.emplace_back(entry.Name);
    return names;
}
}

const EventIconDictionaryScriptableObject* EventManager::EventIconDictionary() const
{
    return _eventIconDictionary.Get();
}

const PopupDialogDictionaryScriptableObject* EventManager::EventDialogDictionary() const
{
    return _eventDialogDictionary.Get();
}

const EventGoalIconDictionaryScriptableObject* EventManager::GoalIconDictionary() const
{
    return _goalIconDictionary.Get();
}

CustomRewardsHandler* EventManager::GetCustomRewardsHandler() const
{
    return _customRewardsHandler;
}

// Organizers

BaseEventOrganizer* EventManager::GetEventOrganizer(const std::string& eventID) const
{
    // Covers queued, running and expired events. One that is pending or completed is not found
    // here; GetEventOrganizerFromAll finds those too.
    return FindFirst({&_queuedEventOrganizers, &_runningEventOrganizers, &_expiredEventOrganizers},
                     [&](const BaseEventOrganizer& organizer) { return organizer.EventID() == eventID; });
}

BaseEventOrganizer* EventManager::GetEventOrganizerFromAll(const std::string& eventID) const
{
    // Asking the narrower search first means that a completed or pending organizer is returned
    // only if no queued, running or expired one has the same ID.
    BaseEventOrganizer* organizer = GetEventOrganizer(eventID);
    return organizer ? organizer
                     : FindFirst({&_completedEventOrganizers, &_pendingEventOrganizers},
                                 [&](const BaseEventOrganizer& one) { return one.EventID() == eventID; });
}

// A data key may be an event ID or an organizer's second key, and a matching ID in any of the five
// lists wins over a second key. An empty key ends the search early, since it would otherwise match
// the first organizer whose second key is empty.
BaseEventOrganizer* EventManager::GetEventOrganizerByDataKey(const std::string& dataKey) const
{
    BaseEventOrganizer* organizer = GetEventOrganizerFromAll(dataKey);
    return organizer || dataKey.empty()
               ? organizer
               : FindFirst({&_queuedEventOrganizers, &_runningEventOrganizers, &_expiredEventOrganizers,
                            &_completedEventOrganizers, &_pendingEventOrganizers},
                           [&](const BaseEventOrganizer& one) { return one.GetSecondDataKey() == dataKey; });
}

// Also one that is completed: what was bought late is still owed.
BaseEventOrganizer* EventManager::GetEventOrganizerByIapID(const std::string& iapID) const
{
    // Pending comes before completed here, unlike in GetEventOrganizerFromAll: if both hold the
    // same IapID, the pending one gets the purchase. Dormant events are passed over, so the search
    // goes on to a later one with that ID.
    return FindFirst({&_queuedEventOrganizers, &_runningEventOrganizers, &_expiredEventOrganizers,
                      &_pendingEventOrganizers, &_completedEventOrganizers},
                     [&](const BaseEventOrganizer& organizer)
                     { return !organizer.BaseEventData().IsDormant() && organizer.BaseEventData().IapID() == iapID; });
}

std::vector<CollectionEventOrganizer*>
EventManager::GetRunningCollectionEventOrganizers(const std::vector<std::string>& specificGameModeGoals) const
{
    // GetRunning returns a list of its own, so erasing from it leaves the running events
    // untouched.
    std::vector<CollectionEventOrganizer*> organizers = GetRunning<CollectionEventOrganizer>();
    std::erase_if(organizers, [&](const CollectionEventOrganizer* organizer)
                  { return !Allows(specificGameModeGoals, organizer->CollectionEventData().EventGoal()); });
    return organizers;
}

std::vector<CollectionEventOrganizer*>
EventManager::GetRunningChasePrizeEventOrganizers(bool unobtainedPrizesOnly) const
{
    std::vector<CollectionEventOrganizer*> organizers = GetRunning<CollectionEventOrganizer>();
    // An organizer stays only if it has at least one prize to name. With unobtainedPrizesOnly set,
    // an event whose prizes have all been won drops out.
    std::erase_if(organizers, [&](const CollectionEventOrganizer* organizer)
                  { return organizer->GetChasePrizeRewardParameters(unobtainedPrizesOnly).empty(); });
    return organizers;
}

// Prizes follow the order of the running organizers and are not merged, so two events with the
// same prize give two entries.
std::vector<EventRewardParameter> EventManager::GetRunningChaseEventPrizes(bool unobtainedOnly) const
{
    std::vector<EventRewardParameter> prizes;
    for (const CollectionEventOrganizer* organizer : GetRunning<CollectionEventOrganizer>())
        std::ranges::copy(organizer->GetChasePrizeRewardParameters(unobtainedOnly), std::back_inserter(prizes));
    return prizes;
}

// The extra lives of all running events add up: with 1 from one event and 2 from another the
// result is 3.
int EventManager::GetExtraMaxLives() const
{
    int lives = 0;
    for (const auto& organizer : _runningEventOrganizers)
        lives += organizer->GetExtraMaxLives();
    return lives;
}

// Running passes come first, then expired, then queued ones if asked for, so a caller that takes
// the first entry gets a running pass when there is one.
std::vector<SeasonPassEventOrganizer*> EventManager::GetSeasonPassOrganizers(bool checkExpired, bool checkQueued) const
{
    std::vector<SeasonPassEventOrganizer*> organizers = GetRunning<SeasonPassEventOrganizer>();
    const auto add = [&](const EventOrganizers& others)
    {
        // These lists hold organizers of all kinds, so the cast picks out the season passes;
        // dormant ones are left out.
        for (const auto& organizer : others)
            if (auto* const season = dynamic_cast<SeasonPassEventOrganizer*>(organizer.get());
                season && !season->BaseEventData().IsDormant())
                organizers.push_back(season);
    };
    if (checkExpired)
        add(_expiredEventOrganizers);
    if (checkQueued)
        add(_queuedEventOrganizers);
    return organizers;
}

// All conditions must hold for the same season: the ID fits, VIP is not yet active, the event is
// running and the product is the one that its pass sells. Expired and queued passes are not
// considered.
bool EventManager::CanSeasonPassVIPBeUnlocked(const std::string& eventID, const std::string& productID) const
{
    return std::ranges::any_of(GetSeasonPassOrganizers(false, false),
                               [&](const SeasonPassEventOrganizer* season)
                               {
                                   return season->EventID() == eventID && !season->IsVipActive() &&
                                          season->IsRunning() &&
                                          season->SeasonPassEventData().VipPassProductID() == productID;
                               });
}

// Goals

std::vector<EventGoalSubTypePair>
EventManager::GetRunningCollectionEventGoalTypes(const std::vector<std::string>& specificGameModeGoals) const
{
    // Two events that collect the same goal give it twice. Organizers without a collected goal add
    // nothing.
    std::vector<EventGoalSubTypePair> goals;
    for (const auto& organizer : _runningEventOrganizers)
        if (const auto goal = organizer->GetCollectedGoal(); goal && Allows(specificGameModeGoals, goal->EventGoal))
            goals.push_back(*goal);
    return goals;
}

// Meta and IAP events are passed over, as their goals do not belong to a level. Without
// requireSprite the first remaining event decides, even if it has no icon and the result is empty;
// with it the search goes on until an icon is found. Without a dictionary the result is empty.
Asset<Picture> EventManager::GetInGameCollectionEventGoalIcon(bool requireSprite) const
{
    const EventGoalIconDictionaryScriptableObject* icons = GoalIconDictionary();
    for (const CollectionEventOrganizer* organizer : GetRunning<CollectionEventOrganizer>())
    {
        const CollectionEventDataScriptableObject& data = organizer->CollectionEventData();
        if (data.GameMode() == EventGameModeTypes::Meta || data.GameMode() == EventGameModeTypes::IAP || !icons)
            continue;
        const auto* goal = icons->GetGoalIconParameter(data.EventGoal(), data.EventSubType());
        if (!requireSprite || (goal && goal->GoalIcon))
            return goal ? goal->GoalIcon : Asset<Picture>();
    }
    return {};
}

bool EventManager::CheckGameModeHasRunningCollectionEvents() const
{
    // With no ProgressionHandler the organizers are asked about an empty mode name.
    const std::string mode = ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLastGameMode() : "";
    return std::ranges::any_of(GetRunning<CollectionEventOrganizer>(), [&](const CollectionEventOrganizer* organizer)
                               { return organizer->CanUpdateGameEventProgress(mode); });
}

// Asked for every piece that a level destroys.
bool EventManager::IsGoalTypeInRunningCollectionEvent(const std::string& goalType) const
{
    // The flag set by PrepareForInGameEvents ends the question cheaply in modes without collection
    // events.
    if (!_isCurrentGameModeInRunningCollectionEvents)
        return false;
    // Casts in place and stops at the first match, which spares building the list that GetRunning
    // would return on each call.
    return std::ranges::any_of(_runningEventOrganizers,
                               [&](const auto& organizer)
                               {
                                   const auto* collection = dynamic_cast<CollectionEventOrganizer*>(organizer.get());
                                   return collection && collection->CollectionEventData().EventGoal() == goalType;
                               });
}

// Modes without a case of their own have no goals to offer and give an empty list.
std::vector<std::string> EventManager::GetGameModeEventGoals(EventGameModeTypes gameMode)
{
    switch (gameMode)
    {
    case EventGameModeTypes::Meta: return GetNames<DefaultEventGoalTypes>();
    case EventGameModeTypes::Match3:
    case EventGameModeTypes::BlockBlast: return GetNames<Match3::Match3EventGoalTypes>();
    default: return {};
    }
}

std::vector<std::string> EventManager::GetGameModeEventGoals(const std::string& gameMode)
{
    const auto mode = ValueOf<EventGameModeTypes>(gameMode);
    if (!mode)
        Log::Error("{} Attempted to parse the game mode {}, but it does not exist in EventgameModeTypes!", TAG,
                   gameMode);
    // After the error is logged an unknown name counts as Meta, so the result is the default
    // goals.
    return GetGameModeEventGoals(mode.value_or(EventGameModeTypes::Meta));
}

// Notices

std::optional<DateTime> EventManager::GetFirstRunningEventEnd() const
{
    // Stays empty until the first organizer is seen, so without running events the answer is
    // nullopt and not some made-up date. Of ends at 18:00, 12:00 and 15:00, it gives 12:00.
    std::optional<DateTime> first;
    for (const auto& organizer : _runningEventOrganizers)
        if (!first || organizer->EndTime() < *first)
            first = organizer->EndTime();
    return first;
}

std::optional<DateTime> EventManager::GetPendingEventStart(const std::string& partOfId) const
{
    // Both sides are put in lower case, so "Race" finds "summer_race_2". The first match in list
    // order counts, not the earliest start, and an empty part matches the first pending event.
    const std::string part = Utilities::ToLower(partOfId);
    const BaseEventOrganizer* organizer =
        FindFirst({&_pendingEventOrganizers}, [&](const BaseEventOrganizer& one)
                  { return Utilities::ToLower(one.EventID()).find(part) != std::string::npos; });
    return organizer ? std::optional(organizer->StartTime()) : std::nullopt;
}

void EventManager::Debug_PrintAllOrganizers() const
{
    std::string text;
    const auto add = [&](const char* name, const EventOrganizers& organizers)
    {
        // Each ID is followed by its separator, so a list of two reads [a, b, ] and an empty one
        // [].
        text += fmt::format("\n{}: [", name);
        for (const auto& organizer : organizers)
            text += organizer->EventID() + ", ";
        text += "]";
    };
    add("Running", _runningEventOrganizers);
    add("Completed", _completedEventOrganizers);
    add("Expired", _expiredEventOrganizers);
    add("Queued", _queuedEventOrganizers);
    add("Pending", _pendingEventOrganizers);
    add("Inactive", _inactiveEventOrganizers);
    Log::Info("{} All Organizers:{}", TAG, text);
}
}
