#pragma once

#include "engine/drawing/Color.h"
#include "engine/interface/Toggle.h"
#include "game/bubblepop/board/BubbleController.h"

namespace BubblePop
{
class ShooterObject;

// The switch that puts one kind of powerup bubble into the launcher, and takes it out again.
class PowerupToggleUI : public Component
{
public:
    void Setup(ShooterObject* shooterObject);
    void Toggle(bool turnOn, bool onlyColor); // only its look: the launcher is left as it is
    void Flip();                              // a tap
    void OnToggleChanged(bool isOn);
    BubbleController::SpecialBubble SpecialBubbleValue() const { return _specialBubble; }
    bool IsOn() const { return _toggle->IsOn; }

private:
    Ref<::Toggle> _toggle;
    Color _onColor;
    Color _offColor;
    BubbleController::SpecialBubble _specialBubble = BubbleController::POWERUP;
    Ref<ShooterObject> _currentShooterObj;
    bool _colorToggle = false;

    FIELDS(_toggle, _onColor, _offColor, _specialBubble)
    OPERATIONS(Flip)
};
}
