/*
 * Keeps the ferried powerup's visual at its target's position, first from Setup and then on Update
 * while _target is set.
 */
#include "HelicopterFerriedBurst.h"

REGISTER_COMPONENT(Match3::HelicopterFerriedBurst)

namespace Match3
{
void HelicopterFerriedBurst::Setup(PieceType powerupToFerry, Object& target)
{
    PowerupVisual::Show(_ferriedPowerupInfo, powerupToFerry);
    _target = &target;
    Update();
}

void HelicopterFerriedBurst::Update()
{
    if (_target)
        GetObject().SetPosition(_target->GetPosition());
}
}
