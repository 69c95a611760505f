/*
 * Shows a batch of rewards as icons in rows, lets the player claim them once, then flies them off
 * or hides them. SetUpDialog stores the data and builds the icons; after OpenDialog the animator
 * leads, and its PopulateRewards state brings the icons in one by one. Once the last is in,
 * _canClaim lets AcceptRewards through. SendRewards waits until nothing is flying before it sets
 * the exit trigger, and the Done state destroys the dialog and calls back whoever set it up.
 */
#include "EventRewardDialog.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/events/rewards/RewardFlight.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventRewardDialog)

namespace Common
{
namespace
{
constexpr float TimeBetweenIcons = 0.1f;
constexpr float TimeToFade = 0.1f;

constexpr int PopulateRewards = static_cast<int>(EventRewardDialog::AnimatorStates::PopulateRewards);
constexpr int Done = static_cast<int>(EventRewardDialog::AnimatorStates::Done);
AT_START(AnimatorStateHandler::Await<EventRewardDialog>(PopulateRewards, Done));
}

void EventRewardDialog::OnCreated()
{
    BasePopupDialogController::OnCreated();
    _eventRewardDialogAnimator = Get<Animator>();
    _eventRewardDialogAnimatorStateHandler = Get<AnimatorStateHandler>();
    for (Object* row : _rewardRows)
        row->SetActive(false);
}

void EventRewardDialog::SetUpDialog(EventDialogFactory::DoneWithRewards onDoneAction, const EventRewards& rewardsToGive,
                                    const std::string& titleText, const EventRewardFlyToInfos& rewardFlyToInfos, bool,
                                    const std::string&)
{
    _onDoneAction = std::move(onDoneAction);
    _rewards = rewardsToGive;
    _rewardFlyToInfos = rewardFlyToInfos;
    // An empty title leaves the text that is already there.
    if (!titleText.empty())
        Write(_eventTitleText, titleText);
    // The number of rewards goes in as parameter 0, so _rewards has to be set before this.
    if (!_rewardString.empty())
        Write(_rewardText, Texts::Get("events", _rewardString, {{"0", std::to_string(_rewards.size())}}));
    SetUpRewards();
    _eventRewardDialogAnimatorStateHandler->AddListener(PopulateRewards, this,
                                                        &EventRewardDialog::OnPopulateAnimateInRewards);
    _eventRewardDialogAnimatorStateHandler->AddListener(Done, this, &EventRewardDialog::OnDoneDestroyDialog);
}

void EventRewardDialog::SetUpRewards()
{
    if (_rewardRows.empty())
        return;
    // Has to come first: it may raise _maxIconsPerRow, and the division below needs the final
    // value to stay within _rewardRows. With 4 per row, reward 9 goes to row 9 / 4 = 2.
    MakeRoomForAll();
    for (std::size_t index = 0; index < _rewards.size(); ++index)
    {
        Object& row = *_rewardRows[index / _maxIconsPerRow];
        row.SetActive(true);
        AddReward(_rewards[index], row);
    }
    constexpr std::size_t few = 2;
    if (_rewards.size() <= few)
        _rewardRows.front()->SetLocalScale(_rewardRows.front()->GetLocalScale() * _fewRewardsScale);
}

// Many rewards stand in longer rows, and in more of them, and are smaller.
void EventRewardDialog::MakeRoomForAll()
{
    const int usual = _maxIconsPerRow;
    const auto rows = static_cast<int>(_rewardRows.size());
    // Counts no more rows than there are icons in a row, so the block gets no taller than it is
    // wide. Three rows of 3 have room for 9; ten rewards raise the number to 4, and 4 * 3 = 12 is
    // enough. The loop needs at least one row to come to an end, which SetUpRewards has checked.
    while (_maxIconsPerRow * std::min(_maxIconsPerRow, rows) < static_cast<int>(_rewards.size()))
        ++_maxIconsPerRow;
    // Shrinks the parent of the rows by the ratio in which they grew: from 3 to 4 icons gives 3 /
    // 4 = 0.75, so a longer row takes about the same width.
    if (_maxIconsPerRow > usual)
        _rewardRows.front()->GetParent()->SetLocalScale(static_cast<float>(usual) /
                                                        static_cast<float>(_maxIconsPerRow));
}

void EventRewardDialog::AddReward(const EventRewardParameter& reward, Object& place)
{
    BaseEventRewardIcon* icon = EventRewardIconDictionaryScriptableObject::Get().CreateIcon(reward, true, &place);
    // A reward without an icon is still in _rewards and so still reaches the done callback.
    if (icon)
        _rewardIcons.emplace_back(icon);
}

void EventRewardDialog::OpenDialog()
{
    SetTrigger(_showRewardDialogTrigger);
    PlaySound(_dialogShowSfx);
    BasePopupDialogController::OpenDialog();
}

void EventRewardDialog::OnPopulateAnimateInRewards()
{
    StartRoutine(AnimateInRewards());
}

Routine EventRewardDialog::AnimateInRewards()
{
    // A pause follows each icon, the last one too, so five icons take about 0.5 seconds before the
    // claim opens. With no icons it opens at once.
    for (const Ref<BaseEventRewardIcon>& icon : _rewardIcons)
    {
        icon->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::NONE);
        PlaySound(_rewardShowSfx);
        co_await Seconds{TimeBetweenIcons};
    }
    AllowRewardClaim();
}

