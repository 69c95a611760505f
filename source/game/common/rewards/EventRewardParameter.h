#pragma once

#include "engine/core/Fields.h"

#include <string>
#include <vector>

namespace Common
{
// The numbers are stored in saved events. A new one is handed out by GiveReward, has an icon in
// content/settings/EventRewardIcons.json, and flies to a place in _rewardFlyToInfos of the MainMenuScene.
enum class EventRewardType
{
    None,
    Coins,
    Lives,
    InfiniteLives,
    Rockets,
    InfiniteRockets,
    Bombs,
    InfiniteBombs,
    DiscoBalls,
    InfiniteDiscoBalls,
    Hammers,
    HorizontalSweepers,
    VerticalSweepers,
    Shufflers,
    x2Multiplier,
    GreenCash,
    IdleSkin,
    Custom,
    ExtraMaxLives,
    Currency_3
};
NAMES(EventRewardType, None, Coins, Lives, InfiniteLives, Rockets, InfiniteRockets, Bombs, InfiniteBombs, DiscoBalls,
      InfiniteDiscoBalls, Hammers, HorizontalSweepers, VerticalSweepers, Shufflers, x2Multiplier, GreenCash, IdleSkin,
      Custom, ExtraMaxLives, Currency_3)

// One reward, as events and purchases list it and as dialogs and icons show it. GiveReward hands it out.
struct EventRewardParameter
{
    EventRewardType EventReward = EventRewardType::Coins;
    std::string CustomReward;
    std::string IdleBusinessName; // these three name a skin
    std::string IdleDecorationName;
    std::string IdleSkinName;
    int RewardQuantity = 1; // minutes for what is timed
    bool ShowFromPromo = false;
    bool IsInChest = false;
    bool IsChasePrize = false; // the great one of a collection event
    FIELDS(EventReward, CustomReward, IdleBusinessName, IdleDecorationName, IdleSkinName, RewardQuantity, ShowFromPromo,
           IsInChest, IsChasePrize)

    EventRewardParameter() = default;
    EventRewardParameter(EventRewardType type, int quantity) : EventReward(type), RewardQuantity(quantity) {}

    EventRewardParameter Clone() const { return *this; }
    bool CanBePaid() const; // a description from afar may be anything
    bool RewardTypeIsInfinite() const;
    bool RewardIsAlwaysSingular() const { return EventReward == EventRewardType::x2Multiplier; }
    std::string GetIdleSkinNameFormatted() const;
};

// For lists that show each kind of reward once; skins stay apart.
void AddUp(std::vector<EventRewardParameter>& rewards, const std::vector<EventRewardParameter>& more);
}
