/*
 * Turns step progress into the fill of a ring, at once or as an animation. Setup supplies the last
 * index and the action that RollOver uses, so it comes before any animated fill. Fill then runs
 * FillTo once for each step passed and once for the current one.
 */
#include "RadialProgressTracker.h"

#include "StepPace.h"

#include "engine/interface/Image.h"
#include "engine/world/Clock.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(Common::RadialProgressTracker)

namespace Common
{
void RadialProgressTracker::Setup(int finalStepIndex, Action<int> onMeterFilledEvent)
{
    _finalStepIndex = finalStepIndex;
    _onMeterFilledEvent = std::move(onMeterFilledEvent);
}

float RadialProgressTracker::CalcFillAmount(int currentProgress, int goalAmount) const
{
    // A goal of zero or less counts as reached, which also avoids the division by zero.
    const float share = goalAmount > 0 ? static_cast<float>(currentProgress) / static_cast<float>(goalAmount) : 1.0f;
    return std::lerp(_minFillPercent, _maxFillPercent, std::clamp(share, 0.0f, 1.0f));
}

void RadialProgressTracker::SetProgressMeter(int step, int totalSteps, int currStepIndex, bool setImmediate)
{
    const float amount = CalcFillAmount(step, totalSteps);
    if (setImmediate)
    {
        _radialFillImage->Amount = amount;
        _currStepIndex = currStepIndex;
    }
    else if (!_isFilling)
    {
        // The flag goes up before the routine starts, since Fill clears it at its end. The new
        // index is not stored here: RollOver advances it step by step.
        _isFilling = true;
        StartRoutine(Fill(currStepIndex - _currStepIndex, amount));
    }
}

Routine RadialProgressTracker::Fill(int cycles, float finalAmount)
{
    // From index 1 to index 3 there are 2 cycles and 3 passes: two to the maximum, then one to the
    // final amount. With the usual 0.5 seconds, five passes take 0.36 each, as 1.8 / 5 is less.
    cycles = std::max(cycles, 0);
    const float stepTime = GetStepTime(_fillTime, cycles + 1);
    for (; cycles >= 0; --cycles)
    {
        const float target = cycles > 0 ? _maxFillPercent : finalAmount;
        co_await FillTo(target, stepTime);
        if (target >= _maxFillPercent && _currStepIndex <= _finalStepIndex)
            RollOver();
    }
    _isFilling = false;
}

Routine RadialProgressTracker::FillTo(float target, float time)
{
    const float start = _radialFillImage->Amount;
    for (float elapsed = 0; elapsed < time; elapsed += Clock::GetFrameTime())
    {
        _radialFillImage->Amount = std::lerp(start, target, elapsed / time);
        co_await NextFrame{};
    }
    // The loop ends before the share reaches 1, so the exact target is set here; with no time at
    // all this is the only write.
    _radialFillImage->Amount = target;
}

void RadialProgressTracker::RollOver()
{
    ++_currStepIndex;
    // After the last step the ring stays full, but the action still gets the index, now one past
    // the last.
    if (_currStepIndex <= _finalStepIndex)
        _radialFillImage->Amount = _minFillPercent;
    _onMeterFilledEvent(_currStepIndex);
}

void RadialProgressTracker::SetExpired()
{
    _radialFillImage->Amount = _minFillPercent;
}
}
