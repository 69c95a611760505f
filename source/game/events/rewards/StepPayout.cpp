/*
 * Pays the rewards of an event step once and remembers them. Pay marks the step in the saved
 * progress, works out the source for the records, gives each reward through GiveReward and keeps
 * the list both by step and for presentation. Goods set beforehand with SetOrdered replace the
 * rewards of a step that is not free.
 */
#include "StepPayout.h"

#include "GiveReward.h"

#include "game/common/analytics/AnalyticsManager.h"
#include "game/events/BaseEventDataScriptableObject.h"
#include "game/events/BaseEventSaveData.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>
#include <fmt/format.h>

namespace Common
{
void StepPayout::SetOrdered(const std::vector<EventRewardParameter>& goods)
{
    // An empty list counts as no order, so steps then pay their own rewards.
    _ordered = goods.empty() ? std::nullopt : std::optional(goods);
}

std::vector<EventRewardParameter> StepPayout::GetPaid(int stepIndex) const
{
    const auto paid = _paid.find(stepIndex);
    return paid == _paid.end() ? std::vector<EventRewardParameter>() : paid->second;
}

void StepPayout::Pay(int stepIndex, const BaseEventDataScriptableObject& eventData, BaseEventSaveData& progress,
                     const Origin& origin)
{
    // The flag is set before anything is given, and its old value ends a repeated call for the
    // same step.
    if (std::exchange(progress.BaseEventGoalProgress()[stepIndex].StepRewardGiven, true))
        return;
    const BaseEventStepData& step = eventData.BaseEventSteps()[stepIndex];
    const std::string& analyticsID = eventData.AnalyticsID();
    std::string source = "store";
    std::string subsource = origin.ProductID;
    if (step.IsFreeReward())
    {
        source = "event";
        subsource = fmt::format("event{}_step{}", analyticsID, stepIndex);
    }
    // Source and subsource are overridden separately: a free step 2 with analytics ID "7" keeps
    // "event7_step2" when only the source is given.
    if (!origin.Source.empty())
        source = origin.Source;
    if (!origin.Subsource.empty())
        subsource = origin.Subsource;
    // The order is used up but stays present as an empty list, so a second step that is not free
    // gets nothing until SetOrdered is called again.
    const std::vector<EventRewardParameter> rewards =
        _ordered && !step.IsFreeReward() ? std::exchange(*_ordered, {}) : step.StepRewards();
    for (const EventRewardParameter& reward : rewards)
        GiveReward::Give(reward, reward.EventReward == EventRewardType::IdleSkin ? "eventReward" : source, subsource);
    _paid[stepIndex] = rewards;
    std::ranges::copy(rewards, std::back_inserter(_rewardsToPresent));
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEventEventMilestoneComplete(analyticsID, stepIndex);
}
}
