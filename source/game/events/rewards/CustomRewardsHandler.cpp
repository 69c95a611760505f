/*
 * Keeps the queue of skins that wait for the player as one text in the preferences. Each operation
 * reads the whole queue, and a change writes it back whole, so nothing is held in memory between
 * calls. PresentIdlePayout shows the first entry of an event and then takes it out.
 */
#include "CustomRewardsHandler.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/ui/pages/MainMenuInputController.h"

#include <algorithm>

namespace Common
{
namespace
{
constexpr int PageOfSkins = 3;

void Store(const CustomPayoutsSaveData& payouts)
{
    Preferences::SetText(CustomRewardsHandler::SAVED_IDLE_PAYOUTS_KEY, Json::Write(payouts));
}

// The iterator points into payouts, which must stay alive and unchanged while it is used.
auto FindFirst(CustomPayoutsSaveData& payouts, const std::string& eventID)
{
    return std::ranges::find(payouts.CustomRewards, eventID, &CustomPayoutItemSaveData::EventID);
}
}

CustomPayoutsSaveData CustomRewardsHandler::GetIdlePayouts()
{
    CustomPayoutsSaveData payouts;
    Json::Read(Preferences::GetText(SAVED_IDLE_PAYOUTS_KEY), payouts);
    return payouts;
}

void CustomRewardsHandler::SaveIdlePayout(const std::string& eventID, const EventRewardParameter& payoutParameter,
                                          const std::string& analyticsSource, const std::string& analyticsSubsource)
{
    // A skin needs all three names; if one is empty, the reward is logged and not stored.
    if (payoutParameter.IdleBusinessName.empty() || payoutParameter.IdleDecorationName.empty() ||
        payoutParameter.IdleSkinName.empty())
    {
        Log::Error("[CustomRewardHandler] The Idle reward you are trying to give is missing data!");
        return;
    }
    CustomPayoutsSaveData payouts = GetIdlePayouts();
    payouts.CustomRewards.push_back({eventID, payoutParameter, analyticsSource, analyticsSubsource});
    Store(payouts);
}

bool CustomRewardsHandler::HasIdlePayout(const std::string& eventID)
{
    CustomPayoutsSaveData payouts = GetIdlePayouts();
    // An empty ID counts as no event, even if an entry was stored with one.
    return !eventID.empty() && FindFirst(payouts, eventID) != payouts.CustomRewards.end();
}

void CustomRewardsHandler::PresentIdlePayout(const std::string& eventID)
{
    CustomPayoutsSaveData payouts = GetIdlePayouts();
    const auto payout = FindFirst(payouts, eventID);
    if (eventID.empty() || payout == payouts.CustomRewards.end())
        return;
    if (MainMenuInputController::Instance)
        MainMenuInputController::Instance->GoToPageImmediate(PageOfSkins);
    PresentIdleEventReward(payout->Reward, payout->AnalyticsSource, payout->AnalyticsSubsource);
    // Comes after the presentation, so a payout stays stored until it was shown. The queue is read
    // afresh, which keeps entries that were added meanwhile.
    RemoveIdlePayout(eventID);
}

// Takes out one entry only; an event with two payouts needs two calls.
void CustomRewardsHandler::RemoveIdlePayout(const std::string& eventID)
{
    CustomPayoutsSaveData payouts = GetIdlePayouts();
    if (const auto payout = FindFirst(payouts, eventID); payout != payouts.CustomRewards.end())
        payouts.CustomRewards.erase(payout);
    Store(payouts);
}
}
