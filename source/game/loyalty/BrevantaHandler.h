#pragma once

#include "engine/world/Component.h"

// The partner's loyalty programme. Callers go on when the title has none.
class BrevantaHandler : public Component
{
public:
    virtual void Initialize() = 0; // signs in again silently; nobody waits for it
};
