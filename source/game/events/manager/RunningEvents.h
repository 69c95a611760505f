#pragma once

#include "EventLists.h"

#include "engine/drawing/Picture.h"
#include "game/events/EventGoals.h"

namespace Common
{
class CollectionEventOrganizer;
class EventGoalIconDictionaryScriptableObject;
class SeasonPassEventOrganizer;

// What the game asks about the events that run. An empty list of goals lets all through.
class RunningEvents
{
public:
    explicit RunningEvents(const EventLists& lists) : _lists(lists) {}

    // Those that collect something.
    std::vector<CollectionEventOrganizer*> GetCollections(const std::vector<std::string>& goals = {}) const;
    std::vector<EventGoalSubTypePair> GetCollectedGoals(const std::vector<std::string>& goals = {}) const;
    // Of the first one that collects in levels; none when there is no such event.
    Asset<Picture> GetGoalIcon(const EventGoalIconDictionaryScriptableObject* icons, bool requireSprite) const;
    bool CountsIn(const std::string& gameMode) const;
    bool Collects(const std::string& goal) const;
    std::vector<CollectionEventOrganizer*> GetWithChasePrize(bool unobtainedOnly) const;
    std::vector<EventRewardParameter> GetChasePrizes(bool unobtainedOnly) const;

    // Season passes: those that run, then ended ones and those that are about to start.
    std::vector<SeasonPassEventOrganizer*> GetSeasonPasses(bool checkExpired, bool checkQueued) const;
    bool CanBuySeasonPass(const std::string& eventID, const std::string& productID) const;
    int GetExtraMaxLives() const;

private:
    const EventLists& _lists;
};
}
