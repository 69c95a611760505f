#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Rectangle;

namespace Common
{
// Grows until it covers another rectangle, by default its whole canvas. It never shrinks.
class ScaleUpToFillRect : public Component
{
public:
    void OnEnabled() override;
    void LateUpdate() override;

private:
    Ref<Rectangle> _targetRectTransform;
    Vector2 _fittedSize; // its own, and the target's
    Vector2 _fittedTarget;

    FIELDS(_targetRectTransform)
};
}

// Moves and stretches a panel by as much as the screen is narrower or wider than the one it was made for.
class UIVerticalPositionShifter : public Component
{
public:
    void OnCreated() override;

private:
    Vector2 _referenceResolution{1080, 1920};

    FIELDS(_referenceResolution)
};
