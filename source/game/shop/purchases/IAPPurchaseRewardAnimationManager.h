#pragma once

#include "engine/world/Component.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/common/sound/SoundName.h"
#include "game/common/ui/pages/ClaimsMenu.h"

#include <vector>

namespace Common
{
class BaseEventRewardIcon;

// Shows on the main menu what a purchase or an event brought: coins burst into their counter, everything else appears and
// flies to where it is kept. The player owns it already.
class IAPPurchaseRewardAnimationManager : public Component, public ClaimsMenu
{
public:
    static inline Ref<IAPPurchaseRewardAnimationManager> Instance;

    Action<> OnCompleteAction; // runs once

    void AddRewardParameter(const EventRewardParameter& reward) { _rewardParameters.push_back(reward); }
    // What is added while something flies has its turn afterwards.
    void DistributeRewards();
    bool IsAnimatingReward() const { return _isAnimatingReward; }
    bool HasInput() const override { return IsAnimatingReward(); }

    void OnCreated() override { Instance = this; }

private:
    std::vector<Ref<Object>> _rewardSpawnPoints; // one for each icon; no more are shown
    SoundName _popUpSfx;
    float _delayAfterCoins = 0.8f;
    float _iconSpawnDelay = 0.2f;
    float _delayAfterSpawns = 0.4f;
    float _iconCollectDelay = 0.2f;

    std::vector<EventRewardParameter> _rewardParameters;
    std::vector<Ref<BaseEventRewardIcon>> _rewardIcons;
    bool _areCoinsFlying = false;
    bool _isAnimatingReward = false;

    Routine ShowRewards(std::vector<EventRewardParameter> rewards);
    Routine Fly(std::vector<EventRewardParameter> rewards);
    bool SendCoins(const std::vector<EventRewardParameter>& rewards);
    void OnCoinsLanded() { _areCoinsFlying = false; }
    void ShowIcon(const EventRewardParameter& reward);
    bool HasFlyingRewards() const;
    void OnFinish();

    FIELDS(_rewardSpawnPoints, _popUpSfx, _delayAfterCoins, _iconSpawnDelay, _delayAfterSpawns, _iconCollectDelay)
    WATCH(_isAnimatingReward)
};
}
