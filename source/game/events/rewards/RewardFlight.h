#pragma once

#include "game/events/manager/EventDialogFactory.h"

namespace Common
{
class BaseEventRewardIcon;

// The way of a reward from where it was shown to where the player will find it. Coins have their own; see
// MainMenuMetaController::FlyCoins.
class RewardFlight
{
public:
    // What is kept nowhere on this page just fades. Either way the icon is gone in the end.
    static void Send(BaseEventRewardIcon& icon, const std::vector<EventRewardTypeFlyToInfo>& destinations);

private:
    static void Land(const EventRewardParameter& reward);
};
}
