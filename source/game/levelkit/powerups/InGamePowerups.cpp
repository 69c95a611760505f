#include "InGamePowerups.h"

#include "Effect.h"

#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"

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

int InGamePowerups::GetNumberInHand()
{
    return HasActivePowerup() && !Instance->_activePowerup->IsAnimating() ? Instance->_activePowerup->GetNumKey() : 0;
}

void InGamePowerups::PutBack()
{
    if (GetNumberInHand() != 0)
        OnPowerupComplete();
}

bool InGamePowerups::IsAnyInUse()
{
    return HasActivePowerup() || Effect::IsAny();
}

// Not by the taps that picked it up, or bought it.
bool InGamePowerups::MayBeUsedUp()
{
    return Pointer::GetTap().MayCost(Cost::Much);
}

void InGamePowerups::MouseDown()
{
    _firstClick = false; // that one is over, also where nobody told of its release
    if (_activePowerup && MayBeUsedUp())
        _activePowerup->MouseDown();
}

void InGamePowerups::MouseUp()
{
    if (std::exchange(_firstClick, false)) // of the press that picked it up
        return;
    if (!_activePowerup || _activePowerup->IsAnimating() || !MayBeUsedUp())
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
