/*
 * Finds the template for a reward or a chest and makes an icon from it. Rewards are matched by
 * their class and chests by their type. A failed search is logged and gives null, so callers have
 * to test what they get.
 */
#include "RewardsManager.h"

#include "RewardIcon.h"

#include "game/common/singletons/BecomeInstance.h"

#include <algorithm>

REGISTER_COMPONENT(Common::RewardsManager)

namespace Common
{
const Template* RewardIcons::GetRewardIcon(const Reward& reward) const
{
    // Empty entries and templates without a RewardIcon at their root are passed over. The typeid
    // is that of the actual object, so a derived class does not match the icon of its base.
    for (const Asset<Template>& icon : _icons)
        if (const RewardIcon* found = icon ? icon->GetRoot().Get<RewardIcon>() : nullptr;
            found && found->GetRewardType() == typeid(reward))
            return icon.Get();
    return nullptr;
}

const Template* ChestIcons::GetChestPrefab(ChestType chestType) const
{
    const auto info = std::ranges::find(_chestIconInfos, chestType, &ChestIconInfo::ChestType);
    if (info != _chestIconInfos.end())
        return info->Prefab.Get();
    Log::Error("Cannot find chest icon for: {}", NameOf(chestType));
    return nullptr;
}

void RewardsManager::OnCreated()
{
    BecomeInstance(Instance, *this);
}

RewardIcon* RewardsManager::CreateChestIcon(ChestType chestType) const
{
    const Template* icon = _chestIcons ? _chestIcons->GetChestPrefab(chestType) : nullptr;
    // Init is not called, as there is no reward to show, just a type of chest.
    return icon ? Object::Create(*icon).Get<RewardIcon>() : nullptr;
}

RewardIcon* RewardsManager::CreateRewardIcon(const Reward* reward) const
{
    if (!reward)
    {
        Log::Error("No reward in reward group");
        return nullptr;
    }
    const Template* prefab = _rewardIcons ? _rewardIcons->GetRewardIcon(*reward) : nullptr;
    if (!prefab)
    {
        Log::Error("There is no icon for a {}", reward->GetRewardType());
        return nullptr;
    }
    // GetRewardIcon picks only templates with a RewardIcon at the root, so the new object has one
    // too.
    RewardIcon* icon = Object::Create(*prefab).Get<RewardIcon>();
    icon->Init(*reward);
    return icon;
}
}
