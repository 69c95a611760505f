#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

#include <string>

enum class TouchPhase
{
    None, // no finger on the screen
    Began,
    Moved,
    Still,
    Ended,
    Cancelled
};

// One pointer, which is both the mouse and the first touch. A press and release within one poll arrive on two frames.
class Input
{
public:
    static TouchPhase GetPhase();
    static Vector2 GetPosition(); // screen pixels; (0, 0) before the first touch
    static bool IsDown();
    static bool WentDown(); // this frame
    static bool WentUp();
    // True while the press that is going on began on a control: then the board is not meant.
    static bool IsOnControl();
    static bool WasKeyPressed(std::string_view key); // "Escape", "Space", "F11"
    static std::string GetTypedText();               // this frame's

    // What the window or the playtester reports.
    static void Press(Vector2 position);
    static void Move(Vector2 position);
    static void Release(Vector2 position);
    static void Cancel();
    static void PressKey(std::string key);
    static void Type(std::string text);
};
