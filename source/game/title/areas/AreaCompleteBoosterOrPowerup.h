#pragma once

#include "AreaCompleteItem.h"

namespace Common
{
class RewardItemUI;
}

// A booster or powerup from the chest: one of the pictures below its two parents, by number from 1.
class AreaCompleteBoosterOrPowerup : public AreaCompleteItem
{
public:
    void Init(Common::RewardType rewardType, int numKey);
    Common::RewardItemUI* GetRewardUI() const; // lets it fly to where it is kept

private:
    Ref<Object> _boosterVisualParent;
    Ref<Object> _powerupVisualParent;
    int _numKey = 0;
    Ref<Object> _currVisual;

    FIELDS_OF(AreaCompleteItem, _boosterVisualParent, _powerupVisualParent)
};
