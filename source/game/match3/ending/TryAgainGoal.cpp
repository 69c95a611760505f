/*
 * Shows one goal in the retry dialog: its sprite, and exactly one of two markers, depending on
 * whether it was met.
 */
#include "TryAgainGoal.h"

#include "engine/interface/Image.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/LevelGoal.h"

REGISTER_COMPONENT(Match3::TryAgainGoal)

namespace Match3
{
void TryAgainGoal::SetImage(const LevelGoal& goal, bool completed)
{
    Get<Image>()->Sprite = GoalsManager::GetGoalSprite(goal.GetGoalType(), goal.GetColorPieceType());
    _goalCompletedMarker->SetActive(completed);
    _goalFailedMarker->SetActive(!completed);
}
}
