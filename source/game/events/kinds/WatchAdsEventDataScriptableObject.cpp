/*
 * Turns the settings of an advert event into usable values and checks them. The cooldown is kept
 * as text and parsed on each request. ValidateChildItems returns the faults of the cooldown and
 * the steps as text, while RemoteConfigIsValid hands the icon and dialog keys to the rules it is
 * given and then lets the base decide.
 */
#include "WatchAdsEventDataScriptableObject.h"

#include "game/events/EventDates.h"
#include "game/events/EventRules.h"
#include "game/events/dialogs/WatchAdsEventDialog.h"
#include "game/events/icons/WatchAdsEventRadialEventIcon.h"

namespace Common
{
WatchAdsEventDataScriptableObject::WatchAdsEventDataScriptableObject()
{
    _rewardPresentationType = EventRewardPresentationType::DIALOG_INTERACTIVE;
    _flyingItemActiveLimit = 1;
}

TimeSpan WatchAdsEventDataScriptableObject::GetAdWatchCooldownFormatted() const
{
    // The last cooldown is used when the current text can't be parsed, and a quarter of an hour
    // when neither can.
    return EventDates::SpanFromText(_adWatchCooldown)
        .value_or(EventDates::SpanFromText(_lastAdWatchCooldown).value_or(TimeSpan::FromSeconds(15 * 60)));
}

std::string WatchAdsEventDataScriptableObject::ValidateChildItems() const
{
    std::string faults;
    // Text that parses but isn't spelled as ToText would write it counts as a fault too.
    if (const auto cooldown = EventDates::SpanFromText(_adWatchCooldown);
        !cooldown || EventDates::ToText(*cooldown) != _adWatchCooldown)
        faults = "The ad watch cooldown timespan was invalid and has been reset to a previous value.";
    const std::string ofSteps = BaseEventStepData::ValidateAll(BaseEventSteps());
    // The break goes in when both parts have text and the second doesn't begin with one itself.
    const bool needsBreak = !faults.empty() && !ofSteps.starts_with('\n') && !ofSteps.empty();
    return faults + (needsBreak ? "\n" : "") + ofSteps;
}

bool WatchAdsEventDataScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    rules.NeedIcon<WatchAdsEventRadialEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<WatchAdsEventDialog>("/_eventDialogKey", EventDialogKey());
    rules.NeedDialogIfAny<WatchAdsEventDialog>("/_startingDialogKey", StartingDialogKey());
    return EventDataWithSteps::RemoteConfigIsValid(rules);
}
}
