#pragma once

#include "Color.h"
#include "Layers.h"
#include "engine/core/Vector.h"
#include "engine/world/Component.h"
#include "engine/world/Object.h"

// The way in which things lie behind each other, among those of one layer and order.
struct SortingAxis
{
    float X = 0;
    float Y = 0;
    float Z = 1; // the depth

    float Along(const Placement& place) const { return X * place.X + Y * place.Y + Z * place.Depth; }
    FIELDS_AS_LIST(X, Y, Z)
};

// Looks at the plane from above its object's position. Cameras draw in order of depth, each over the ones before.
class Camera : public Component
{
public:
    float Size = 5; // half the visible height, in units
    int Depth = 0;
    SortingAxis SortsAlong;
    std::uint32_t Mask = Layers::All;
    std::vector<LayerName> SeenLayers; // replaces Mask when not empty
    bool Clears = true;
    Color Background{0.11f, 0.08f, 0.27f, 1};

    static Camera* GetMain(); // the working camera of least depth, or the one named "MainCamera"

    Vector2 ScreenToWorld(Vector2 pixel) const;
    Vector2 WorldToScreen(Vector2 point) const;
    Box GetView() const; // in units

    void OnCreated() override;

private:
    FIELDS(Size, Depth, SortsAlong, Mask, SeenLayers, Clears, Background)
};
