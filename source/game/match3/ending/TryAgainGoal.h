#pragma once

#include "engine/world/Component.h"

namespace Match3
{
class LevelGoal;

// One goal of a lost level, met or not.
class TryAgainGoal : public Component
{
public:
    void SetImage(const LevelGoal& goal, bool completed);

private:
    Ref<Object> _goalFailedMarker;
    Ref<Object> _goalCompletedMarker;

    FIELDS(_goalFailedMarker, _goalCompletedMarker)
};
}
