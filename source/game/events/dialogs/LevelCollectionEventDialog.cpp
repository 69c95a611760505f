/*
 * Connects the collection event's organizer to the bar of StepsOnBar. SetUpContent lays out the
 * steps, picks the play or the claim button and starts the fill routine. While the bar fills, it
 * calls back here to draw the amount, to pay steps that were passed and at last to save how far
 * the player has seen.
 */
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
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/kinds/CollectionEventOrganizer.h"

REGISTER_COMPONENT(Common::LevelCollectionEventDialog)

namespace Common
{
void LevelCollectionEventDialog::SetUpContent(CollectionEventOrganizer& organizer)
{
    // Has to come first: it stores the ladder that the lines below and FillBar work with.
    const bool canClaim = SetUpSteps(organizer.GetLadder(), organizer.BaseEventData().BaseEventSteps());
    Show(_playButton, !canClaim);
    Show(_acceptRewardsButton, canClaim);
    const StepLadder::Step& step = GetShownLadder().Steps.at(GetShownLadder().CurrentStep());
    // With a goal of 10 and an amount of 7, the text asks for 3 more.
    Write(_eventDescription, canClaim ? Texts::Get("events", _canClaimRewardString)
                                      : Texts::Get("events", _eventDescriptionString,
                                                   {{"0", Texts::Number(step.Goal - step.Amount)},
                                                    {"1", GetGoalName(organizer, step.Goal - step.Amount)}}));
    // Starts from the amount seen last time, so the bar shows only what was gained since.
    StartRoutine(
        FillBar(organizer.CollectionEventInstance().CollectionEventProgress().PreviousMeterProgress, Get<Animator>()));
}

void LevelCollectionEventDialog::ShowAmount(float share, const std::string& text)
{
    _eventStepProgressSlider->Set(share);
    Write(_eventStepProgressText, text);
}

// The player takes only the last reward by hand; what was reached before it is paid here and now.
void LevelCollectionEventDialog::OnStepSeenFull(int stepIndex)
{
    CollectionEventOrganizer* organizer = GetCollection();
    // The first step has none before it, and a step that is already rewarded must not show its
    // rewards again.
    if (!organizer || stepIndex == 0 || organizer->GetLadder().Steps[stepIndex - 1].IsRewarded)
        return;
    organizer->PayPassedSteps();
    _collectionStepIcons[stepIndex - 1]->GiveRewardDingDongs(
        organizer->BaseEventData().BaseEventSteps()[stepIndex - 1].StepRewards());
}

void LevelCollectionEventDialog::OnAmountSeen(int amount)
{
    CollectionEventOrganizer* organizer = GetCollection();
    if (!organizer)
        return;
    // Saved at once, so the next opening starts the bar here instead of repeating the animation.
    organizer->CollectionEventInstance().CollectionEventProgress().PreviousMeterProgress = amount;
    organizer->CollectionEventInstance().Save();
}

// What the player does.

void LevelCollectionEventDialog::ToggleButtonStates(bool interactable)
{
    // Either button may be missing.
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
        // An immediate event gets the automatic dialog for this claim; other types stay as they
        // are. It must be set before the update below, which makes the claim.
        organizer->RewardPresentationType =
            usual == EventRewardPresentationType::IMMEDIATE ? EventRewardPresentationType::DIALOG_AUTO : usual;
        organizer->UpdateEventProgress_Manual();
    }
    CloseDialog();
}
}
