/*
 * Runs a reward dialog in two taps, led by the states of its animator. SetUpDialog locks the
 * button and listens for three states: the shown state passes the step index on, the idle state
 * unlocks the button, and the revealed state switches the dialog from opening to claiming. The
 * first tap starts the opening animation, and only the end of that animation sets _isRevealed.
 * From then on a tap goes to AcceptRewards, which works once for each time claiming is allowed.
 */
#include "InteractableEventRewardDialog.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/menu/rewards/RewardUIManager.h"
#include "game/events/rewards/BaseEventRewardIcon.h"

REGISTER_COMPONENT(Common::InteractableEventRewardDialog)

namespace Common
{
namespace
{
constexpr int Shown = static_cast<int>(EventRewardDialog::AnimatorStates::ShowRewardDialog);
constexpr int Idle = static_cast<int>(EventRewardDialog::AnimatorStates::Idle);
constexpr int Revealed = static_cast<int>(InteractableEventRewardDialog::AdditionalAnimatorStates::RevealComplete);
AT_START(AnimatorStateHandler::Await<InteractableEventRewardDialog>(Shown, Idle, Revealed));
}

void InteractableEventRewardDialog::SetUpDialog(EventDialogFactory::DoneWithRewards onDoneAction,
                                                const EventRewards& rewardsToGive, const std::string& titleText,
                                                const EventRewardFlyToInfos& rewardFlyToInfos, bool animateMenuBar,
                                                const std::string& sourceKey)
{
    // The base goes first; the button, texts and listeners below are then set on top of what it
    // did.
    EventRewardDialog::SetUpDialog(std::move(onDoneAction), rewardsToGive, titleText, rewardFlyToInfos, animateMenuBar,
                                   sourceKey);
    _inputButton->OnClick.Add(this, &InteractableEventRewardDialog::OnInput);
    // Locked until OnIdle, so a tap during the entry animation can't start the reveal early.
    _inputButton->IsInteractable = false;
    Show(_tapToClaimText, false);
    Show(_rewardText, false);
    AnimatorStateHandler& states = *_eventRewardDialogAnimatorStateHandler;
    states.AddListener(Shown, this, &InteractableEventRewardDialog::OnShown);
    states.AddListener(Idle, this, &InteractableEventRewardDialog::OnIdle);
    states.AddListener(Revealed, this, &InteractableEventRewardDialog::RevealStateComplete);
}

void InteractableEventRewardDialog::SetUpChestDialog(EventDialogFactory::DoneWithRewards onDoneAction,
                                                     const EventRewards& rewardsToGive, const std::string& titleText,
                                                     const EventRewardFlyToInfos& rewardFlyToInfos, bool animateMenuBar,
                                                     const std::string& chestSetKey, ChestRewardType chestType,
                                                     const std::string& sourceKey)
{
    // Without a manager the picture stays empty, and the chest then keeps the one it already has.
    const Asset<Picture> closed =
        RewardUIManager::Instance
            ? RewardUIManager::Instance->GetGachaBoxVisual(chestSetKey, chestType, GachaBoxVisualPieceType::CLOSED)
            : Asset<Picture>();
    if (_chest && closed)
        _chest->Sprite = closed;
    SetUpDialog(std::move(onDoneAction), rewardsToGive, titleText, rewardFlyToInfos, animateMenuBar, sourceKey);
}

// Closed.

void InteractableEventRewardDialog::OnShown()
{
    // Reads the index only now, so SetStepIndex still counts if it is called after SetUpDialog but
    // before this state.
    _eventRewardDialogAnimator->SetInteger(_stepStartIntName, _stepIndex);
}

void InteractableEventRewardDialog::OnIdle()
{
    _inputButton->IsInteractable = true;
}

void InteractableEventRewardDialog::OnInput()
{
    // The same button serves both taps; _isRevealed alone decides which one this is.
    if (_isRevealed)
        AcceptRewards();
    else
        OnRevealRewards();
}

void InteractableEventRewardDialog::OnRevealRewards()
{
    SetTrigger(_onInputTrigger);
    if (!_actionSfx.empty())
        SoundManager::SoundManager::TryPlay(_actionSfx, _loopActionSfx);
    // _isRevealed is still false while the prize opens, so another tap now would fire the trigger
    // and the sound again.
    _inputButton->IsInteractable = false;
}

// Open.

void InteractableEventRewardDialog::ShowRewardsAnimationEvent()
{
    // None of the class's own methods calls this; it is offered through OPERATIONS_OF.
    for (const auto& icon : _rewardIcons)
        icon->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::GLOW);
    DiagonalRewardShimmer();
}

void InteractableEventRewardDialog::RevealStateComplete()
{
    // Set before the trigger, so whatever the trigger leads to already finds the dialog in its
    // claiming half.
    _isRevealed = true;
    Show(_actionText, false);
    Show(_tapToClaimText, true);
    SetTrigger(_startPopulateRewardsTrigger);
    // Only a looping sound has to be stopped; one that plays once ends by itself.
    if (_loopActionSfx && SoundManager::SoundManager::Instance())
        SoundManager::SoundManager::Instance()->Stop(_actionSfx);
    PlaySound(_rewardShowSfx);
}

void InteractableEventRewardDialog::OnPopulateAnimateInRewards()
{
    // Claiming opens only here, after the reveal has asked for the rewards to be filled in.
    Show(_rewardText, true);
    AllowRewardClaim();
}

// What flies to the counters is left to who opened the dialog.
void InteractableEventRewardDialog::AcceptRewards()
{
    // Reads and clears the flag in one step, so a second call before claiming is allowed again
    // does nothing.
    if (!std::exchange(_canClaim, false))
        return;
    _inputButton->IsInteractable = false;
    PlaySound(_acceptRewardSfx);
    SetTrigger(_waitForFlyingRewardsTrigger);
}
}
