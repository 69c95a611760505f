/*
 * Leads an event whose steps fill with what won levels bring. The count from a level is multiplied
 * into a gain, which goes whole to the leaderboard, if there is one, and is poured into the steps
 * until the leaderboard mode begins. When that reaches a step, the caller is told that there is
 * something to show, and the pass for it pays and presents the rewards. Goals come from the
 * event's data and amounts from the run's record, so both must have the same steps.
 */
#include "CollectionEventOrganizer.h"

#include "EventKinds.h"
#include "EventManager.h"

#include "engine/core/Log.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>
#include <limits>

namespace Common
{
namespace
{
AT_START(EventKinds::Add<CollectionEventDataScriptableObject, CollectionEventOrganizer>());

constexpr std::string_view TAG = "<color=cyan>[CollectionEventOrganizer]</color>";
}

void CollectionEventOrganizer::CreateOrganizerInternal()
{
    // The event's data has to be set before this. The chest type is cleared, so that one chosen
    // for an earlier chest doesn't carry over.
    RewardPresentationType = _eventData->RewardPresentationType();
    RewardChestType = Common::ChestRewardType::None;
    EventOrganizerOf::CreateOrganizerInternal();
}

bool CollectionEventOrganizer::OpensDialogAutomaticallyAtStart() const
{
    // Without a manager, or while no run is counted yet, the dialog opens; after that only if the
    // data wants it at repeats.
    return _eventData->RepeatOpensDialogAutomaticallyAtStart() || !EventManager::Instance ||
           EventManager::Instance->GetRunCount(EventID()) <= 0;
}

bool CollectionEventOrganizer::ShouldShowStartingDialog() const
{
    // The first step alone decides: once anything is collected in it, the event counts as under
    // way. There must be at least one step.
    return _eventInstance->CollectionEventProgress().EventGoalProgress.front().StepGoal <= 0;
}

bool CollectionEventOrganizer::IsStepCompleted(int stepIndex) const
{
    const auto index = static_cast<std::size_t>(stepIndex);
    return _eventInstance->CollectionEventProgress().EventGoalProgress.at(index).StepGoal >=
           _eventData->CollectionEventSteps().at(index).StepGoal();
}

std::optional<EventGoalSubTypePair> CollectionEventOrganizer::GetCollectedGoal() const
{
    return EventGoalSubTypePair{_eventData->EventGoal(), _eventData->EventSubType()};
}

// Progress

bool CollectionEventOrganizer::CanUpdateGameEventProgress(const std::string& lastGameMode) const
{
    return NameOf(_eventData->GameMode()) == lastGameMode;
}

int CollectionEventOrganizer::GetMultiplier(const EventLastGameProgressData& lastGameProgressData) const
{
    return _eventData->UseGlobalEventMultipliers() &&
                   lastGameProgressData.GetIs2XMultiplierActive(_eventData->EventGoal(), _eventData->EventSubType())
               ? 2
               : 1;
}

int CollectionEventOrganizer::CalcLastGameProgressForGoal(const EventLastGameProgressData& lastGameProgressData) const
{
    const std::string& goal = _eventData->EventGoal();
    const std::string& subType = _eventData->EventSubType();
    const int count = lastGameProgressData.GetLastGameGoalCount(goal, subType);
    if (count <= 0)
        return 0;
    const std::string difficulty = Utilities::ToLower(lastGameProgressData.GetBaseModifierKeyString(goal, subType));
    const auto& modifiers = _eventData->BaseRewardModifiers();
    const auto modifier = std::ranges::find_if(modifiers, [&](const EventRewardBaseModifierEntry& entry)
                                               { return Utilities::ToLower(entry.ModifierKey) == difficulty; });
    // Counted in 64 bits and cut to the range of int at the end: a count of 2000000000 doubled
    // gives 2147483647 instead of overflowing.
    std::int64_t gain = count;
    // A count of 3 with a modifier of 5 and the doubling gives 30. A difficulty that is empty or
    // not listed leaves the count as it is.
    if (!difficulty.empty() && modifier != modifiers.end())
        gain *= modifier->ModifierValue;
    gain *= GetMultiplier(lastGameProgressData);
    return static_cast<int>(std::clamp<std::int64_t>(gain, 0, std::numeric_limits<int>::max()));
}

bool CollectionEventOrganizer::UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData)
{
    if (!lastGameProgressData)
        return false;
    Log::Info("{} Update Progress Running Event: {}", TAG, EventID());
    const int gain = CalcLastGameProgressForGoal(*lastGameProgressData);
    // A level without gain must not clear progress that still waits to be shown.
    _hasProgressToUpdate = _hasProgressToUpdate || gain > 0;
    if (HasLeaderboardMode() && gain > 0)
        LeaderboardMode()->UpdateEventProgress(gain, IsInLeaderboardMode());
    // From here on the steps take nothing more, and the level's data keeps its count.
    if (IsInLeaderboardMode())
        return false;
    StepLadder ladder = _eventInstance->GetLadder(*_eventData);
    const StepLadder::Poured poured = ladder.Pour(gain);
    // The ladder is a copy, so without this step Save would store the old amounts.
    _eventInstance->SetLadder(ladder);
    lastGameProgressData->SetProgressForGoalType(_eventData->EventGoal(), _eventData->EventSubType(), poured.Left);
    _eventInstance->Save();
    return poured.ReachedStep;
}

void CollectionEventOrganizer::UpdateRunningEvent()
{
    if (IsInLeaderboardMode() || _currentState != EventState::PresentingRewards)
        LeaderboardOrganizer::UpdateRunningEvent();
    else
    {
        // Paid first, for the presentation shows what was paid. Only IMMEDIATE leaves out the
        // current step.
        GiveRewards(RewardPresentationType == EventRewardPresentationType::IMMEDIATE);
        PresentEventRewards();
    }
}

bool CollectionEventOrganizer::WillProgressCompleteStep(int progressMade) const
{
    const StepLadder ladder = _eventInstance->GetLadder(*_eventData);
    const StepLadder::Step& step = ladder.Steps[static_cast<std::size_t>(ladder.CurrentStep())];
    // With 7 of 10 collected, 3 is enough and 2 is not. No multiplier is applied here, so the
    // progress must come already multiplied.
    return progressMade >= step.Goal - step.Amount;
}

int CollectionEventOrganizer::GetCumulativeStepProgressRequired(int stepIndex) const
{
    return _eventInstance->GetLadder(*_eventData).CumulativeGoal(stepIndex);
}

int CollectionEventOrganizer::GetTotalCumulativeStepProgressRequired() const
{
    return GetCumulativeStepProgressRequired(GetFinalEventStepIndex());
}

std::vector<EventRewardParameter> CollectionEventOrganizer::GetChasePrizeRewardParameters(bool unobtainedOnly) const
{
    std::vector<EventRewardParameter> prizes;
    const ItemView<const BaseEventStepData> steps = _eventData->BaseEventSteps();
    // With no completed step the index is -1 and the search starts at 0; after step 2 it starts at
    // 3. A completed step counts as obtained even while its reward is still unpaid.
    for (int index = unobtainedOnly ? GetLastCompletedEventStepIndex() + 1 : 0; index < steps.Count(); ++index)
        std::ranges::copy_if(steps[index].StepRewards(), std::back_inserter(prizes),
                             [](const EventRewardParameter& reward) { return reward.IsChasePrize; });
    return prizes;
}
}
