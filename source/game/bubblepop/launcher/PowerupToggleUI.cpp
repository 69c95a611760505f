/*
 * Turns a change of the switch into a change in the launcher. Toggle and Flip only set the widget;
 * its Changed event leads to OnToggleChanged, which tints the picture and then loads or unloads
 * the bubble, unless _colorToggle asks for the look alone.
 */
#include "PowerupToggleUI.h"

#include "ShooterObject.h"

#include "engine/interface/Image.h"

REGISTER_COMPONENT(BubblePop::PowerupToggleUI)

namespace BubblePop
{
void PowerupToggleUI::Setup(ShooterObject* shooterObject)
{
    _currentShooterObj = shooterObject;
    _toggle->Changed.Add(this, &PowerupToggleUI::OnToggleChanged);
}

void PowerupToggleUI::Toggle(bool turnOn, bool onlyColor)
{
    // Leaves before the mark is set: without a change to report, the mark could linger and swallow
    // the next real tap.
    if (_toggle->IsOn == turnOn)
        return;
    _colorToggle = onlyColor;
    _toggle->Set(turnOn);
}

void PowerupToggleUI::Flip()
{
    _toggle->Set(!_toggle->IsOn);
}

void PowerupToggleUI::OnToggleChanged(bool isOn)
{
    if (Image* image = Get<Image>())
        image->Tint = isOn ? _onColor : _offColor;
    if (std::exchange(_colorToggle, false))
        return;
    if (!isOn)
        _currentShooterObj->UnloadPowerupBubble(_specialBubble);
    else if (!_currentShooterObj->LoadPowerupBubble(_specialBubble))
        Toggle(false, true); // there is no bubble to replace
}
}
