/*
 * Fills in one goal's picture and turns on exactly one of two marks, met or not met. One class
 * takes a finished description, the other asks the goal itself.
 */
#include "RetryGoalDisplay.h"

REGISTER_COMPONENT(RetryGoalDisplay)
REGISTER_COMPONENT(TryAgainGoal)

void RetryGoalDisplay::Show(const GoalDescription& goal)
{
    _goalImage->Sprite = goal.Sprite;
    _completeImage->GetObject().SetActive(goal.IsComplete);
    _notCompleteImage->GetObject().SetActive(!goal.IsComplete);
}

void TryAgainGoal::Show(const GoalImages& goalImages, const LevelGoal& levelGoal)
{
    _goalImage->Sprite = goalImages.GetSprite(levelGoal.Goal);
    _goalCompletedMarker->SetActive(levelGoal.IsComplete());
    _goalFailedMarker->SetActive(!levelGoal.IsComplete());
}
