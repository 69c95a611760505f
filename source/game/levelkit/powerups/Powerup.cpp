#include "Powerup.h"

#include "InGamePowerups.h"

void Powerup::PickUp()
{
    if (InGamePowerups::Instance)
        InGamePowerups::Instance->UsePowerup(this);
}
