#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

#include <string>

namespace Common
{
// Shows over the board what a running event has just counted: a plus sign, the amount and the goal's icon.
class EventDingDongFactory : public Component
{
public:
    static inline Ref<EventDingDongFactory> Instance;

    virtual void CreateDingDong(const std::string& goalType, int amount, Vector2 position) = 0;
};
}
