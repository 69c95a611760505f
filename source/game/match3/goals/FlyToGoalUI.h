/*
 * Joins the shared flight to a counter with StillCounts, which the end of a level checks before it
 * decides the result.
 */
#pragma once

#include "GoalType.h"

#include "game/common/animation/FlyToCounterUI.h"
#include "game/levelframe/StillCounts.h"

namespace Match3
{
// Something collected on its way to its goal's icon.
class FlyToGoalUI : public Common::FlyToCounterUI, public Common::StillCounts
{
public:
    void Init(GoalType goalType, bool controlScale);

private:
    // Stays NONE until Init, which therefore has to come before the flight.
    GoalType _goalType = GoalType::NONE;

    std::optional<Counter> FindCounter() const override;
    void Count() override;

    FIELDS_OF(FlyToCounterUI)
    WATCH(_goalType)
};
}
