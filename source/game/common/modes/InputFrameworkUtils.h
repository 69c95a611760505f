#pragma once

#include "engine/Camera.h"
#include "engine/Input.h"

// Where the player points, for modes that aim.
class InputFrameworkUtils
{
public:
    static Vector2 MousePosition2D(const Camera& referenceCamera)
    {
        return referenceCamera.ScreenToWorld(Input::GetPosition());
    }
    static bool DidTap() { return Input::WentDown(); }
};
