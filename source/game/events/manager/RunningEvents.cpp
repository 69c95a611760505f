/*
 * Answers questions about events by walking the lists it was given, mostly the running one. It
 * holds only a reference to them and keeps no results, so each answer fits the lists as they are
 * at that moment, and they must outlive this object. Most answers about collecting start from
 * GetCollections, those about season passes from GetOfKind; both pick organizers by their class.
 * The pointers handed out own nothing and are good only as long as the organizers live.
 */
#include "RunningEvents.h"

#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <algorithm>

namespace Common
{
namespace
{
// Finds classes derived from Kind too, and keeps the order of the list.
template <class Kind>
std::vector<Kind*> GetOfKind(const EventOrganizers& organizers)
{
    std::vector<Kind*> found;
    for (const EventOrganizer& organizer : organizers)
        if (auto* const one = dynamic_cast<Kind*>(organizer.get()))
            found.push_back(one);
    return found;
}

bool Allows(const std::vector<std::string>& goals, const std::string& goal)
{
    return goals.empty() || std::ranges::find(goals, goal) != goals.end();
}
}

std::vector<CollectionEventOrganizer*> RunningEvents::GetCollections(const std::vector<std::string>& goals) const
{
    std::vector<CollectionEventOrganizer*> organizers = GetOfKind<CollectionEventOrganizer>(_lists.Running);
    std::erase_if(organizers, [&](const auto* one) { return !Allows(goals, one->CollectionEventData().EventGoal()); });
    return organizers;
}

// Asks every running organizer for its goal, not just the collection events. Two events with the
// same goal give two entries.
std::vector<EventGoalSubTypePair> RunningEvents::GetCollectedGoals(const std::vector<std::string>& goals) const
{
    std::vector<EventGoalSubTypePair> collected;
    for (const EventOrganizer& organizer : _lists.Running)
        if (const auto goal = organizer->GetCollectedGoal(); goal && Allows(goals, goal->EventGoal))
            collected.push_back(*goal);
    return collected;
}

Asset<Picture> RunningEvents::GetGoalIcon(const EventGoalIconDictionaryScriptableObject* icons,
                                          bool requireSprite) const
{
    for (const CollectionEventOrganizer* organizer : GetCollections())
    {
        const CollectionEventDataScriptableObject& data = organizer->CollectionEventData();
        // Events of these two modes are not collected in levels. Without a dictionary every event
        // is skipped and the result is an empty picture.
        if (data.GameMode() == EventGameModeTypes::Meta || data.GameMode() == EventGameModeTypes::IAP || !icons)
            continue;
        const auto* goal = icons->GetGoalIconParameter(data.EventGoal(), data.EventSubType());
        // Without requireSprite the first event that fits decides, even if it has no icon. If the
        // first of two has none and the second has one, false gives an empty picture and true
        // gives the second's.
        if (!requireSprite || (goal && goal->GoalIcon))
            return goal ? goal->GoalIcon : Asset<Picture>();
    }
    return {};
}

bool RunningEvents::CountsIn(const std::string& gameMode) const
{
    return std::ranges::any_of(GetCollections(),
                               [&](const auto* one) { return one->CanUpdateGameEventProgress(gameMode); });
}

// Asked for every piece that a level destroys.
bool RunningEvents::Collects(const std::string& goal) const
{
    // Walks the list itself and stops at the first match, so no vector is built for each piece.
    return std::ranges::any_of(_lists.Running,
                               [&](const auto& organizer)
                               {
                                   const auto* collection = dynamic_cast<CollectionEventOrganizer*>(organizer.get());
                                   return collection && collection->CollectionEventData().EventGoal() == goal;
                               });
}

std::vector<CollectionEventOrganizer*> RunningEvents::GetWithChasePrize(bool unobtainedOnly) const
{
    std::vector<CollectionEventOrganizer*> organizers = GetCollections();
    std::erase_if(organizers,
                  [&](const auto* one) { return one->GetChasePrizeRewardParameters(unobtainedOnly).empty(); });
    return organizers;
}

// Joins the prizes of all collections in the order of the list; equal ones are not merged.
std::vector<EventRewardParameter> RunningEvents::GetChasePrizes(bool unobtainedOnly) const
{
    std::vector<EventRewardParameter> prizes;
    for (const CollectionEventOrganizer* organizer : GetCollections())
        std::ranges::copy(organizer->GetChasePrizeRewardParameters(unobtainedOnly), std::back_inserter(prizes));
    return prizes;
}

std::vector<SeasonPassEventOrganizer*> RunningEvents::GetSeasonPasses(bool checkExpired, bool checkQueued) const
{
    std::vector<SeasonPassEventOrganizer*> organizers = GetOfKind<SeasonPassEventOrganizer>(_lists.Running);
    const auto add = [&](const EventOrganizers& others)
    {
        // Dormant passes are left out of the ended and queued ones only; a running one is returned
        // even if it is dormant.
        std::ranges::copy_if(GetOfKind<SeasonPassEventOrganizer>(others), std::back_inserter(organizers),
                             [](const auto* one) { return !one->BaseEventData().IsDormant(); });
    };
    if (checkExpired)
        add(_lists.Expired);
    if (checkQueued)
        add(_lists.Queued);
    return organizers;
}

bool RunningEvents::CanBuySeasonPass(const std::string& eventID, const std::string& productID) const
{
    // Being in the running list is not enough: the organizer must also say that it runs, its VIP
    // pass must not be active yet, and the product must be the one of this very event.
    return std::ranges::any_of(GetOfKind<SeasonPassEventOrganizer>(_lists.Running),
                               [&](const SeasonPassEventOrganizer* season)
                               {
                                   return season->EventID() == eventID && !season->IsVipActive() &&
                                          season->IsRunning() &&
                                          season->SeasonPassEventData().VipPassProductID() == productID;
                               });
}

// Adds up what all events give. With 2 and 1 from running events and 3 from a queued one, the sum
// is 3 while the queued one's IsRunning is false, and 6 once it is true. Expired events give
// nothing.
int RunningEvents::GetExtraMaxLives() const
{
    int lives = 0;
    for (const EventOrganizer& organizer : _lists.Running)
        lives += organizer->GetExtraMaxLives();
    for (const EventOrganizers* waiting : {&_lists.Queued, &_lists.Pending}) // its pass may be there before its start
        for (const EventOrganizer& organizer : *waiting)
            lives += organizer->IsRunning() ? organizer->GetExtraMaxLives() : 0;
    return lives;
}
}
