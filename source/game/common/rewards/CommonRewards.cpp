/*
 * Says for each common reward how it is shown and how it reaches the player.
 * GetEventRewardParameter gives the picture's type and amount, while Purchase changes the record
 * through ProgressionHandler, which must exist by then. A chest has no goods of its own and passes
 * Purchase on to its contents.
 */
#include "CommonRewards.h"

#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"

#include <stdexcept>

namespace Common
{
namespace
{
using Known = SubclassConverter<Reward>;
// Joined by &&, so an Add that returns false keeps the ones after it from running.
AT_START(Known::Add<CoinsReward>(CoinsReward::REWARD_TYPE) &&
         Known::Add<ExtraMaxLivesReward>(ExtraMaxLivesReward::REWARD_TYPE) &&
         Known::Add<LivesReward>(LivesReward::REWARD_TYPE) &&
         Known::Add<InfiniteLivesReward>(InfiniteLivesReward::REWARD_TYPE) &&
         Known::Add<ChestReward>(ChestReward::REWARD_TYPE));
}

std::optional<EventRewardParameter> CoinsReward::GetEventRewardParameter() const
{
    return EventRewardParameter(EventRewardType::Coins, Quantity);
}

void CoinsReward::Purchase(const std::string& source, const std::string& subsource)
{
    // The order changes here: subsource goes first and source last.
    ProgressionHandler::Instance()->AddCoins(subsource, Quantity, source);
}

std::optional<EventRewardParameter> ExtraMaxLivesReward::GetEventRewardParameter() const
{
    return EventRewardParameter(EventRewardType::ExtraMaxLives, Quantity);
}

void ExtraMaxLivesReward::Purchase(const std::string&, const std::string&)
{
    throw std::logic_error("ExtraMaxLivesReward Purchase is not implemented");
}

std::optional<EventRewardParameter> LivesReward::GetEventRewardParameter() const
{
    return EventRewardParameter(EventRewardType::Lives, Quantity);
}

bool LivesReward::SameAsInternal(const Reward& other) const
{
    // The cast is unchecked, so the caller must have made sure that other is a LivesReward.
    return Quantity == static_cast<const LivesReward&>(other).Quantity;
}

void LivesReward::Purchase(const std::string& source, const std::string& subsource)
{
    ProgressionHandler::Instance()->UpdateLives(subsource, Quantity, source);
}

std::optional<EventRewardParameter> InfiniteLivesReward::GetEventRewardParameter() const
{
    return EventRewardParameter(EventRewardType::InfiniteLives, GetMinutes());
}

bool InfiniteLivesReward::SameAsInternal(const Reward& other) const
{
    return TimeSpan.SameAs(static_cast<const InfiniteLivesReward&>(other).TimeSpan);
}

void InfiniteLivesReward::Purchase(const std::string&, const std::string&)
{
    // The end time is set first, so that UpdateState finds the new one.
    ProgressionHandler::Instance()->SetInfiniteEndTime(StatDescriptions::INFINITE_LIVES_END_TIME, GetMinutes());
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState(); // without a flourish: the reward's own picture shows it
}

ChestReward::ChestReward(ChestType chestType, Rewards includedRewards)
    : _chestType(chestType), _includedRewards(std::move(includedRewards))
{
}

void ChestReward::Purchase(const std::string& source, const std::string& subsource)
{
    // Goes in list order, and a chest within a chest works the same way. An ExtraMaxLivesReward
    // does not belong in here: its Purchase throws, and the rewards after it would be left out.
    for (const std::shared_ptr<Reward>& reward : _includedRewards)
        reward->Purchase(source, subsource);
}
}
