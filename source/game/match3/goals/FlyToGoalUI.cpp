#include "FlyToGoalUI.h"

#include "GoalsManager.h"

#include "engine/world/Clock.h"
#include "engine/interface/Rectangle.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/session/LevelGoalsUI.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::FlyToGoalUI)

namespace Match3
{
[[maybe_unused]] static const bool awaitsStates =
    Common::AnimatorStateHandler::Await<FlyToGoalUI>(FlyToGoalUI::AnimationState::GROWN);

void FlyToGoalUI::Init(GoalType goalType, bool controlScale)
{
    _goalType = goalType;
    _controlScale = controlScale;
    _currentState = AnimationState::GROWING;
    Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(AnimationState::GROWN), this,
                                                     &FlyToGoalUI::OnGrown);
}

void FlyToGoalUI::OnGrown()
{
    const LevelGoalUI* display = LevelGoalsUI::Instance ? LevelGoalsUI::Instance->GetGoalUI(_goalType) : nullptr;
    if (!display)
    {
        Count(); // nowhere to fly to, but it was collected
        return;
    }

    // Growing may have moved the picture: the flight starts where it is seen.
    if (_image)
    {
        GetObject().SetPosition(_image->GetObject().GetPosition());
        _image->GetObject().SetLocalPosition({});
    }
    const Vector2 start = GetObject().GetPosition();
    const Vector2 target = display->GetImagePos();
    _bezier = {start, {(start.X + target.X) / 2, start.Y - _dipAmount}, target};
    _runTime = Distance(start, target) / _moveSpeed;
    _sourceScale = GetObject().GetRectangle()->GetSize();
    _destScale = display->GetScale();
    _currentState = AnimationState::MOVING;
}

void FlyToGoalUI::Update()
{
    if (_currentState == AnimationState::MOVING && MoveToUI())
        Count();
}

bool FlyToGoalUI::MoveToUI()
{
    if (const LevelGoalUI* display = LevelGoalsUI::Instance ? LevelGoalsUI::Instance->GetGoalUI(_goalType) : nullptr)
        _bezier.SetEndPoint(display->GetImagePos());
    _timeElapsed += Clock::GetFrameTime();
    const float share = _runTime > 0 ? std::min(_timeElapsed / _runTime, 1.0f) : 1.0f;
    GetObject().SetPosition(_bezier.GetPosition(share));
    if (_controlScale)
        GetObject().GetRectangle()->SetSize(Lerp(_sourceScale, _destScale, share));
    return share >= 1;
}

void FlyToGoalUI::Count()
{
    _currentState = AnimationState::NONE;
    if (GoalsManager::Instance)
        GoalsManager::Instance->Increment(_goalType, PieceType::NONE, 1);
    if (LevelGoalsUI::Instance)
        LevelGoalsUI::Instance->Flourish(_goalType);
    GetObject().Destroy();
}
}
