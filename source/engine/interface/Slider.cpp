/*
 * Turns the finger's place along the slider's rectangle into a value and shows it by the fill and
 * the knob. Press and Drag both end in Set, which calls Changed only when the clamped value
 * differs.
 */
#include "Slider.h"

#include "Image.h"
#include "Canvas.h"
#include "Input.h"

REGISTER_COMPONENT(Slider)

void Slider::OnCreated()
{
    Show();
}

void Slider::Set(float value)
{
    value = std::clamp(value, 0.0f, std::max(Maximum, 0.0f));
    if (value == Value)
        return;
    Value = value;
    Show();
    Changed(value);
}

void Slider::Show()
{
    const float share = Maximum > 0 ? std::clamp(Value / Maximum, 0.0f, 1.0f) : 0;
    if (FillImage)
        FillImage->Amount = share;
    if (Knob)
        Knob->SetAnchors({share, Knob->GetAnchorMin().Y}, {share, Knob->GetAnchorMax().Y});
}

void Slider::Press()
{
    FollowFinger();
}

void Slider::Drag(Vector2)
{
    FollowFinger();
}

void Slider::FollowFinger()
{
    const Rectangle* track = GetObject().GetRectangle();
    if (!track || track->GetSize().X <= 0)
        return;
    const Vector2 finger = GetObject().ToLocal(Canvas::ScreenToWorld(Input::GetPosition()));
    const Box box = track->GetLocalBox();
    // At 30 of a width of 120, with a Maximum of 10, this asks for 2.5. Set clamps a finger beyond
    // either end.
    Set((finger.X - box.Min.X) / box.Size.X * Maximum);
}
