#pragma once

#include "IAPEventOffer.h"

#include "engine/interface/TextName.h"
#include "engine/world/Component.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/common/sound/SoundName.h"

class Animator;
class Image;

namespace Common
{
class AnimatorStateHandler;
class DingDongContainer_UI;
class IAPTreasureEventOrganizer;

// One step of a treasure. Only the one in front can be taken; it shows what it gave, shrinks, and makes room.
class IAPTreasureEventItemPanel : public Component, public IAPEventOffer
{
public:
    static constexpr int SHRINK_ANIMATOR_STATE = 0;
    static inline const std::string HIDE_PANEL_TRIGGER = "HidePanel";
    static inline const std::string SCALE_IN_PANEL_TRIGGER = "ScaleInPanel";
    static inline const std::string TWO_STEPS_AWAY_TRIGGER = "TwoStepsAway";
    static inline const std::string ONE_STEP_AWAY_TRIGGER = "OneStepAway";
    static inline const std::string ACTIVE_TRIGGER = "Active";
    static inline const std::string CLAIM_PRIZES_TRIGGER = "ClaimPrizes";
    static inline const std::string SCALE_OUT_PANEL_TRIGGER = "ScaleOutPanel";

    // Its place counts from 0, the front. The first action runs when it was taken, the second when it makes room.
    void SetUpEventItemPanel(const std::string& eventID, int step, int activeIndex, const Action<>& onStepSuccess,
                             const Action<>& onStepComplete);
    void UpdateActiveState(); // one place forward
    void ScaleInPanel();

    void ClaimReward();
    void AdViewCallback(const std::string& adId, bool success);
    void StartRewardClaim_Free();
    void ScaleOutPanel();
    void DestroyPanel() { GetObject().Destroy(); }

private:
    Ref<Animator> _itemPanelAnimator; // on its own object, as the next one, unless others are given
    Ref<AnimatorStateHandler> _animatorHandler;
    Ref<Object> _rewardParent;                                  // a row
    std::vector<Ref<DingDongContainer_UI>> _dingDongContainers; // over the icons in it
    SoundName _dingDongSFX;
    SoundName _panelCloseSFX;
    TextName<"events"> _freeText;
    Ref<Image> _videoAdImage; // instead of a price
    bool _displayVideoAd = false;
    int _activeIndex = -1;
    int _step = 0;
    std::vector<EventRewardParameter> _stepRewards;
    Action<> _onStepSuccess;

    IAPTreasureEventOrganizer* GetTreasure() const;
    void ShowRewards(const IAPEventStepData& step);
    Object& AddPlace() const;
    bool IsTaken() const;
    Routine AnimateProductPurchase();

    FIELDS(_purchaseButton, _priceText, _itemPanelAnimator, _animatorHandler, _rewardParent, _dingDongContainers,
           _dingDongSFX, _panelCloseSFX, _freeText, _videoAdImage)
    WATCH(_step, _activeIndex)
};
}
