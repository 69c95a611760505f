#pragma once

// Brings the finger to the controls: a press to the topmost one under it, a drag to the one around it that wants it, and
// a click only where press and release meet the same control.
//
// Who taps on in one place, by a double click or to hurry something, means what he found there at first. What has taken
// its place since, and Costs something, doesn't answer until he pauses or taps elsewhere. Nor does it before it can be
// seen.
class Pointer
{
public:
    static bool BeganOnControl();      // the press that is going on, or ended this frame
    static bool IsRepeated();          // that press goes on with a series in one place
    static void ChangeMeaning();       // the button that was tapped stands for something else from now on
    static void Scroll(float notches); // the mouse wheel turned upwards over a list
    static void Step();                // once a frame, after Input knows what happened
};
