#pragma once

#include "engine/core/Vector.h"

#include <string>

// The game's window: shows each frame's picture, and tells the input and the world what the player does to it.
class Window
{
public:
    // As large as fits on the display, or as is asked for. False without a display.
    static bool Open(const std::string& title, Vector2 pixels = {});
    static void Close();

    static void HandleEvents();
    static bool IsMinimised();
    static void BringToFront();     // also when it was minimised
    static void WaitForNextFrame(); // a steady 60 a second, also where the display does not set the pace
};
