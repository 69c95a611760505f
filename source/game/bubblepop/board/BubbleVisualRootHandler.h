#pragma once

#include "engine/world/Component.h"

namespace BubblePop
{
// On the picture of a bubble: when it was pushed off its place or squashed, it glides back.
class BubbleVisualRootHandler : public Component
{
public:
    float SNAP_SPEED = 10;
    Vector2 Place; // where it belongs, seen from its bubble

    void Squash(Vector2 scale);

    void Update() override;

private:
    bool _isSquashed = false;

    FIELDS(SNAP_SPEED)
};

// Keeps an object upright, whatever its parent does.
class BubbleBillboard : public Component
{
public:
    void Update() override;

private:
    FIELDS()
};
}
