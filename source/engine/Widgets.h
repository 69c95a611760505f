#pragma once

#include "Button.h"
#include "Canvas.h"
#include "Color.h"
#include "InputField.h"
#include "LayoutGroup.h"
#include "Picture.h"
#include "ScrollView.h"
#include "Slider.h"
#include "Toggle.h"

// What stands on a canvas. Each needs a Rectangle on its object.

class Graphic : public Component
{
public:
    Color Tint;
    bool StopsClicks = true; // a click on it does not reach what is behind

protected:
    FIELDS(Tint, StopsClicks)
};

// A picture filling its rectangle; one with borders is stretched by them.
class Image : public Graphic
{
public:
    enum class Fill
    {
        Full,
        Horizontal, // from the left
        Vertical,   // from the bottom
        Radial      // clockwise from the top
    };
    Asset<Picture> Sprite;
    Fill How = Fill::Full;
    float Amount = 1; // of the fill
    bool KeepsAspect = false;

    void SetSprite(const std::string& name) { Sprite = Asset<Picture>(name); }

    void Draw(Drawing& drawing) const override;

private:
    void DrawRadially(Drawing& drawing, const Box& box) const;

    FIELDS_OF(Graphic, Sprite, How, Amount, KeepsAspect)
};
NAMES(Image::Fill, Full, Horizontal, Vertical, Radial)

class Text : public Graphic
{
public:
    enum class Align
    {
        Left,
        Center,
        Right
    };
    std::string Content;
    std::string Table; // with Entry: a localised text, which then replaces Content
    std::string Entry;
    float FontSize = 48;
    float MinimumSize = 0; // above 0: shrinks to fit its rectangle, down to this
    bool IsBold = true;
    Align Alignment = Align::Center;
    bool Wraps = true;
    Color Outline{0, 0, 0, 1};
    float OutlineWidth = 0; // without one there is no outline
    bool HasShadow = false;

    void SetContent(std::string content) { Content = std::move(content); }
    Vector2 Measure(float width = 0) const; // wrapped to a width when there is one

    void OnCreated() override;
    void Draw(Drawing& drawing) const override;

private:
    mutable float _drawnScale = 0; // of the last frame: letters are made anew only for a scale that stays
    mutable float _letterScale = 0;

    float FittingSize(Vector2 room) const;

    FIELDS_OF(Graphic, Content, Table, Entry, FontSize, MinimumSize, IsBold, Alignment, Wraps, Outline, OutlineWidth,
              HasShadow)
};
NAMES(Text::Align, Left, Center, Right)

// Clips everything below it to its rectangle.
class RectangleMask : public Component
{
public:
    void BeginDrawing(Drawing& drawing) const override;

private:
    FIELDS()
};
