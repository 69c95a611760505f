#pragma once

class Control;
class Tap;

// Brings the finger to the controls: a press to the topmost one under it, a drag to the one around it that wants it, and
// a click only where press and release meet the same control. A hasty one doesn't answer: see Tap.
class Pointer
{
public:
    // Of the press that is going on, or ended this frame:
    static const Tap& GetTap();
    static bool BeganOnControl(); // or was meant for one that has gone from there

    static void PressKey(Control& control); // a key that stands for it, as a finger that always taps in one place
    static void Scroll(float notches);      // the mouse wheel turned upwards over a list
    static void Step();                     // once a frame, after Input knows what happened
};
