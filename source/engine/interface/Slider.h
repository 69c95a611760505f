#pragma once

#include "Control.h"
#include "Rectangle.h"

class Image;

// A value from 0 to its maximum, dragged from left to right.
class Slider : public Control
{
public:
    float Value = 0;
    float Maximum = 1;
    Ref<Image> FillImage; // its amount follows the value
    Ref<Rectangle> Knob;
    Action<float> Changed;

    void Set(float value);

    void OnCreated() override;
    void Press() override;
    void Drag(Vector2 screenMovement) override;
    Claim ClaimDrag(Vector2) const override { return Claim::Wanted; }

private:
    void FollowFinger();
    void Show();

    FIELDS_OF(Control, Value, Maximum, FillImage, Knob, Changed)
};
