/*
 * Plays the animations that bring rewards to their counters. GetAnimation picks the template for a
 * reward's class; Run on a copy of it hands the work to RewardUIManager, whose callbacks later
 * finish the animation. Coins finish through OnCoinCollect, infinite lives through the shared
 * completion.
 */
#include "RewardAnimation.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/common/ui/particles/MenuFlourishes.h"
#include "RewardItemUI.h"
#include "RewardUIManager.h"

REGISTER_COMPONENT(Common::CoinRewardAnimation)
REGISTER_COMPONENT(Common::LivesRewardAnimation)
REGISTER_COMPONENT(Common::InfiniteLivesRewardAnimation)
REGISTER_COMPONENT(Common::RewardAnimationsManager)

namespace Common
{
Action<> RewardAnimation::MakeCompletion()
{
    Action<> completion;
    completion.Add(this, &RewardAnimation::OnComplete);
    return completion;
}

void RewardAnimation::OnComplete()
{
    GetObject().Destroy();
    if (MenuFlourishes::Instance)
        MenuFlourishes::Instance->ShowFlourish(0);
}

void CoinRewardAnimation::Run(const Reward& reward, const std::string& key, Object* parent)
{
    // The cast is unchecked: it relies on the animation having been chosen by GetRewardType.
    const int quantity = static_cast<const CoinsReward&>(reward).Quantity;
    Action<int> onCoinCollect;
    onCoinCollect.Add(this, &CoinRewardAnimation::OnCoinCollect);
    RewardUIManager::Instance->SpawnCoinReward(key, quantity, std::move(onCoinCollect), {}, {}, parent, true);
    // Holds the quantity in the cache until a collected coin clears it in OnCoinCollect.
    ProgressionHandler::Instance()->AddToCoinCache(quantity);
}

void CoinRewardAnimation::OnCoinCollect(int amount)
{
    GetObject().Destroy();
    ProgressionHandler::Instance()->ClearCoinCache();
    if (MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->AddToCoinText(amount, false);
    ProgressionHandler::Instance()->OnCoinAnimationComplete(amount);
}

void InfiniteLivesRewardAnimation::Run(const Reward& reward, const std::string& key, Object* parent)
{
    const int minutes = static_cast<const InfiniteLivesReward&>(reward).GetMinutes();
    // The minutes travel as the amount, and without a position the item starts at its parent's.
    RewardUIManager::Instance->SpawnReward(key, RewardType::LIVES, minutes, {}, parent, MakeCompletion(), false);
}

const Template* AllRewardAnimations::GetAnimation(const Reward& reward) const
{
    // Compares the reward's dynamic class, so a class derived from CoinsReward doesn't get the
    // coin animation. Empty entries and templates without a RewardAnimation are passed over.
    for (const Asset<Template>& animation : Animations)
        if (const RewardAnimation* found = animation ? animation->GetRoot().Get<RewardAnimation>() : nullptr;
            found && found->GetRewardType() == typeid(reward))
            return animation.Get();
    return nullptr;
}

void RewardAnimationsManager::OnCreated()
{
    BecomeInstance(Instance, *this);
}
}
