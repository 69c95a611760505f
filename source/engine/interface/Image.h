#pragma once

#include "Graphic.h"
#include "engine/drawing/Picture.h"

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
