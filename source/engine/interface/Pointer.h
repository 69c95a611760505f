#pragma once

// Brings the finger to the controls: a press to the topmost one under it, a drag to the one around it that wants it, and
// a click only where press and release meet the same control.
class Pointer
{
public:
    static bool BeganOnControl();      // the press that is going on, or ended this frame
    static void Scroll(float notches); // the mouse wheel turned upwards over a list
    static void Step();                // once a frame, after Input knows what happened
};
