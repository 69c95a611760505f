#include "InGamePowerups.h"

#include "Effect.h"

#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/world/World.h"

REGISTER_COMPONENT(InGamePowerups)

void InGamePowerups::OnCreated()
{
    Instance = this;
}

void InGamePowerups::UsePowerup(Powerup* powerup)
{
    if (_activePowerup || !powerup)
        return;
    _firstClick = true;
    _activePowerup = powerup;
    powerup->Use();
}

bool InGamePowerups::IsAnyInUse()
{
    return HasActivePowerup() || !World::All<Effect>().empty();
}

void InGamePowerups::MouseDown()
{
    _firstClick = false; // that one is over, also where nobody told of its release
    if (_activePowerup)
        _activePowerup->MouseDown();
}

void InGamePowerups::MouseUp()
{
    if (std::exchange(_firstClick, false)) // of the press that picked it up
        return;
    if (Input::IsOnControl() && Pointer::IsRepeated()) // a double click on its button, or on that of the shop
        return;
    if (!_activePowerup || _activePowerup->IsAnimating())
        return;
    _activePowerup->MouseUp();
    OnPowerupComplete();
}

void InGamePowerups::OnButtonClicked()
{
    if (_activePowerup)
        _activePowerup->OnButtonClicked();
}

void InGamePowerups::OnPowerupComplete()
{
    if (const Ref<Powerup> powerup = std::exchange(_activePowerup, nullptr))
        powerup->OnComplete();
}
