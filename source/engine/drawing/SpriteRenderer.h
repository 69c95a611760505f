#pragma once

#include "Color.h"
#include "Picture.h"
#include "Layers.h"
#include "engine/world/Component.h"

// Draws a picture in the plane, sorted by layer, then order, then depth.
class SpriteRenderer : public Component
{
public:
    Asset<Picture> Sprite;
    Color Tint;
    Vector2 Size; // in units; (0, 0) is the picture's own. A picture with borders is stretched by them
    bool FlipX = false;
    bool FlipY = false;
    SortingLayerName SortingLayer = "Default";
    int Order = 0;
    Ref<class ClipArea> Clip; // draws only inside it

    void SetSprite(const std::string& name) { Sprite = Asset<Picture>(name); }
    Vector2 GetDrawnSize() const; // in its own units

    void Draw(Drawing& drawing) const override;

private:
    FIELDS(Sprite, Tint, Size, FlipX, FlipY, SortingLayer, Order, Clip)
};
