/*
 * Lets a knob follow its toggle. A change makes Slide lock the toggle, Update moves _share towards
 * 0 for off or 1 for on, and End unlocks the toggle on arrival or when disabled.
 */
#include "ToggleSwitch.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Toggle.h"
#include "engine/world/Clock.h"

#include <algorithm>

REGISTER_COMPONENT(Common::ToggleSwitch)

namespace Common
{
void ToggleSwitch::OnCreated()
{
    _toggle = Get<Toggle>();
    _toggle->Changed.Add(this, &ToggleSwitch::Slide);
    PlaceKnob(_toggle->IsOn);
}

void ToggleSwitch::Slide(bool)
{
    _animatingSlide = true;
    _toggle->IsInteractable = false;
}

void ToggleSwitch::Update()
{
    const float target = _toggle->IsOn;
    // The exact comparison works because the steps below are cut off at the target.
    if (_share == target)
        return End();
    const float step = _animatingSlide && _slideTime > 0 ? Clock::GetFrameTime() / _slideTime : 1;
    PlaceKnob(target > _share ? std::min(target, _share + step) : std::max(target, _share - step));
}

void ToggleSwitch::End()
{
    // Unlocks only after a slide, so a toggle that was locked elsewhere stays so.
    if (std::exchange(_animatingSlide, false))
        _toggle->IsInteractable = true;
}

void ToggleSwitch::OnDisabled()
{
    End();
}

void ToggleSwitch::PlaceKnob(float share)
{
    _share = share;
    const float middle = _toggleSliderOffPosition + (_toggleSliderOnPosition - _toggleSliderOffPosition) * share;
    // The smaller margin keeps the knob inside at both ends: off at 0.25 and on at 0.7 give 0.25.
    const float half = std::min(_toggleSliderOffPosition, 1 - _toggleSliderOnPosition);
    _toggleSlider->SetAnchors({middle - half, 0}, {middle + half, 1});
}
}
