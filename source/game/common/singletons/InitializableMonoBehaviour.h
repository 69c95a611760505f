#pragma once

#include "engine/world/Component.h"

namespace Common
{
// A component whose readiness others wait for.
class InitializableMonoBehaviour : public Component
{
public:
    virtual bool Initialized() const { return true; }
};
}
