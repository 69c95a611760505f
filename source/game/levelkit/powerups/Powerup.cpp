#include "Powerup.h"

#include "InGamePowerups.h"
#include "UsePowerupScreen.h"
#include "game/common/items/PowerupManager.h"

void Powerup::PickUp()
{
    if (InGamePowerups::Instance)
        InGamePowerups::Instance->UsePowerup(this);
}

void OwnedPowerup::Use()
{
    UsePowerupScreen::Instance->Show(_numKey, _buttonText);
}

void OwnedPowerup::OnComplete()
{
    UsePowerupScreen::Instance->Hide();
}

void OwnedPowerup::Consume() const
{
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->ConsumePowerup(_numKey, 1);
}
