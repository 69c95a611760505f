#pragma once

#include "engine/core/Vector.h"

// The logical screen: fixed at start, whatever the window is resized to. Points count pixels from its lower left.
class Screen
{
public:
    static Vector2 GetSize();
    static Box GetSafeArea();
    static void SetSize(Vector2 pixels); // before the first scene
};
