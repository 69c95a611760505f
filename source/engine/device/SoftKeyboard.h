#pragma once

// The keyboard that a touch screen shows over the game. A desktop has none; playtests and tests can give it one.
class SoftKeyboard
{
public:
    static float GetHeight(); // screen pixels that it hides; 0 while it is away
    static bool IsVisible() { return GetHeight() > 0; }
    static void SetHeight(float pixels);
};
