#pragma once

#include "engine/world/Component.h"

// Says that the programme is a trial. Its object hides once there is a real partner.
class LoyaltyTrialNote : public Component
{
public:
    void OnCreated() override;
};
