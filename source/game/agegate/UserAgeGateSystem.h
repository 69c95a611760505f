#pragma once

#include "engine/world/Component.h"

// Whether the player is old enough, as far as the device tells. Callers go on when there is no such gate.
class UserAgeGateSystem : public Component
{
public:
    static inline Ref<UserAgeGateSystem> CurrentUserAgeGateSystemInstance;
    virtual void Refresh() = 0; // reads its part of the remote configuration again

    static void MarkForRefresh()
    {
        if (CurrentUserAgeGateSystemInstance)
            CurrentUserAgeGateSystemInstance->Refresh();
    }
};
