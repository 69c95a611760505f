#pragma once

#include "engine/world/Component.h"

// Sign in with Apple, where the device has it.
class AppleHandler : public Component
{
public:
    static inline Ref<AppleHandler> Instance;
    virtual void Initialize() = 0;
    virtual bool IsAuthenticating() const = 0;
};
