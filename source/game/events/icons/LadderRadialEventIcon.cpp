/*
 * Answers the questions of the radial icon from a StepLadder that a derived class supplies; the
 * last step index comes from the organizer instead.
 */
#include "LadderRadialEventIcon.h"

#include "game/events/BaseEventOrganizer.h"
#include "game/events/kinds/StepLadder.h"

#include <algorithm>

namespace Common
{
BaseRadialEventIcon::StepProgress LadderRadialEventIcon::GetStepProgress() const
{
    const StepLadder ladder = GetLadder();
    const int current = ladder.CurrentStep();
    // at() throws when the current step lies outside the ladder, so CurrentStep must remain a
    // valid index even at the end.
    return {current, ladder.Steps.at(current).Amount, ladder.Steps.at(current).Goal};
}

int LadderRadialEventIcon::GetFinalStepIndex() const
{
    return GetOrganizer()->GetFinalEventStepIndex();
}

int LadderRadialEventIcon::CountReadySteps() const
{
    using enum BaseEventOrganizer::EventState;
    const BaseEventOrganizer::EventState state = GetOrganizer()->CurrentState();
    if (state == PresentingRewards || state == AcceptingRewards)
        return 0;
    // Full steps count until they are rewarded: with one rewarded, one full but unrewarded and one
    // half full, the result is 1.
    const StepLadder ladder = GetLadder();
    return static_cast<int>(
        std::ranges::count_if(ladder.Steps, [](const auto& step) { return step.IsFull() && !step.IsRewarded; }));
}
}
