#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Lies for a moment where a tap has closed something: the second half of a double click must not reach the board below.
class TapShield : public Component
{
public:
    static void Raise(); // below the finger that lets go now, if any

    void OnCreated() override;
    void OnStarted() override { StartRoutine(Vanish()); }

private:
    Ref<Object> _spot;
    float _time = 0.5f;

    Routine Vanish();

    FIELDS(_spot, _time)
};
}
