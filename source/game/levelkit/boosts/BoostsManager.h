#pragma once

#include "Boost.h"

// Uses the boosters that were chosen for the level, one after another, before play begins.
class BoostsManager : public Component
{
public:
    static inline Ref<BoostsManager> Instance;

    void ApplyBoosts();
    bool IsDone() const;

    void OnCreated() override;

private:
    std::vector<Ref<Boost>> _boosts; // booster 1 first
    std::vector<Ref<Boost>> _activatedBoosts;
    float _timeBetweenBoosts = 0.25f;

    Routine ActivateNextBoost();

    FIELDS(_boosts, _timeBetweenBoosts)
    WATCH(_activatedBoosts)
};
