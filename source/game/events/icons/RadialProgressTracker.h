#pragma once

#include "engine/world/Component.h"

class Image;

namespace Common
{
// A ring that fills once for each step.
class RadialProgressTracker : public Component
{
public:
    // The action gets the number of the step that comes next.
    void Setup(int finalStepIndex, Action<int> onMeterFilledEvent);
    // `step` of `totalSteps` collected in the step with this index. Animated, it first fills up the steps before; while
    // it does, further calls change nothing.
    void SetProgressMeter(int step, int totalSteps, int currStepIndex, bool setImmediate);
    float CalcFillAmount(int currentProgress, int goalAmount) const;
    void SetExpired();
    bool IsDone() const { return !_isFilling; }

private:
    Ref<Image> _radialFillImage;
    float _minFillPercent = 0;
    float _maxFillPercent = 1;
    float _fillTime = 0.5f;

    int _currStepIndex = -1;
    int _finalStepIndex = -1;
    Action<int> _onMeterFilledEvent;
    bool _isFilling = false;

    Routine Fill(int cycles, float finalAmount);
    Routine FillTo(float target, float time);
    void RollOver();

    FIELDS(_radialFillImage, _minFillPercent, _maxFillPercent, _fillTime)
    WATCH(_currStepIndex, _isFilling)
};
}
