#pragma once

#include "engine/world/Component.h"

namespace Match3
{
// Shakes its object for a moment. Shaken again meanwhile, it still ends where it stood before.
class ShakeTransformEffect : public Component
{
public:
    void Begin();

private:
    float _duration = 0.1f;
    float _strength = 0.1f;
    Vector2 _originalStartPos;
    RoutineHandle _shakeCoroutine;

    Routine Shake(Vector2 middle);

    FIELDS(_duration, _strength)
};
}
