#pragma once

#include "Powerup.h"

#include "game/common/ui/dialogs/HastyTap.h"

// The one powerup that the player holds. While there is one, the mode sends it every press and release in place of
// the board.
class InGamePowerups : public Component
{
public:
    static inline Ref<InGamePowerups> Instance;

    bool PowerupsUseable = true;

    void UsePowerup(Powerup* powerup); // ignored while another one is held
    static bool HasActivePowerup() { return Instance && Instance->_activePowerup; }
    void MouseDown();
    void MouseUp(); // one that hits nothing puts the powerup down unused
    void OnButtonClicked();
    void OnPowerupComplete(); // the powerup calls it once it has worked
    void Close();             // the level ends: what is held is put down, and nothing is picked up
    void Open() { PowerupsUseable = true; }

    void OnCreated() override;

private:
    Ref<Powerup> _activePowerup;
    bool _firstClick = false;
    Common::HastyTap _secondClick;

    WATCH(PowerupsUseable, _activePowerup, _firstClick)
};
