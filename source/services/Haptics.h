#pragma once

#include <string>
#include <vector>

// The device's vibration. A desktop has none: pulses are only noted.
class Haptics
{
public:
    static constexpr int NoPreset = -1;

    static bool IsAvailable() { return false; } // the player can feel it
    static void PlayPreset(int preset);
    static void PlayClip(const std::string& clip);
    static void PlayEmphasis(float amplitude, float frequency); // one short pulse; both from 0 to 1

    struct Pulse
    {
        int Preset = NoPreset;
        std::string Clip;
        float Amplitude = 0;
        float Frequency = 0;
    };
    static const std::vector<Pulse>& GetPulses(); // the latest ones
    static void Clear();
};
