/*
 * Fills steps in order and carries over what a full one can't hold. Pour adds a new amount from
 * the current step on, while PourAgain spreads the whole sum anew over changed goals.
 */
#include "StepLadder.h"

#include <algorithm>
#include <cstdint>
#include <numeric>

namespace Common
{
int StepLadder::CurrentStep() const
{
    const auto open = std::ranges::find_if(Steps, [](const Step& step) { return !step.IsFull(); });
    // With 3 full steps the search ends at 3 and is cut to 2. Without steps the limit is -1, which
    // becomes 0.
    return std::max(0, std::min(static_cast<int>(open - Steps.begin()), Count() - 1));
}

int StepLadder::CumulativeGoal(int stepIndex) const
{
    if (stepIndex < 0 || stepIndex >= Count())
        return -1;
    return std::accumulate(Steps.begin(), Steps.begin() + stepIndex + 1, 0,
                           [](int sum, const Step& step) { return sum + step.Goal; });
}

int StepLadder::CumulativeAmount(int stepIndex) const
{
    if (stepIndex < 0 || stepIndex >= Count())
        return -1;
    return std::accumulate(Steps.begin(), Steps.begin() + stepIndex + 1, 0,
                           [](int sum, const Step& step) { return sum + step.Amount; });
}

StepLadder::Poured StepLadder::Pour(int amount)
{
    Poured result{amount, false};
    for (int index = CurrentStep(); index < Count(); ++index)
    {
        Step& step = Steps[static_cast<std::size_t>(index)];
        // With goals 5 and 5 and amounts 3 and 0, pouring 4 puts 2 into each: the first is full,
        // nothing is left.
        const int room = std::max(step.Goal - step.Amount, 0);
        const int taken = std::min(result.Left, room);
        step.Amount += taken;
        result.Left -= taken;
        result.ReachedStep = result.ReachedStep || taken == room;
        if (result.Left == 0)
            break;
    }
    return result;
}

void StepLadder::PourAgain()
{
    // Wider than int, as the sum of many amounts may not fit.
    std::int64_t total = 0;
    for (Step& step : Steps)
        total += std::max(std::exchange(step.Amount, 0), 0);
    const auto firstUnpaid = std::ranges::find_if(Steps, [](const Step& step) { return !step.IsRewarded; });
    for (auto step = Steps.begin(); step != Steps.end(); ++step)
    {
        // Amounts 10 and 3 over new goals 4 and 10 become 4 and 9. What exceeds the last goal is
        // dropped.
        step->Amount = static_cast<int>(std::min<std::int64_t>(total, step->Goal));
        total -= step->Amount;
        // Steps before the first unpaid one are filled up even if the sum falls short.
        if (step < firstUnpaid)
            step->Amount = step->Goal;
    }
}
}
