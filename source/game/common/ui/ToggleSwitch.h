#pragma once

#include "engine/world/Component.h"

class Rectangle;
class Toggle;

namespace Common
{
// Lets the knob of the toggle on the same object slide to its other side. Until it is there, taps do nothing.
class ToggleSwitch : public Component
{
public:
    void OnCreated() override;
    void OnDisabled() override;
    void Update() override;

private:
    Ref<Toggle> _toggle;
    Ref<Rectangle> _toggleSlider;
    // Of the knob's middle along the switch; the knob is as wide as the rest.
    float _toggleSliderOffPosition = 0.282f;
    float _toggleSliderOnPosition = 0.718f;
    float _slideTime = 0.15f;
    float _share = 0; // 1 is on
    bool _animatingSlide = false;

    void Slide(bool isOn);
    void PlaceKnob(float share);
    void End();

    FIELDS(_toggleSlider, _toggleSliderOffPosition, _toggleSliderOnPosition, _slideTime)
    WATCH(_animatingSlide)
};
}
