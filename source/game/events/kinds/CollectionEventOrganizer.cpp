/*
 * Turns the result of the last level into progress of a collection event. The points go to the
 * leaderboard, if there is one, and, until the race has begun, into the ladder of steps, with the
 * remainder written back to the level's data. The other methods read or pay those steps: what a
 * level would complete, which chase prizes they hold, and rewards given without a show.
 */
#include "CollectionEventOrganizer.h"

#include "engine/core/Log.h"
#include "game/events/EventKinds.h"
#include "game/events/icons/BaseEventIcon.h"

#include <algorithm>

namespace Common
{
namespace
{
AT_START(EventKinds::Add<CollectionEventDataScriptableObject, CollectionEventOrganizer>());

constexpr std::string_view COLLECTION_TAG = "<color=cyan>[CollectionEventOrganizer]</color>";
}

// True only when the pour reached a step; without level data, or once the race is on, it is false.
bool CollectionEventOrganizer::UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData)
{
    if (!lastGameProgressData)
        return false;
    Log::Info("{} Update Progress Running Event: {}", COLLECTION_TAG, EventID());
    const int gain = CalcLastGameProgressForGoal(*lastGameProgressData);
    // Once set, it stays set here: a later level that brings nothing doesn't clear it.
    _hasProgressToUpdate = _hasProgressToUpdate || gain > 0;
    // The leaderboard hears of gains before the race too, and is told by the second argument
    // whether it is on.
    if (HasLeaderboardMode() && gain > 0)
        LeaderboardMode()->UpdateEventProgress(gain, IsInLeaderboardMode());
    if (IsInLeaderboardMode())
        return false;
    const StepLadder::Poured poured = _eventInstance->Pour(*_eventData, gain);
    // Overwrites the level's amount for this goal with what the ladder didn't take, so that the
    // same points aren't counted again from this data.
    lastGameProgressData->SetProgressForGoalType(_eventData->EventGoal(), _eventData->EventSubType(), poured.Left);
    _eventInstance->Save();
    return poured.ReachedStep;
}

void CollectionEventOrganizer::UpdateRunningEvent()
{
    if (IsInLeaderboardMode())
        LeaderboardOrganizer::UpdateRunningEvent();
    else
        BaseEventOrganizer::UpdateRunningEvent();
}

void CollectionEventOrganizer::PayPassedSteps()
{
    GiveRewards(true);
    // Comes after the giving, so that the counters are refreshed with the rewards already paid.
    RewardPresentation::RefreshCounters(GetRewardsForPresentation());
    if (_icon)
        _icon->UpdateNotifiers();
}

bool CollectionEventOrganizer::WillProgressCompleteStep(int progressMade) const
{
    const StepLadder ladder = GetLadder();
    // Not checked for range, so the ladder must have a current step.
    const StepLadder::Step& step = ladder.Steps[static_cast<std::size_t>(ladder.CurrentStep())];
    // With a goal of 20 and 15 already in the step, 5 are missing: a level with 5 completes it,
    // one with 4 doesn't.
    return progressMade >= step.Goal - step.Amount;
}

std::vector<EventRewardParameter> CollectionEventOrganizer::GetChasePrizeRewardParameters(bool unobtainedOnly) const
{
    std::vector<EventRewardParameter> prizes;
    const ItemView<const BaseEventStepData> steps = _eventData->BaseEventSteps();
    // If step 1 is the last completed one, the unobtained prizes are looked for from step 2 on.
    for (int index = unobtainedOnly ? GetLastCompletedEventStepIndex() + 1 : 0; index < steps.Count(); ++index)
        std::ranges::copy_if(steps[index].StepRewards(), std::back_inserter(prizes),
                             [](const EventRewardParameter& reward) { return reward.IsChasePrize; });
    return prizes;
}
}
