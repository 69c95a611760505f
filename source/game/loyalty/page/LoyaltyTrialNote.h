#pragma once

#include "engine/core/Ref.h"
#include "engine/world/Component.h"

// Says that the programme is a trial. Its object hides once there is a real partner, and shows what it stood for.
class LoyaltyTrialNote : public Component
{
public:
    void OnCreated() override;

private:
    Ref<Object> _standsFor; // may be absent

    FIELDS(_standsFor)
};
