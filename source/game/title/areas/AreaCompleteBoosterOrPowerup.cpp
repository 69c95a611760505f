/*
 * Shows one booster or powerup from the chest and later sends it off as a flying reward. Init
 * picks the picture by number and remembers it; GetRewardUI starts the flight at the slot's
 * position, so SetMaster must have been called before.
 */
#include "AreaCompleteBoosterOrPowerup.h"

#include "game/common/progression/StatDescriptions.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/menu/rewards/BoostRewardItemUI.h"
#include "game/menu/rewards/RewardUIManager.h"

REGISTER_COMPONENT(AreaCompleteBoosterOrPowerup)

void AreaCompleteBoosterOrPowerup::Init(Common::RewardType rewardType, int numKey)
{
    RewardType = rewardType;
    _numKey = numKey;
    const bool isPowerup = rewardType == Common::RewardType::POWERUP;
    const bool isBooster = rewardType == Common::RewardType::BOOST;
    _boosterVisualParent->SetActive(isBooster);
    _powerupVisualParent->SetActive(isPowerup);
    // Any other type leaves both parents hidden.
    if (!isPowerup && !isBooster)
        return;
    GetObject().Name = (isPowerup ? "Powerup" : "Booster") + std::to_string(numKey) + "Reward";
    for (Object* picture : (isPowerup ? _powerupVisualParent : _boosterVisualParent)->GetChildren())
    {
        // Sibling indexes count from 0 and rewards from 1, so number 3 shows the child at index 2.
        const bool isMeant = picture->GetSiblingIndex() + 1 == numKey;
        picture->SetActive(isMeant);
        if (isMeant)
            _currVisual = picture;
    }
}

Common::RewardItemUI* AreaCompleteBoosterOrPowerup::GetRewardUI() const
{
    Action<> landed;
    if (Common::MainMenuMetaController* menu = Common::MainMenuMetaController::Instance)
        landed.Add(menu, &Common::MainMenuMetaController::FlourishLevelButton);
    // The manager is used without a test; GiveRewards checks for it before any item is sent.
    Common::RewardItemUI* item = Common::RewardUIManager::Instance->SpawnReward(
        Common::StatDescriptions::DEFAULT_REWARDS_KEY, RewardType, 1, _numKey, GetPosition(), std::move(landed));
    if (auto* booster = dynamic_cast<Common::BoostRewardItemUI*>(item); booster && _currVisual)
        booster->TiltImage(_currVisual->GetRotation());
    return item;
}
