#pragma once

// While one exists, somebody outside is asked who lives in real time: the playtester, else as fast as it can be, then
// runs no faster than that.
class Pace
{
public:
    Pace();
    ~Pace();
    Pace(const Pace&) = delete;
    Pace& operator=(const Pace&) = delete;

    static bool IsKept(); // one exists

    // The playtester's, after each frame: waits until as much real time has passed since the last one.
    static void Keep(double seconds);
};
