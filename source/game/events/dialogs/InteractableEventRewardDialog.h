/*
 * Declares a reward dialog that puts an opening step in front of the claim of EventRewardDialog.
 * It overrides the set-up, populate and accept steps of its base and keeps two values of its own:
 * the step index for the animator and whether the prize is open. The index should be set before
 * the dialog reaches its shown state.
 */
#pragma once

#include "EventRewardDialog.h"

#include "engine/animation/ParameterName.h"
#include "game/common/sound/SoundName.h"

class Button;
class Image;

namespace Common
{
// First the player opens a closed prize by a tap; a second tap takes what was in it.
class InteractableEventRewardDialog : public EventRewardDialog
{
public:
    // Cast to int to listen for the state, so the number has to match the one the animator
    // reports.
    enum class AdditionalAnimatorStates
    {
        RevealComplete = 7
    };

    void SetUpDialog(EventDialogFactory::DoneWithRewards onDoneAction, const EventRewards& rewardsToGive,
                     const std::string& titleText, const EventRewardFlyToInfos& rewardFlyToInfos, bool animateMenuBar,
                     const std::string& sourceKey) override;
    void SetUpChestDialog(EventDialogFactory::DoneWithRewards onDoneAction, const EventRewards& rewardsToGive,
                          const std::string& titleText, const EventRewardFlyToInfos& rewardFlyToInfos,
                          bool animateMenuBar, const std::string& chestSetKey, ChestRewardType chestType,
                          const std::string& sourceKey) override;
    void SetStepIndex(int stepIndex) { _stepIndex = stepIndex; } // its animation may show another prize for each

    void OnRevealRewards();
    void ShowRewardsAnimationEvent();
    void AcceptRewards() override;

protected:
    void OnPopulateAnimateInRewards() override;

private:
    // These three names must exist as parameters in the dialog's animator.
    ParameterName _onInputTrigger = "OnInput";
    ParameterName _stepStartIntName = "StepStart";
    ParameterName _startPopulateRewardsTrigger = "StartPopulateRewards";
    // Hidden at set-up and swapped in for _actionText once the prize is open.
    Ref<Text> _tapToClaimText;
    Ref<Text> _actionText;
    Ref<Button> _inputButton; // all of the screen
    // May be missing; SetUpChestDialog then changes no picture.
    Ref<Image> _chest;
    SoundName _actionSfx;
    bool _loopActionSfx = false;

    int _stepIndex = 0;
    // Nothing in the class sets it back, so one dialog object opens one prize.
    bool _isRevealed = false;

    void OnInput();
    void OnShown();
    void OnIdle();
    void RevealStateComplete();

    FIELDS_OF(EventRewardDialog, _onInputTrigger, _stepStartIntName, _startPopulateRewardsTrigger, _tapToClaimText,
              _actionText, _inputButton, _chest, _actionSfx, _loopActionSfx)
    WATCH(_stepIndex, _isRevealed)
    OPERATIONS_OF(EventRewardDialog, OnRevealRewards, ShowRewardsAnimationEvent)
};
}
