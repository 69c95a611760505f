#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Canvas;

namespace Common
{
// Gives the canvas on the same object room between a least and a greatest size: a phone sees the first from edge to
// edge, a very tall or very wide screen gets more room rather than larger buttons.
class AutoClampCanvasScaler : public Component
{
public:
    static float ScaleFor(Vector2 screen, Vector2 target, Vector2 most);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override; // back to screen pixels
    void Update() override;

private:
    Ref<Canvas> _canvas;
    Vector2 _targetReferenceResolution{1334, 2320};
    Vector2 _maxReferenceResolution{1740, 2892};
    Vector2 _prevScreenSize;

    void Handle();

    FIELDS(_targetReferenceResolution, _maxReferenceResolution)
};
}
