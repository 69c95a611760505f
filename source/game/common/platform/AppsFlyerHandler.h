#pragma once

#include "engine/world/Component.h"

// The attribution service, which learns what brought a player here. Callers go on when there is none.
class AppsFlyerHandler : public Component
{
public:
    static inline Ref<AppsFlyerHandler> Instance;
    virtual void Start() = 0;

    static void Initialize()
    {
        if (Instance)
            Instance->Start();
    }
};
