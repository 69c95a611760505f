#pragma once

#include "Color.h"
#include "Component.h"
#include "Picture.h"

// Draws a picture in the plane, sorted by layer, then order, then depth.
class SpriteRenderer : public Component
{
public:
    Asset<Picture> Sprite;
    Color Tint;
    Vector2 Size; // in units; (0, 0) is the picture's own. A picture with borders is stretched by them
    bool FlipX = false;
    bool FlipY = false;
    std::string SortingLayer = "Default";
    int Order = 0;
    Ref<class ClipArea> Clip; // draws only inside it

    void SetSprite(const std::string& name) { Sprite = Asset<Picture>(name); }
    Vector2 GetDrawnSize() const; // in its own units

    void Draw(Drawing& drawing) const override;

private:
    FIELDS(Sprite, Tint, Size, FlipX, FlipY, SortingLayer, Order, Clip)
};

// Sorts all that is drawn below its object as one.
class SortingGroup : public Component
{
public:
    std::string SortingLayer = "Default";
    int Order = 0;

    void BeginDrawing(Drawing& drawing) const override;

private:
    FIELDS(SortingLayer, Order)
};

// An upright box in the plane that others are clipped by.
class ClipArea : public Component
{
public:
    Vector2 Size{1, 1};
    Vector2 Offset;
    Box GetWorldBox() const;

private:
    FIELDS(Size, Offset)
};
