/*
 * Reads a sale's texts into time spans, names the goods of a product and checks the settings.
 * Reading is lenient and checking is strict: ReadSpan always comes back with some span, while
 * IsSpan also turns down a text that parses but is spelled differently. The organizer asks for
 * intervals and durations through the Formatted getters. The initial offer adds a duration of its
 * own and starts at the moment it is asked.
 */
#include "IAPSaleEventDataScriptableObject.h"

#include "game/events/EventDates.h"
#include "game/events/EventRules.h"
#include "game/events/dialogs/IAPSaleEventDialog.h"
#include "game/events/icons/SimpleEventIcon.h"

#include <fmt/ranges.h>

namespace Common
{
namespace
{
// The span is written out again and compared, so only the spelling that ToText itself uses passes.
bool IsSpan(const std::string& text)
{
    const auto span = EventDates::SpanFromText(text);
    return span && EventDates::ToText(*span) == text;
}

// Tries the text, then the fallback, then takes one day. A bad setting therefore never stops the
// event.
TimeSpan ReadSpan(const std::string& text, const std::string& fallback)
{
    return EventDates::SpanFromText(text).value_or(EventDates::SpanFromText(fallback).value_or(TimeSpan::FromDays(1)));
}
}

IAPSaleEventDataScriptableObject::IAPSaleEventDataScriptableObject()
{
    _iconLocation = Common::IconLocation::LEFT;
    _preferredIconSlot = 1;
}

// The index must lie below NumPopupIntervals(); at() throws beyond that.
TimeSpan IAPSaleEventDataScriptableObject::GetPopupIntervalFormatted(int index) const
{
    return ReadSpan(_popupIntervals.at(static_cast<std::size_t>(index)), _defaultPopupInterval);
}

TimeSpan IAPSaleEventDataScriptableObject::GetActiveDurationFormatted() const
{
    return ReadSpan(_activeDuration, _lastActiveDuration);
}

// Joins the goods of all steps with this product, as the organizer's GiveRewards goes through all
// of them too. An unknown product gives an empty list.
std::vector<EventRewardParameter> IAPSaleEventDataScriptableObject::GetGoods(const std::string& productID) const
{
    std::vector<EventRewardParameter> goods;
    for (const IAPEventStepData& step : _eventSteps)
        if (step.ProductID == productID)
            goods.insert(goods.end(), step.StepRewards().begin(), step.StepRewards().end());
    return goods;
}

std::string IAPSaleEventDataScriptableObject::ValidateChildItems() const
{
    std::vector<std::string> faults;
    if (_useSeparateActiveDuration && !IsSpan(_activeDuration))
        faults.emplace_back("The active duration was invalid and has been reset to a previous value.");
    for (std::size_t index = 0; index < _popupIntervals.size(); ++index)
        if (!IsSpan(_popupIntervals[index]))
            faults.push_back(fmt::format(
                "The popup interval at Element {} was invalid and has been reset to the default value.", index));
    return fmt::format("{}", fmt::join(faults, "\n"));
}

bool IAPSaleEventDataScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    rules.NeedIcon<SimpleEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<IAPSaleEventDialog>("/_eventDialogKey", EventDialogKey());
    rules.NeedDialogIfAny<IAPSaleEventDialog>("/_startingDialogKey", StartingDialogKey());
    IAPEventStepData::CheckProducts(_eventSteps, IapID(), rules);
    return EventDataWithSteps::RemoteConfigIsValid(rules);
}

IAPInitialOfferEventDataScriptableObject::IAPInitialOfferEventDataScriptableObject()
{
    _preferredIconSlot = 3;
}

// A later moment at each call: take it once and derive the end from that same start.
DateTime IAPInitialOfferEventDataScriptableObject::GetCurrentStartTime() const
{
    return EventDates::Now();
}

TimeSpan IAPInitialOfferEventDataScriptableObject::GetDurationFormatted() const
{
    return ReadSpan(_eventDuration, _lastEventDuration);
}

std::string IAPInitialOfferEventDataScriptableObject::ValidateChildItems() const
{
    return IsSpan(_eventDuration) ? "" : "The event duration was invalid and has been reset to a previous value.";
}
}
