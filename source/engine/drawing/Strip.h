#pragma once

#include "Color.h"
#include "Picture.h"
#include "Layers.h"
#include "engine/world/Component.h"

// A band of pictures through points in the plane, such as an aim line.
class Strip : public Component
{
public:
    struct Corner
    {
        Vector2 Position; // in the world
        Vector2 Texture;  // X runs along the band and repeats the picture at each whole number; Y from 0 to 1 across it
    };

    Asset<Picture> Sprite;
    Color Tint;
    SortingLayerName SortingLayer = "Default";
    int Order = 0;
    std::vector<Corner> Corners; // four for each piece: two where it starts, two where it ends

    void Draw(Drawing& drawing) const override;

private:
    FIELDS(Sprite, Tint, SortingLayer, Order)
};
