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
void StepPayout::Pay(int stepIndex, const BaseEventDataScriptableObject& eventData, BaseEventSaveData& progress,
                     const Origin& origin)
{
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
    if (!origin.Source.empty())
        source = origin.Source;
    if (!origin.Subsource.empty())
        subsource = origin.Subsource;
    for (const EventRewardParameter& reward : step.StepRewards())
        GiveReward::Give(reward, reward.EventReward == EventRewardType::IdleSkin ? "eventReward" : source, subsource);
    std::ranges::copy(step.StepRewards(), std::back_inserter(_rewardsToPresent));
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEventEventMilestoneComplete(analyticsID, stepIndex);
}
}
