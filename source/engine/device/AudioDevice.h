#pragma once

#include "Audio.h"

#include <filesystem>

// Makes audible what Audio plays, as far as there is a device. It answers nothing, so that nobody waits for it.
class AudioDevice
{
public:
    static void Open();
    static void Lose();
    static bool Return(); // looks for a lost one now and then; true when it is back, silent
    static void Start(Voice voice, const Playback& playback, const std::filesystem::path& file);
    static void Stop(Voice voice, float fadeSeconds);
    static void SetVolume(Voice voice, float volume);
    static void SetPaused(bool paused);
};
