#pragma once

#include "RocketBomb.h"

namespace Match3
{
// The powerup that hangs below a helicopter, as an object of its own.
class HelicopterFerriedBurst : public Component
{
public:
    void Setup(PieceType powerupToFerry, Object& target);
    void Update() override;

private:
    std::vector<PowerupVisual> _ferriedPowerupInfo;
    Ref<Object> _target;

    FIELDS(_ferriedPowerupInfo)
};
}
