#pragma once

#include "engine/core/Assets.h"

#include <string>

// Clips played now, by handle. What plays is a matter of the clock, so that waiting for a sound works without a device.
// The device follows. Sounds ignore the game's time scale.
struct Playback
{
    std::string Clip; // below the built sounds/ or music/: "match_1", "menu"
    float Volume = 1;
    float Pitch = 1;
    float Delay = 0; // counts as playing
    bool Loops = false;
    bool IsMusic = false; // heard one at a time, at its own pitch
};

using Voice = std::uint64_t; // 0 is none

class Audio
{
public:
    static Voice Play(const Playback& playback);
    static void Stop(Voice voice, float fadeSeconds = 0);
    static void SetVolume(Voice voice, float volume);
    static bool IsPlaying(Voice voice);
    static float GetTime(Voice voice);               // seconds since its delayed start
    static float GetLength(const std::string& clip); // 0 when there is no such clip
    static void StopAll();
    static void OpenDevice();           // only the game with a window does
    static void LoseDevice();           // the sound server went away: it is looked for until it is back
    static void SetPaused(bool paused); // what is heard, while the clock stands still as well
};
