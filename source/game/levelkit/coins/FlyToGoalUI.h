#pragma once

#include "game/common/animation/FlyToCounterUI.h"

class LevelGoalUI;

// Brings its reward to a goal in the bar. It counts exactly once: on arrival, or when the level is left before.
class FlyToGoalUI : public Common::FlyToCounterUI
{
public:
    void Init(const std::string& goalString, int coinReward, bool controlScale);
    void SetDipAmount(float dipAmount) { _dipAmount = dipAmount; }

    void OnDestroyed() override;

private:
    std::string _goalString;
    int _coinReward = 1;

    LevelGoalUI* FindDisplay() const;
    std::optional<Counter> FindCounter() const override;
    void Count() override;

    FIELDS_OF(FlyToCounterUI)
    WATCH(_goalString, _coinReward)
};
