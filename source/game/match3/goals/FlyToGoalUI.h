#pragma once

#include "GoalType.h"

#include "engine/interface/Image.h"
#include "game/common/animation/BezierCurve.h"

namespace Match3
{
// Something collected: it grows where it was found, flies to its goal's icon and counts there.
class FlyToGoalUI : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        GROWING,
        GROWN,
        MOVING
    };

    void Init(GoalType goalType, bool controlScale);
    void OnGrown();
    bool MoveToUI(); // one frame of the flight; true when it has arrived

    void Update() override;

private:
    bool _controlScale = false; // takes on the icon's size on its way
    float _dipAmount = 10;
    float _moveSpeed = 10;
    Ref<Image> _image;
    Common::BezierCurve _bezier;
    float _runTime = 0;
    float _timeElapsed = 0;
    Vector2 _sourceScale{1, 1};
    Vector2 _destScale{1, 1};
    GoalType _goalType = GoalType::NONE;
    AnimationState _currentState = AnimationState::NONE;

    void Count();

    FIELDS(_dipAmount, _moveSpeed, _image)
    WATCH(_goalType, _currentState)
};
NAMES(FlyToGoalUI::AnimationState, NONE, GROWING, GROWN, MOVING)
}
