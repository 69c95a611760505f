#pragma once

#include "Powerup.h"

// The one powerup that the player holds. While there is one, the mode sends it every press and release in place of
// the board.
class InGamePowerups : public Component
{
public:
    static inline Ref<InGamePowerups> Instance;

    void UsePowerup(Powerup* powerup); // ignored while another one is held
    static bool HasActivePowerup() { return Instance && Instance->_activePowerup; }
    static int GetNumberInHand(); // of one that does nothing yet; 0 is none
    void PutBack();               // that one
    static bool IsAnyInUse();     // held, or what it has sent onto the board is still there
    void MouseDown();
    void MouseUp(); // one that hits nothing puts the powerup down unused
    void OnButtonClicked();
    void OnPowerupComplete(); // it has worked, or the level ends: it is put down

    void OnCreated() override;

private:
    Ref<Powerup> _activePowerup;
    bool _firstClick = false;

    static bool MayBeUsedUp();

    WATCH(_activePowerup, _firstClick)
};
