#include "LevelCollectionEventDialog.h"

#include "LevelCollectionEventStepDescriptionsPanel.h"
#include "LevelCollectionEventStepIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/CollectionEventOrganizer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::LevelCollectionEventDialog)

namespace Common
{
using StepIcon = LevelCollectionEventStepIcon::AnimationStates;

namespace
{
constexpr float FramesPerSecond = 60;
constexpr float LongestFill = 2; // seconds
}

void LevelCollectionEventDialog::SetUpContent(CollectionEventOrganizer& organizer)
{
    const bool canClaim = SetUpSteps(organizer);
    Show(_playButton, !canClaim);
    Show(_acceptRewardsButton, canClaim);
    const StepLadder ladder = organizer.GetLadder();
    const StepLadder::Step& step = ladder.Steps.at(ladder.CurrentStep());
    Write(_eventDescription, canClaim ? Texts::Get("events", _canClaimRewardString)
                                      : Texts::Get("events", _eventDescriptionString,
                                                   {{"0", Texts::Number(step.Goal - step.Amount)},
                                                    {"1", GetGoalName(organizer, step.Goal - step.Amount)}}));
    StartRoutine(FillBar());
}

int LevelCollectionEventDialog::CountShownSteps(const CollectionEventOrganizer& organizer) const
{
    return std::min(static_cast<int>(_collectionStepIcons.size()), organizer.GetLadder().Count());
}

bool LevelCollectionEventDialog::SetUpSteps(CollectionEventOrganizer& organizer)
{
    bool canClaim = false;
    const StepLadder ladder = organizer.GetLadder();
    for (int index = 0; index < CountShownSteps(organizer); ++index)
    {
        PlaceStep(*_collectionStepIcons[index], ladder.CumulativeGoal(index),
                  ladder.CumulativeGoal(ladder.Count() - 1));
        const bool isReady = ladder.Steps[index].IsFull() && !ladder.Steps[index].IsRewarded;
        canClaim = canClaim || isReady;
        if (ladder.Steps[index].IsRewarded)
            _collectionStepIcons[index]->Hide();
        else
            _collectionStepIcons[index]->DoAnimate(isReady ? StepIcon::READY : StepIcon::IN_PROGRESS);
        if (index >= static_cast<int>(_eventStepDescriptionPanels.size()))
            continue;
        LevelCollectionEventStepDescriptionsPanel& panel = *_eventStepDescriptionPanels[index];
        panel.StepComplete = isReady;
        panel.Clear();
        for (const EventRewardParameter& reward : organizer.BaseEventData().BaseEventSteps()[index].StepRewards())
            panel.AddIcon(reward);
    }
    return canClaim;
}

// On the bar, where it will be full.
void LevelCollectionEventDialog::PlaceStep(LevelCollectionEventStepIcon& icon, int goal, int total)
{
    Rectangle& place = *icon.GetObject().GetRectangle();
    const float share = static_cast<float>(goal) / static_cast<float>(std::max(total, 1));
    place.SetAnchors({share, place.GetAnchorMin().Y}, {share, place.GetAnchorMax().Y});
}

// The bar. It counts all steps together.

Routine LevelCollectionEventDialog::FillBar()
{
    const Ref<CollectionEventOrganizer> organizer = GetCollection();
    const StepLadder ladder = organizer->GetLadder();
    const int start = organizer->CollectionEventInstance().CollectionEventProgress().PreviousMeterProgress;
    const int target = ladder.CumulativeAmount(ladder.CurrentStep());
    const int total = ladder.CumulativeGoal(ladder.Count() - 1);
    ShowAmount(static_cast<float>(start), target, total);
    int next = 0; // the first step that wasn't seen full yet
    while (next < CountShownSteps(*organizer) && ladder.Steps[next].IsFull() && ladder.CumulativeGoal(next) <= start)
        ++next;
    if (Animator* animator = Get<Animator>())
        animator->SetInteger(START_STEP_ANIM_KEY, next);
    if (start == target)
        co_return;

    ToggleButtonStates(false);
    const float speed =
        std::max(_progressFillSpeed * FramesPerSecond, static_cast<float>(target - start) / LongestFill);
    for (float shown = static_cast<float>(start); shown < static_cast<float>(target);)
    {
        shown = std::min(shown + speed * Clock::GetFrameTime(), static_cast<float>(target));
        ShowAmount(shown, target, total);
        for (; next < CountShownSteps(*organizer) && ladder.Steps[next].IsFull() &&
               static_cast<float>(ladder.CumulativeGoal(next)) <= shown;
             ++next)
            if (!ladder.Steps[next].IsRewarded)
                CompleteStep(*organizer, next);
        co_await NextFrame{};
        if (!organizer)
            co_return;
    }
    organizer->CollectionEventInstance().CollectionEventProgress().PreviousMeterProgress = target;
    organizer->CollectionEventInstance().Save();
    ShowAmount(static_cast<float>(target), target, total);
    ToggleButtonStates(true);
}

void LevelCollectionEventDialog::ShowAmount(float amount, int target, int total)
{
    _eventStepProgressSlider->Set(amount / static_cast<float>(std::max(total, 1)));
    Write(_eventStepProgressText, Texts::Number(target) + "/" + Texts::Number(total));
}

// The player takes only the last reward by hand; what was reached before it is paid here and now.
void LevelCollectionEventDialog::CompleteStep(CollectionEventOrganizer& organizer, int stepIndex)
{
    if (stepIndex > 0 && !organizer.GetLadder().Steps[stepIndex - 1].IsRewarded)
    {
        organizer.RewardPresentationType = EventRewardPresentationType::IMMEDIATE;
        organizer.UpdateEventProgress_Manual();
        _collectionStepIcons[stepIndex - 1]->GiveRewardDingDongs(
            organizer.BaseEventData().BaseEventSteps()[stepIndex - 1].StepRewards());
    }
    if (Animator* animator = _animateOnStepCompletion ? Get<Animator>() : nullptr)
        animator->SetInteger(NEXT_STEP_ANIM_KEY, stepIndex);
    _collectionStepIcons[stepIndex]->DoAnimate(StepIcon::READY);
}

// What the player does.

void LevelCollectionEventDialog::ToggleButtonStates(bool interactable)
{
    for (Button* button : {_playButton.Get(), _acceptRewardsButton.Get()})
        if (button)
            button->IsInteractable = interactable;
    if (interactable)
        EnableCloseButtons();
    else
        DisableCloseButtons();
}

void LevelCollectionEventDialog::OnClickAcceptRewards()
{
    if (CollectionEventOrganizer* organizer = GetCollection())
    {
        const EventRewardPresentationType usual = organizer->CollectionEventData().RewardPresentationType();
        organizer->RewardPresentationType =
            usual == EventRewardPresentationType::IMMEDIATE ? EventRewardPresentationType::DIALOG_AUTO : usual;
        organizer->UpdateEventProgress_Manual();
    }
    CloseDialog();
}

void LevelCollectionEventDialog::OnClickViewDescription(int stepIndex)
{
    const CollectionEventOrganizer* organizer = GetCollection();
    if (!organizer || stepIndex < 0 || stepIndex >= organizer->GetLadder().Count() ||
        stepIndex >= static_cast<int>(_eventStepDescriptionPanels.size()))
        return;
    const StepLadder ladder = organizer->GetLadder();
    const bool wasShown = _eventStepDescriptionPanels[stepIndex]->IsActive();
    for (const auto& panel : _eventStepDescriptionPanels)
        panel->Hide();
    if (!wasShown)
        _eventStepDescriptionPanels[stepIndex]->Show(
            std::max(ladder.CumulativeGoal(stepIndex) - ladder.CumulativeAmount(stepIndex), 0));
}
}
