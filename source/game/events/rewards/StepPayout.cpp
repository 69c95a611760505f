#include "StepPayout.h"

#include "GiveReward.h"

#include "game/backend/CloudServiceHandler.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/events/BaseEventDataScriptableObject.h"
#include "game/events/BaseEventSaveData.h"
#include "game/events/manager/EventManager.h"

#include <fmt/format.h>

namespace Common
{
void StepPayout::Pay(int stepIndex, const BaseEventDataScriptableObject& eventData, BaseEventSaveData& progress,
                     const Origin& origin)
{
    if (std::exchange(progress.BaseEventGoalProgress()[stepIndex].StepRewardGiven, true))
        return;
    _stepsPresentingRewards.push_back(stepIndex);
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
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEventEventMilestoneComplete(analyticsID, stepIndex);
}

std::vector<EventRewardParameter> StepPayout::TakeRewards(const BaseEventDataScriptableObject& eventData)
{
    std::vector<EventRewardParameter> rewards;
    for (const int index : std::exchange(_stepsPresentingRewards, {}))
    {
        const auto& ofStep = eventData.BaseEventSteps()[index].StepRewards();
        rewards.insert(rewards.end(), ofStep.begin(), ofStep.end());
    }
    return rewards;
}

Task<> StepPayout::SaveToCloud()
{
    if (!CloudServiceHandler::Instance || !CloudServiceHandler::Instance->CloudIOService)
        co_return;
    const ICloudIOService::Keys keys{"STATS", EventManager::SUBSCRIBER_KEY};
    co_await CloudServiceHandler::Instance->CloudIOService->SaveDataBySubscriberKeysAsync(keys, true, false, true);
}
}
