#pragma once

#include "engine/core/DateTime.h"

// The one clock that everything asks, sound included. In the playtester it is virtual: 1/60 s a frame.
class Clock
{
public:
    static float GetFrameTime(); // scaled seconds since the last frame, not clamped
    static float GetUnscaledFrameTime();
    static double GetTime();     // scaled seconds since the start
    static double GetRealTime(); // real seconds since the start
    static DateTime GetUtcNow(); // the device's own
    static long GetFrame();      // counts from 1
    static void SetTimeScale(float scale);

    // The runtime's and the playtester's.
    static void BeginFrame(double seconds);
    static void CatchUp(double realTime); // after time without frames: the game was minimised, or the computer asleep
    static void SetUtc(DateTime now);     // from here on it runs with real time
    static void Reset();
};
