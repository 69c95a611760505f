#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Shows on the main menu how long events count double.
class X2MultiplierTimer : public Component
{
public:
    static inline Ref<X2MultiplierTimer> Instance;

    virtual void UpdateEndTime() = 0; // it may have grown
    virtual void StartTimer() = 0;
};
}
