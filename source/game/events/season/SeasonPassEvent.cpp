/*
 * Keeps a player's progress through a season: points fill the steps in order, and the rest goes
 * round the looping steps, where each full one adds a waiting reward. GetLadder joins the event's
 * goals with the saved amounts, the ladder spreads the points, and SetLadder writes them back and
 * derives the last completed step. FitLoops must come before Pour, for it gives the looping record
 * the size and ranges that PourLoops relies on without checking.
 */
#include "SeasonPassEvent.h"

#include "game/events/EventDates.h"

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Common
{
namespace
{
// Far more than anybody can earn in a season. Only a damaged record has more, and "Claim all" pays each by itself.
constexpr int MostLoopRewards = 10000;
}

void SeasonPassEvent::FitLoops(const SeasonPassEventScriptableObject& eventData, bool isNextBegun)
{
    const int steps = eventData.BaseEventSteps().Count();
    const int loops = static_cast<int>(eventData.LoopingEventSteps().size());
    // Gives each looping step a record; new ones start empty, and those beyond the event's steps
    // are dropped.
    _eventProgress.CreateSpecialSaveData(loops);
    for (SeasonPassEventStepSaveData& step : _eventProgress.LoopingGoalProgress)
        step.StepGoal = std::max(step.StepGoal, 0);
    // With no looping steps loops - 1 is -1, and clamp needs an upper bound that isn't below the
    // lower one, hence the inner max.
    _eventProgress.LoopIndex = std::clamp(_eventProgress.LoopIndex, 0, std::max(loops - 1, 0));
    _eventProgress.LastLoopRewardClaimedIndex = std::clamp(_eventProgress.LastLoopRewardClaimedIndex, -1, loops - 1);
    _eventProgress.LoopRewardsToClaim = std::clamp(_eventProgress.LoopRewardsToClaim, 0, MostLoopRewards);
    // With goals of 100 and 150 and two rewards waiting, the limit is 150 * 3 = 450. The product
    // is taken in 64 bits, as a large goal times up to 10001 can exceed an int.
    std::int64_t points = 0; // as many as the waiting rewards can have taken, and the step that fills
    for (const SeasonPassEventStepData& step : eventData.LoopingEventSteps())
        points = std::max(points, std::int64_t{step.StepGoal()} * (_eventProgress.LoopRewardsToClaim + 1));
    _eventProgress.TotalLoopProgress =
        static_cast<int>(std::clamp<std::int64_t>(_eventProgress.TotalLoopProgress, 0, points));
    // -1 stands for no completed step. HasRewardsToClaim makes an iterator from this index, so it
    // must stay below the number of steps.
    _eventProgress.LastCompletedStepIndex = std::clamp(_eventProgress.LastCompletedStepIndex, -1, steps - 1);
    _autoExpireTime = isNextBegun ? TimeSpan{} : eventData.GetAutoExpireTime();
}

StepLadder SeasonPassEvent::GetLadder(const SeasonPassEventScriptableObject& eventData) const
{
    StepLadder ladder;
    // With a last completed index of 2, steps 0 to 2 are marked as completed whatever their goals
    // are now. Each step needs its entry in EventGoalProgress.
    for (std::size_t index = 0; index < eventData.SeasonPassEventSteps().size(); ++index)
        ladder.Steps.push_back({eventData.SeasonPassEventSteps()[index].StepGoal(),
                                _eventProgress.EventGoalProgress[index].StepGoal,
                                static_cast<int>(index) <= _eventProgress.LastCompletedStepIndex});
    return ladder;
}

void SeasonPassEvent::SetLadder(const StepLadder& ladder)
{
    for (std::size_t index = 0; index < ladder.Steps.size(); ++index)
        _eventProgress.EventGoalProgress[index].StepGoal = ladder.Steps[index].Amount;
    const auto open = std::ranges::find_if(ladder.Steps, [](const StepLadder::Step& step) { return !step.IsFull(); });
    // The step before the first open one: -1 if step 0 is open, 4 if all of five are full. A full
    // step behind an open one doesn't count.
    _eventProgress.LastCompletedStepIndex = static_cast<int>(open - ladder.Steps.begin()) - 1;
    _eventProgress.IsInLoopingRewards = open == ladder.Steps.end();
}

// A step once completed stays so: its rewards may still wait.
void SeasonPassEvent::RecalculateProgressForOverride(const BaseEventDataScriptableObject& eventData)
{
    StepLadder ladder = GetLadder(static_cast<const SeasonPassEventScriptableObject&>(eventData));
    ladder.PourAgain();
    SetLadder(ladder);
}

SeasonPassEvent::Poured SeasonPassEvent::Pour(const SeasonPassEventScriptableObject& eventData, int points)
{
    // Read before SetLadder overwrites it; going from step 1 to step 3 reports two completed
    // steps.
    const int before = _eventProgress.LastCompletedStepIndex;
    StepLadder ladder = GetLadder(eventData);
    const int left = ladder.Pour(points).Left;
    SetLadder(ladder);
    return {_eventProgress.LastCompletedStepIndex - before, PourLoops(eventData, left)};
}

std::vector<int> SeasonPassEvent::PourLoops(const SeasonPassEventScriptableObject& eventData, int points)
{
    std::vector<int> completed;
    std::vector<SeasonPassEventStepSaveData>& steps = _eventProgress.LoopingGoalProgress;
    if (steps.empty() || points <= 0)
        return completed;
    int& total = _eventProgress.TotalLoopProgress;
    // Adds no more than still fits in an int, since signed overflow is undefined. The total must
    // not be negative here.
    total += std::min(points, std::numeric_limits<int>::max() - total);
    // With empty steps of 100 and 50, 180 points fill both, start a new round and leave 30 in the
    // first. The result is {0, 1}, and two more rewards wait.
    while (points > 0)
    {
        const auto index = static_cast<std::size_t>(_eventProgress.LoopIndex);
        // A step that holds more than its goal, say after the goal was lowered, has no room: it
        // completes without taking points.
        const int room = std::max(eventData.LoopingEventSteps()[index].StepGoal() - steps[index].StepGoal, 0);
        const int taken = std::min(points, room);
        steps[index].StepGoal += taken;
        points -= taken;
        if (taken < room)
            break;
        completed.push_back(_eventProgress.LoopIndex);
        ++_eventProgress.LoopRewardsToClaim;
        if (++_eventProgress.LoopIndex < static_cast<int>(steps.size()))
            continue;
        // Full steps keep their points until the whole round is done, then all are emptied
        // together.
        _eventProgress.LoopIndex = 0;
        for (SeasonPassEventStepSaveData& step : steps)
            step.StepGoal = 0;
    }
    return completed;
}

bool SeasonPassEvent::HasRewardsToClaim() const
{
    const SeasonPassEventSaveData& progress = _eventProgress;
    if (progress.IsVipActive && progress.LoopRewardsToClaim > 0 && !progress.LoopingGoalProgress.empty())
        return true;
    // Looks only at completed steps; with an index of -1 the range is empty and nothing waits. The
    // pass's own rewards count only while it is active.
    return std::any_of(progress.EventGoalProgress.begin(),
                       progress.EventGoalProgress.begin() + (progress.LastCompletedStepIndex + 1),
                       [&](const SeasonPassEventStepSaveData& step)
                       { return !step.StepRewardGiven || (progress.IsVipActive && !step.VipStepRewardGiven); });
}

bool SeasonPassEvent::FinishesEndingAutomatically() const
{
    return !HasRewardsToClaim() || EventDates::Now() >= GetAutoExpireTime();
}

bool SeasonPassEvent::ShouldRemindVipPurchase(const SeasonPassEventScriptableObject& eventData) const
{
    // With milestones 3 and 6 and no reminder yet, completing step 4 makes one due. Once 4 is
    // stored, the next is due at step 6.
    return !_eventProgress.IsVipActive && !eventData.PurchaseReminderDialogKey().empty() &&
           std::ranges::any_of(eventData.PurchaseVipReminderMilestones(),
                               [this](int milestone) {
                                   return _eventProgress.LastCompletedStepIndex >= milestone &&
                                          _eventProgress.LastVipReminderIndex < milestone;
                               });
}

int SeasonPassEvent::GetReminderIndex(const SeasonPassEventScriptableObject& eventData) const
{
    const std::vector<int> milestones = eventData.PurchaseVipReminderMilestones();
    const auto next = std::ranges::find_if(milestones, [this](int milestone)
                                           { return milestone > _eventProgress.LastVipReminderIndex; });
    // Expects rising milestones. With 3, 6 and 9 and a last reminder at 4, the next is 6 and the
    // result 2; past the last milestone it stays at 3.
    return std::min(static_cast<int>(next - milestones.begin()) + 1, 3);
}
}
