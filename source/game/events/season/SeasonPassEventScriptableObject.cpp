/*
 * Holds a season's settings and answers what follows from them: when it starts and ends, where the
 * pass is brought to mind, and whether the configuration can be used. Dates and spans are kept as
 * text, and HasValidSchedule has to accept them before the time getters run, since those throw on
 * text that can't be read. With a month given the times are worked out here, otherwise the base
 * class supplies them.
 */
#include "SeasonPassEventScriptableObject.h"

#include "PremiumPassUnlockDialog.h"
#include "SeasonPassEventDialog.h"
#include "SeasonPassEventPurchaseReminderDialog.h"
#include "SeasonPassEventRewardDialog.h"
#include "SeasonPassEventStartingDialog.h"

#include "game/events/EventDates.h"
#include "game/events/EventRules.h"
#include "game/events/icons/SeasonPassRadialEventIcon.h"

#include <fmt/format.h>

#include <algorithm>

namespace Common
{
namespace
{
constexpr int MostExtraLives = 100;

// The day comes first: "03/2025" and "10:00 AM" become "01/03/2025 10:00 AM". Text that can't be
// read gives an empty result.
std::optional<DateTime> ReadStart(const std::string& month, const std::string& time)
{
    return EventDates::FromConfigured("01/" + month + " " + time);
}
}

bool SeasonPassEventStepData::HasVipDecoration() const
{
    return std::ranges::find(_vipStepRewards, EventRewardType::IdleSkin, &EventRewardParameter::EventReward) !=
           _vipStepRewards.end();
}

std::string SeasonPassEventStepData::Validate(const std::string& childIndex) const
{
    return BaseEventStepData::Validate(childIndex) +
           (_vipStepRewards.empty() ? "\nThe paid reward at index [" + childIndex + "] has no rewards!" : "");
}

void SeasonPassEventScriptableObject::Awake(const std::string& name)
{
    // Only data without an event ID gets this place; later settings are not overwritten.
    if (_eventID.empty())
    {
        _iconLocation = Common::IconLocation::RIGHT;
        _preferredIconSlot = 0;
    }
    BaseEventDataScriptableObject::Awake(name);
}

TimeSpan SeasonPassEventScriptableObject::GetAutoExpireTime() const
{
    return EventDates::SpanFromText(_autoExpireTime).value();
}

std::vector<int> SeasonPassEventScriptableObject::PurchaseVipReminderMilestones() const
{
    std::vector<int> milestones;
    // The last step is kept out of the search and added afterwards, so it appears once even if it
    // has a skin. Skins at 4, 9 and 15 with 29 as the last step give 4, 9 and 29; without skins
    // only 29 remains.
    for (int step = 0; step < GetFinalStepIndex() && milestones.size() < 2; ++step)
        if (_eventSteps[static_cast<std::size_t>(step)].HasVipDecoration())
            milestones.push_back(step);
    milestones.push_back(GetFinalStepIndex());
    return milestones;
}

// The looping ones follow the last.
std::string SeasonPassEventScriptableObject::DescribeStep(int index) const
{
    return EventDataWithSteps::DescribeStep(index) + (index == GetFinalStepIndex() ? Json::Write(_loopingSteps) : "");
}

IdleSkinLocation SeasonPassEventScriptableObject::GetMiddleCharacterLocation() const
{
    // The first match in the order of the list wins; neither of the two places is preferred.
    if (_idleSkins)
        for (const SeasonPassIdleSkinSkinningData& skin : *_idleSkins)
            for (const IdleSkinLocation location : skin.SkinLocations)
                if (location == IdleSkinLocation::STARTING_DIALOG_CENTER ||
                    location == IdleSkinLocation::STARTING_DIALOG_BEHIND)
                    return location;
    return IdleSkinLocation::NONE;
}

// The schedule

bool SeasonPassEventScriptableObject::HasValidSchedule() const
{
    // The waiting time is needed with or without a month, so it is checked in both cases.
    return EventDates::SpanFromText(_autoExpireTime) &&
           (HasMonth() ? ReadStart(_startingDate, _startingTimeUTC).has_value()
                       : BaseEventDataScriptableObject::HasValidSchedule());
}

DateTime SeasonPassEventScriptableObject::GetCurrentStartTime() const
{
    if (!HasMonth())
        return BaseEventDataScriptableObject::GetCurrentStartTime();
    const DateTime first = ReadStart(_startingDate, _startingTimeUTC).value();
    const DateTime now = EventDates::Now();
    // A season that doesn't repeat keeps its first start even when that is long past.
    if (!_repeatMonthlyIndefinitely || now < first)
        return first;
    // On the first of a month the last season goes on until the hour at which the next begins.
    const DateTime::Parts begin = first.GetParts();
    // The time from the month's beginning to the start. With a start at 10:00, 09:00 on 1 May less
    // ten hours falls on 30 April, so the season of 1 April still runs; from 10:00 on it is that
    // of 1 May.
    const TimeSpan hour = first - DateTime::At(begin.Year, begin.Month);
    const DateTime::Parts month = (now - hour).GetParts();
    return DateTime::At(month.Year, month.Month) + hour;
}

DateTime SeasonPassEventScriptableObject::GetCurrentEndTime() const
{
    if (!HasMonth())
        return BaseEventDataScriptableObject::GetCurrentEndTime();
    const DateTime::Parts start = GetCurrentStartTime().GetParts();
    // December carries into the next year: 12 / 12 adds one year and 12 % 12 + 1 gives January.
    // November adds none and gives 12.
    const DateTime next =
        DateTime::At(start.Year + start.Month / 12, start.Month % 12 + 1, 1, start.Hour, start.Minute);
    // A second short of the next start, so that two seasons in a row don't overlap: 10:00:00
    // becomes 09:59:59.
    return next - TimeSpan::FromSeconds(1);
}

// Checks

std::string SeasonPassEventScriptableObject::GetFault() const
{
    // The looping track never runs out of steps, so each has to cost points; a goal of zero would
    // be met by none.
    for (const SeasonPassEventStepData& step : _loopingSteps)
        if (step.StepGoal() <= 0)
            return "it has a looping step without a goal";
    for (const auto* steps : {&_eventSteps, &_loopingSteps})
        for (const SeasonPassEventStepData& step : *steps)
            for (const auto* rewards : {&step.StepRewards(), &step.VipStepRewards()})
                for (const EventRewardParameter& reward : *rewards)
                    if (!reward.CanBePaid())
                        return "it has a reward that can't be paid";
    return EventDataWithGoal::GetFault();
}

bool SeasonPassEventScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    // The results of these checks are not looked at here; each one tells rules the path of its
    // setting, and the base class gives the answer at the end.
    rules.NeedIcon<SeasonPassRadialEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<SeasonPassEventDialog>("/_eventDialogKey", EventDialogKey());
    rules.NeedDialogIfAny<SeasonPassEventStartingDialog>("/_startingDialogKey", StartingDialogKey());
    rules.NeedProduct("/_vipPassProductID", _vipPassProductID, IapID());
    rules.Need(0 <= _extraMaxLives && _extraMaxLives <= MostExtraLives, "/_extraMaxLives",
               fmt::format("a pass brings from 0 to {} lives", MostExtraLives));
    rules.NeedDialog<PremiumPassUnlockDialog>("/_premiumPassUnlockDialogKey", _premiumPassUnlockDialogKey);
    rules.NeedDialog<SeasonPassEventRewardDialog>("/_rewardClaimDialogKey", _rewardClaimDialogKey);
    rules.NeedDialogIfAny<SeasonPassEventPurchaseReminderDialog>("/_purchaseReminderDialogKey",
                                                                 _purchaseReminderDialogKey);
    rules.NeedDialogIfAny<SeasonPassEventDialog>("/_seasonCollectionConversionDialogKey",
                                                 _seasonCollectionConversionDialogKey);
    for (std::size_t step = 0; step < _eventSteps.size(); ++step)
        rules.NeedRewards(fmt::format("/_eventSteps/{}/_vipStepRewards", step), _eventSteps[step].VipStepRewards());
    // Looping rewards are read from the common list, not the paid one, although the pass is needed
    // for them; GetRewards of the organizer does the same.
    for (std::size_t step = 0; step < _loopingSteps.size(); ++step)
        rules.NeedRewards(fmt::format("/_loopingSteps/{}/_stepRewards", step), _loopingSteps[step].StepRewards());
    return EventDataWithSteps::RemoteConfigIsValid(rules);
}
}
