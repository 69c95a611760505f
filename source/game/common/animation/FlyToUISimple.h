#pragma once

#include "BezierCurve.h"

#include "engine/world/Component.h"

#include <functional>

// Flies to another object, dipping on the way, and then tells.
class FlyToUISimple : public Component
{
public:
    float RunTime = 0; // seconds that the way takes

    void Init(Object& dest, std::function<void()> onComplete = {});
    void PrepareToMove();
    void ShowFraction(float fraction);

    void Update() override;

private:
    float _dipAmount = 10;
    float _moveSpeed = 10; // units a second
    Ref<Object> _destination;
    Common::BezierCurve _bezier;
    float _timeElapsed = 0;
    std::function<void()> _onComplete; // none once it was called

    void Complete();

    FIELDS(_dipAmount, _moveSpeed)
};
