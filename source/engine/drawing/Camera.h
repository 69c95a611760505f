#pragma once

#include "Color.h"
#include "Layers.h"
#include "engine/core/Vector.h"
#include "engine/world/Component.h"

// Looks at the plane from above its object's position. Cameras draw in order of depth, each over the ones before.
class Camera : public Component
{
public:
    float Size = 5; // half the visible height, in units
    int Depth = 0;
    std::uint32_t Mask = Layers::All;
    std::vector<std::string> SeenLayers; // replaces Mask when not empty
    bool Clears = true;
    Color Background{0.11f, 0.08f, 0.27f, 1};

    static Camera* GetMain(); // the working camera of least depth, or the one named "MainCamera"

    Vector2 ScreenToWorld(Vector2 pixel) const;
    Vector2 WorldToScreen(Vector2 point) const;
    Box GetView() const; // in units

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    FIELDS(Size, Depth, Mask, SeenLayers, Clears, Background)
};
