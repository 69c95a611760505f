#pragma once

#include "engine/interface/Image.h"
#include "game/levelkit/goals/LevelGoals.h"

// A goal of a lost level, met or not.
class RetryGoalDisplay : public Component
{
public:
    void Show(const GoalDescription& goal);

private:
    Ref<Image> _goalImage;
    Ref<Image> _completeImage;
    Ref<Image> _notCompleteImage;

    FIELDS(_goalImage, _completeImage, _notCompleteImage)
};

// The same for a goal that is still asked itself.
class TryAgainGoal : public Component
{
public:
    void Show(const GoalImages& goalImages, const LevelGoal& levelGoal);

private:
    Ref<Object> _goalFailedMarker;
    Ref<Object> _goalCompletedMarker;
    Ref<Image> _goalImage;

    FIELDS(_goalFailedMarker, _goalCompletedMarker, _goalImage)
};
