/*
 * Declares the shared way to the powerup switches, used by the launcher.
 */
#pragma once

#include "PowerupToggleUI.h"

namespace BubblePop
{
// The row of powerup switches below the launcher.
class PowerupToggleController : public Component
{
public:
    // Empty until OnCreated has run.
    static inline Ref<PowerupToggleController> Instance;

    // With onlyColor the switch changes its look, and the launcher keeps its bubble.
    void ToggleOff(int specialBubble, bool onlyColor);
    void SetAllToggles(bool turnOn, bool onlyColor);

    void OnCreated() override;

private:
    std::vector<Ref<PowerupToggleUI>> _toggles;
    Ref<ShooterObject> _currentShooterObj;

    FIELDS(_toggles, _currentShooterObj)
};
}
