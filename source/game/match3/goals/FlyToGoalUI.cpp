/*
 * Flies a collected thing to its goal's icon. Init stores the goal and starts the growth,
 * FindCounter supplies the target, and Count adds one to the goal and makes its display flourish.
 */
#include "FlyToGoalUI.h"

#include "GoalsManager.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/session/LevelGoalsUI.h"

REGISTER_COMPONENT(Match3::FlyToGoalUI)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<FlyToGoalUI>(FlyToGoalUI::AnimationState::GROWN));

void FlyToGoalUI::Init(GoalType goalType, bool controlScale)
{
    // Stored before Grow, as FindCounter and Count both depend on it.
    _goalType = goalType;
    Grow(controlScale);
}

std::optional<FlyToGoalUI::Counter> FlyToGoalUI::FindCounter() const
{
    const LevelGoalUI* display = LevelGoalsUI::Instance ? LevelGoalsUI::Instance->GetGoalUI(_goalType) : nullptr;
    // Empty when there is no goals display or it does not show this goal.
    return display ? std::optional(Counter{display->GetImagePos(), display->GetScale()}) : std::nullopt;
}

void FlyToGoalUI::Count()
{
    if (GoalsManager::Instance)
        GoalsManager::Instance->Increment(_goalType, PieceType::NONE, 1);
    if (LevelGoalsUI::Instance)
        LevelGoalsUI::Instance->Flourish(_goalType);
}
}
