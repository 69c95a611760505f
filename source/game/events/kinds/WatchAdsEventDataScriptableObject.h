/*
 * Describes an event whose progress comes from adverts, with the wait between two of them held as
 * text. The getters read the private fields directly, except for the cooldown, which is parsed
 * when asked for.
 */
#pragma once

#include "EventDataWithGoal.h"

namespace Common
{
// An event that is filled by watching adverts.
class WatchAdsEventDataScriptableObject : public EventDataWithSteps<CollectionEventStepData, EventDataWithGoal>
{
public:
    WatchAdsEventDataScriptableObject();

    bool RepeatOpensDialogAutomaticallyAtStart() const { return _repeatOpensDialogAutomaticallyAtStart; }
    TimeSpan GetAdWatchCooldownFormatted() const; // between two adverts

    std::string EventGoal() const override { return NameOf(_eventGoal); }
    std::string GetEventDataTypeFromChild() const override { return "WatchAdsEventDataScriptableObject"; }
    std::string ValidateChildItems() const override;
    bool RemoteConfigIsValid(EventRules& rules) const override;

private:
    bool _repeatOpensDialogAutomaticallyAtStart = false;
    DefaultEventGoalTypes _eventGoal = DefaultEventGoalTypes::WatchAds;
    std::string _adWatchCooldown = "0.00:15:00";
    // Stands in for _adWatchCooldown when that can't be parsed, so it should hold a span that can.
    std::string _lastAdWatchCooldown = "0.00:15:00";

    FIELDS_OF(EventDataWithSteps, _repeatOpensDialogAutomaticallyAtStart, _eventGoal, _adWatchCooldown,
              _lastAdWatchCooldown)
};
}
