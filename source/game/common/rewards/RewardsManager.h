/*
 * Holds the lists that map rewards and chests to icon templates, and the component that creates
 * icons from them. The lists are settings assets, and the component refers to one of each.
 */
#pragma once

#include "CommonRewards.h"
#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
class RewardIcon;

struct RewardIcons
{
    // The order matters when two templates are for the same class: the earlier one wins.
    std::vector<Asset<Template>> _icons;
    FIELDS(_icons)

    const Template* GetRewardIcon(const Reward& reward) const; // the first for exactly its class
};

struct ChestIconInfo
{
    // The key of the entry; the first entry with a given type is used.
    Common::ChestType ChestType = Common::ChestType::NONE;
    Asset<Template> Prefab;
    FIELDS(ChestType, Prefab)
};

struct ChestIcons
{
    std::vector<ChestIconInfo> _chestIconInfos;
    FIELDS(_chestIconInfos)

    const Template* GetChestPrefab(ChestType chestType) const;
};
}
SETTINGS_ASSET(Common::RewardIcons)
SETTINGS_ASSET(Common::ChestIcons)

namespace Common
{
// Makes the icons of rewards; none when there is no template for one.
class RewardsManager : public Component
{
public:
    static inline Ref<RewardsManager> Instance;

    RewardIcon* CreateChestIcon(ChestType chestType) const;
    // A null reward is logged and gives null.
    RewardIcon* CreateRewardIcon(const Reward* reward) const;

    void OnCreated() override;

private:
    Asset<ChestIcons> _chestIcons;
    Asset<RewardIcons> _rewardIcons;

    FIELDS(_chestIcons, _rewardIcons)
};
}
