#pragma once

#include "FlyToGoalUI.h"

// A move that was left over, turned into coins.
class FlyingCoin : public Component
{
public:
    int CoinAward = 1;

    FlyToGoalUI& GetFlight() const { return *_flyToUI; }

    void OnStarted() override;

private:
    Ref<FlyToGoalUI> _flyToUI;

    FIELDS(_flyToUI)
    WATCH(CoinAward)
};