void EventRewardDialog::AllowRewardClaim()
{
    _canClaim = true;
    SetTrigger(_allowRewardClaimTrigger);
}

// The player takes them.

void EventRewardDialog::AcceptRewards()
{
    // Reads the flag and clears it in one step, so a tap before AllowRewardClaim, or a second one,
    // does nothing.
    if (!std::exchange(_canClaim, false))
        return;
    SetTrigger(_waitForFlyingRewardsTrigger);
    PlaySound(_acceptRewardSfx);
    for (Object* row : _rewardRows)
        if (LayoutGroup* layout = row->Get<LayoutGroup>())
            layout->SetEnabled(false); // who stays keeps its place
    StartRoutine(SendRewards());
}

Routine EventRewardDialog::SendRewards()
{
    // With no targets to fly to, the icons are hidden where they stand, and the routine waits for
    // a fixed time.
    if (_rewardFlyToInfos.empty())
    {
        for (const auto& icon : _rewardIcons)
            icon->HideIcon(false);
        co_await Seconds{TimeToFade};
    }
    else
    {
        for (const auto& icon : _rewardIcons)
            SendReward(*icon);
        const Until landed{[this] { return !HasFlyingRewards(); }};
        co_await landed;
    }
    SetTrigger(_exitRewardDialogTrigger);
}

void EventRewardDialog::SendReward(BaseEventRewardIcon& icon)
{
    MainMenuMetaController* menu = MainMenuMetaController::Instance;
    // Coins fly as a burst of the menu if there is one; other rewards, and coins without a menu,
    // go through RewardFlight.
    if (icon.RewardParameters.EventReward != EventRewardType::Coins || !menu)
        return RewardFlight::Send(icon, _rewardFlyToInfos);
    // Counted before FlyCoins, so that a burst which reports back at once cannot take the number
    // below zero. From here on the counter stands for these coins, as their icon is given up
    // below.
    ++_coinBursts;
    Action<> landed;
    landed.Add(this, &EventRewardDialog::OnCoinsLanded);
    menu->FlyCoins(icon.RewardParameters.RewardQuantity, icon.GetObject().GetPosition(), landed);
    icon.HideAndDestroy();
}

bool EventRewardDialog::HasFlyingRewards() const
{
    // An icon counts as flying for as long as its Ref still points to something.
    return _coinBursts > 0 ||
           std::ranges::any_of(_rewardIcons, [](const auto& icon) { return static_cast<bool>(icon); });
}

void EventRewardDialog::OnDoneDestroyDialog()
{
    // Copied to locals, because the members may go with the dialog while the callback still needs
    // them.
    const EventDialogFactory::DoneWithRewards onDone = _onDoneAction;
    const EventRewards rewards = _rewards;
    const EventRewardPresentationType next = _nextRewardPresentationType;
    DestroyDialog();
    if (onDone)
        onDone(next, rewards, EventRewardDialogDoneStatus::NONE);
}

// A wave from the last icon to the first.

void EventRewardDialog::DiagonalRewardShimmer()
{
    StartRoutine(Shimmer());
}

Routine EventRewardDialog::Shimmer()
{
    const int last = static_cast<int>(_rewardIcons.size()) - 1;
    std::vector<int> order{last}; // each icon calls the one above it and the one to its left
    // The list is both the queue and the record of who was called, so no icon shimmers twice. Five
    // icons at 3 per row: 4 calls 2 and 3, then 2 calls 1 and 3 calls 0, which gives 4, 2, 3, 1,
    // 0. Without icons last is -1 and the loop does not start.
    for (std::size_t next = 0; last >= 0 && next < order.size(); ++next)
    {
        const int place = order[next];
        // An icon that has gone in the meantime still passes the wave on.
        if (_rewardIcons[place])
            _rewardIcons[place]->Shimmer();
        const int column = place % _maxIconsPerRow;
        // The last row may be short: the wave still begins in the corner above.
        const int above = place == last ? place - column - 1 : place - _maxIconsPerRow;
        for (const int neighbour : {above, column > 0 ? place - 1 : -1})
            if (neighbour >= 0 && std::ranges::find(order, neighbour) == order.end())
                order.push_back(neighbour);
        co_await Seconds{_rewardIconShimmerDelay};
    }
}

// Sound.

void EventRewardDialog::PlaySFXAnimationEvent(const std::string& sfxName)
{
    if (!sfxName.empty())
        SoundManager::SoundManager::TryPlayRestart(sfxName);
}

void EventRewardDialog::PlaySound(const std::string& id)
{
    if (!id.empty())
        SoundManager::SoundManager::TryPlay(id);
}

void EventRewardDialog::SetTrigger(const std::string& trigger)
{
    _eventRewardDialogAnimator->SetTrigger(trigger);
}
}
