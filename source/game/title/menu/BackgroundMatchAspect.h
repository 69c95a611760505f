#pragma once

#include "engine/core/Vector.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

// Lets the picture on its object cover the whole screen, uncut in its proportions.
class BackgroundMatchAspect : public Component
{
public:
    // The least size of the sprite's proportions that covers the screen; `reference` is the screen in canvas units.
    static Vector2 Cover(Vector2 sprite, Vector2 screen, Vector2 reference);

    // How far down it moves, as a share of its height, so that a wide screen still shows the area's landmark.
    static float Lower(float visibleShare);

    void MatchBackgroundAspectRatio();
    void SetSprite(const Asset<Picture>& sprite);

    void OnCreated() override { MatchBackgroundAspectRatio(); }

private:
    FIELDS()
};
