/*
 * Declares the dialog that presents rewards and hands them over; several of its steps are virtual,
 * so that a subclass can replace them. The animator's states decide when the icons come in and
 * when the dialog ends. Two members link the claim to the exit: _canClaim admits the one tap that
 * counts, and _coinBursts holds the dialog back until the last coins are in.
 */
#pragma once

#include "IEventRewardDialog.h"

#include "engine/animation/ParameterName.h"
#include "engine/interface/TextName.h"
#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"

class Animator;
class Text;

namespace Common
{
class AnimatorStateHandler;
class BaseEventRewardIcon;

// Rewards in rows. A tap sends each one to where the player will find it.
class EventRewardDialog : public IEventRewardDialog
{
public:
    // The order matters: the values are turned into ints for AnimatorStateHandler, with
    // PopulateRewards as 2 and Done as 6, so a state added in front of them shifts those numbers.
    enum class AnimatorStates
    {
        HideRewardDialogOnEnter,
        ShowRewardDialog,
        PopulateRewards,
        AllowRewardClaim,
        Idle,
        ExitRewardDialog,
        Done
    };

    void SetUpDialog(EventDialogFactory::DoneWithRewards onDoneAction, const EventRewards& rewardsToGive,
                     const std::string& titleText, const EventRewardFlyToInfos& rewardFlyToInfos, bool animateMenuBar,
                     const std::string& sourceKey) override;
    void OpenDialog() override;
    virtual void AcceptRewards(); // the player takes them; once, and when all are there

    void DiagonalRewardShimmer(); // from the last one to the first
    void PlaySFXAnimationEvent(const std::string& sfxName);

    void OnCreated() override;

protected:
    ParameterName _showRewardDialogTrigger = "ShowRewardDialog";
    ParameterName _allowRewardClaimTrigger = "AllowRewardClaim";
    ParameterName _exitRewardDialogTrigger = "ExitRewardDialog";
    ParameterName _waitForFlyingRewardsTrigger = "WaitForFlyingRewards";
    float _rewardIconShimmerDelay = 0.33f;
    Ref<Text> _eventTitleText;
    Ref<Text> _rewardText;
    TextName<"events"> _rewardString;
    // A starting value: MakeRoomForAll raises it when the rewards need more room, and Shimmer uses
    // the raised one to find rows and columns.
    int _maxIconsPerRow = 3;
    float _fewRewardsScale = 1; // one or two have the room of many
    std::vector<Ref<Object>> _rewardRows;
    EventRewardPresentationType _nextRewardPresentationType = EventRewardPresentationType::NONE;
    SoundName _dialogShowSfx;
    SoundName _rewardShowSfx;
    SoundName _acceptRewardSfx;

    // Neither this nor the handler is in FIELDS_OF: OnCreated fetches both, so it has to run
    // before SetUpDialog adds its listeners.
    Ref<Animator> _eventRewardDialogAnimator;
    Ref<AnimatorStateHandler> _eventRewardDialogAnimatorStateHandler;
    // In the order of the rewards, less those without an icon. Shimmer works out row and column
    // from the index, so an icon that is gone must leave its empty Ref in place.
    std::vector<Ref<BaseEventRewardIcon>> _rewardIcons;
    EventRewards _rewards;
    EventRewardFlyToInfos _rewardFlyToInfos;
    // Set by AllowRewardClaim, cleared by the first AcceptRewards after it.
    bool _canClaim = false;

    virtual void SetUpRewards();
    virtual void OnPopulateAnimateInRewards();
    virtual void OnDoneDestroyDialog();
    // SendRewards waits for this to turn false, so an override that stays true keeps the dialog
    // open.
    virtual bool HasFlyingRewards() const;
    void AddReward(const EventRewardParameter& reward, Object& place);
    void AllowRewardClaim();
    void SetTrigger(const std::string& trigger);
    static void PlaySound(const std::string& id);

private:
    int _coinBursts = 0; // on their way

    void MakeRoomForAll();
    Routine AnimateInRewards();
    Routine SendRewards();
    void SendReward(BaseEventRewardIcon& icon);
    void OnCoinsLanded() { --_coinBursts; }
    Routine Shimmer();

protected:
    FIELDS_OF(BasePopupDialogController, _showRewardDialogTrigger, _allowRewardClaimTrigger, _exitRewardDialogTrigger,
              _waitForFlyingRewardsTrigger, _rewardIconShimmerDelay, _eventTitleText, _rewardText, _rewardString,
              _maxIconsPerRow, _fewRewardsScale, _rewardRows, _nextRewardPresentationType, _dialogShowSfx,
              _rewardShowSfx, _acceptRewardSfx)
    WATCH(_canClaim, _coinBursts)
    OPERATIONS_OF(BasePopupDialogController, AcceptRewards, DiagonalRewardShimmer, PlaySFXAnimationEvent)
};
}
