#pragma once

#include <string>
#include <vector>

// The device's vibration. A desktop has none: pulses are only noted.
class Haptics
{
public:
    static constexpr int NoPreset = -1;

    static void PlayPreset(int preset);
    static void PlayClip(const std::string& clip);

    struct Pulse
    {
        int Preset = NoPreset;
        std::string Clip;
    };
    static const std::vector<Pulse>& GetPulses(); // the latest ones
    static void Clear();
};
