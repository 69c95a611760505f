#pragma once

#include "engine/world/Component.h"

// Whether the game may be played where the player is. Callers go on when there is no such rule.
class StateReverseLookupHandler : public Component
{
public:
    static inline Ref<StateReverseLookupHandler> Instance;
    virtual void LoadRemoteConfigData() = 0;
};
