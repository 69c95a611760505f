/*
 * Lays the steps of an event along one bar and animates the bar from the amount last seen to the
 * present one. SetUpSteps must run first, as it stores the ladder that the other methods read.
 * FillBar then moves the bar frame by frame and reports through ShowAmount, OnStepSeenFull and
 * OnAmountSeen, while ToggleButtonStates locks the buttons during the fill.
 */
#include "StepsOnBar.h"

#include "LevelCollectionEventStepDescriptionsPanel.h"
#include "LevelCollectionEventStepIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/events/BaseEventDataScriptableObject.h"

#include <algorithm>

namespace Common
{
using StepIcon = LevelCollectionEventStepIcon::AnimationStates;

namespace
{
constexpr float FramesASecond = 60;
constexpr float LongestBarFill = 2; // seconds
}

int StepsOnBar::CountShownSteps() const
{
    // Icons and steps may differ in number; the smaller one keeps both indexes valid.
    return std::min(static_cast<int>(_collectionStepIcons.size()), _ladder.Count());
}

bool StepsOnBar::SetUpSteps(StepLadder ladder, ItemView<const BaseEventStepData> steps)
{
    _ladder = std::move(ladder);
    bool canClaim = false;
    for (int index = 0; index < CountShownSteps(); ++index)
    {
        PlaceStep(index);
        const StepLadder::Step& step = _ladder.Steps[index];
        const bool isReady = step.IsFull() && !step.IsRewarded;
        canClaim = canClaim || isReady;
        if (step.IsRewarded)
            _collectionStepIcons[index]->Hide();
        else
            _collectionStepIcons[index]->DoAnimate(isReady ? StepIcon::READY : StepIcon::IN_PROGRESS);
        // There may be fewer panels than icons; such steps just have no description.
        if (index >= static_cast<int>(_eventStepDescriptionPanels.size()))
            continue;
        LevelCollectionEventStepDescriptionsPanel& panel = *_eventStepDescriptionPanels[index];
        panel.StepComplete = isReady;
        // Removes icons from an earlier set-up, which would otherwise pile up.
        panel.Clear();
        for (const EventRewardParameter& reward : steps[index].StepRewards())
            panel.AddIcon(reward);
    }
    return canClaim;
}

void StepsOnBar::PlaceStep(int stepIndex)
{
    Rectangle& place = *_collectionStepIcons[stepIndex]->GetObject().GetRectangle();
    // With cumulative goals of 5, 15 and 30, the second step sits at 15 / 30, halfway along. The 1
    // avoids a division by zero.
    const float share = static_cast<float>(_ladder.CumulativeGoal(stepIndex)) /
                        static_cast<float>(std::max(_ladder.CumulativeGoal(_ladder.Count() - 1), 1));
    place.SetAnchors({share, place.GetAnchorMin().Y}, {share, place.GetAnchorMax().Y});
}

Routine StepsOnBar::FillBar(int start, Ref<Animator> animator)
{
    const int target = _ladder.CumulativeAmount(_ladder.CurrentStep());
    DrawAmount(static_cast<float>(start));
    int next = 0; // the first step that wasn't seen full yet
    // With goals of 5, 15 and 30 and a start of 5, the first step counts as seen and next becomes
    // 1.
    while (next < CountShownSteps() && _ladder.Steps[next].IsFull() && _ladder.CumulativeGoal(next) <= start)
        ++next;
    if (animator)
        animator->SetInteger(START_STEP_ANIM_KEY, next);
    // Nothing new to show, so the buttons are never locked and nothing is reported.
    if (start == target)
        co_return;

    ToggleButtonStates(false);
    // A long way is sped up to last about two seconds: 30 to go needs at least 15 a second, even
    // if the set speed gives 6.
    const float speed =
        std::max(_progressFillSpeed * FramesASecond, static_cast<float>(target - start) / LongestBarFill);
    for (float shown = static_cast<float>(start); shown < static_cast<float>(target);)
    {
        // Capped at the target, so the loop ends exactly there and a goal equal to the target
        // still counts as reached.
        shown = std::min(shown + speed * Clock::GetFrameTime(), static_cast<float>(target));
        DrawAmount(shown);
        // One frame may pass several steps; each is handled in order.
        for (; next < CountShownSteps() && _ladder.Steps[next].IsFull() &&
               static_cast<float>(_ladder.CumulativeGoal(next)) <= shown;
             ++next)
        {
            // SetUpSteps already hid this icon, and READY would animate it again.
            if (_ladder.Steps[next].IsRewarded)
                continue;
            OnStepSeenFull(next);
            if (animator && _animateOnStepCompletion)
                animator->SetInteger(NEXT_STEP_ANIM_KEY, next);
            _collectionStepIcons[next]->DoAnimate(StepIcon::READY);
        }
        co_await NextFrame{};
    }
    OnAmountSeen(target);
    DrawAmount(static_cast<float>(target));
    ToggleButtonStates(true);
}

void StepsOnBar::DrawAmount(float amount)
{
    const int total = _ladder.CumulativeGoal(_ladder.Count() - 1);
    // Only the share moves; the number in the text is the final amount from the first frame on.
    ShowAmount(amount / static_cast<float>(std::max(total, 1)),
               Texts::Number(_ladder.CumulativeAmount(_ladder.CurrentStep())) + "/" + Texts::Number(total));
}

void StepsOnBar::OnClickViewDescription(int stepIndex)
{
    if (stepIndex < 0 || stepIndex >= _ladder.Count() ||
        stepIndex >= static_cast<int>(_eventStepDescriptionPanels.size()))
        return;
    // Asked before all panels are hidden, so a click on an open one closes it instead of opening
    // it again.
    const bool wasShown = _eventStepDescriptionPanels[stepIndex]->IsActive();
    for (const auto& panel : _eventStepDescriptionPanels)
        panel->Hide();
    if (!wasShown)
        _eventStepDescriptionPanels[stepIndex]->Show(
            std::max(_ladder.CumulativeGoal(stepIndex) - _ladder.CumulativeAmount(stepIndex), 0));
}
}
