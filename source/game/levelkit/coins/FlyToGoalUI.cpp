/*
 * Carries a reward to the display of a goal and adds it to the level's tally. Init names the goal
 * and starts the growth; Count books the reward, at the latest when the object is destroyed.
 */
#include "FlyToGoalUI.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/progression/InGameStats.h"
#include "game/levelkit/goals/LevelGoalsUI.h"

REGISTER_COMPONENT(FlyToGoalUI)

AT_START(Common::AnimatorStateHandler::Await<FlyToGoalUI>(FlyToGoalUI::AnimationState::GROWN));

void FlyToGoalUI::Init(const std::string& goalString, int coinReward, bool controlScale)
{
    _goalString = goalString;
    _coinReward = coinReward;
    Grow(controlScale);
}

LevelGoalUI* FlyToGoalUI::FindDisplay() const
{
    return LevelGoalsUI::Instance ? LevelGoalsUI::Instance->GetGoalUI(_goalString) : nullptr;
}

std::optional<FlyToGoalUI::Counter> FlyToGoalUI::FindCounter() const
{
    const LevelGoalUI* display = FindDisplay();
    return display ? std::optional(Counter{display->GetImagePos(), display->GetScale()}) : std::nullopt;
}

void FlyToGoalUI::Count()
{
    // Emptied before anything else, so a call from OnDestroyed after the landing finds 0 and adds
    // nothing.
    const int reward = std::exchange(_coinReward, 0);
    if (reward == 0 || _goalString.empty())
        return;
    // The tally grows even if no display is found; only the flourish needs one.
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Increment(_goalString, reward);
    if (LevelGoalUI* display = FindDisplay())
        display->Flourish();
}

void FlyToGoalUI::OnDestroyed()
{
    Count();
}
