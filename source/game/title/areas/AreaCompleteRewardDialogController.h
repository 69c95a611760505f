#pragma once

#include "AreaCompleteInfos.h"

#include "engine/world/Template.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Animator;
class AreaCompleteCurrency;
class AreaCompleteItem;

namespace Common
{
class RewardItemUI;
}

// The chest of a completed area. A tap opens it and pays; a second tap lets everything fly to where it is kept.
class AreaCompleteRewardDialogController : public Common::BasePopupDialogController
{
public:
    // Also the numbers of the animator's states, and its triggers.
    enum class AnimationState
    {
        None,
        ShowChest,
        ClosedIdleChest,
        OpenChest,
        OpenChestIdle,
        HideChest,
        GiveReward,
        RewardDone
    };

    void OpenDialog() override;
    void OpenChest();
    void HideChest();
    void PlaySound(const std::string& id); // at moments that the animation knows

    void OnCreated() override;
    void Update() override;

private:
    Ref<Animator> _areaCompleteRewardAnimator;
    Ref<Object> _rewardsParent; // its children with a "RewardVisualParent" are the slots
    Asset<AreaCompleteInfos> _areaCompleteInfos;
    Asset<Template> _currencyPrefab;
    Asset<Template> _boosterOrPowerupPrefab;

    std::vector<Ref<AreaCompleteItem>> _areaCompleteItems;
    std::vector<Ref<AreaCompleteCurrency>> _areaCompleteCurrencies;
    int _coinReward = 0;
    int _idleCashReward = 0;
    AnimationState _animationState = AnimationState::None;
    std::vector<Ref<Common::RewardItemUI>> _rewards; // on their way
    bool _areCoinsFlying = false;
    RoutineHandle _giving;

    void Enter(AnimationState state);
    void Grant(const AreaCompleteInfo& info, int area);
    void FillSlots(const std::vector<RewardInfo>& rewards);
    void FillSlot(Object& slot, Object& parent, const RewardInfo& reward);
    void EnterOpenChestIdle();
    void GiveRewards();
    Routine SendRewards();
    void SendCoins(AreaCompleteItem& item);
    void OnCoinsLanded();
    void OnRewardDone();

    FIELDS_OF(Common::BasePopupDialogController, _areaCompleteRewardAnimator, _rewardsParent, _areaCompleteInfos,
              _currencyPrefab, _boosterOrPowerupPrefab)
    WATCH(_animationState, _coinReward)
    OPERATIONS_OF(Common::BasePopupDialogController, OpenChest, HideChest, PlaySound)
};
NAMES(AreaCompleteRewardDialogController::AnimationState, None, ShowChest, ClosedIdleChest, OpenChest, OpenChestIdle,
      HideChest, GiveReward, RewardDone)
