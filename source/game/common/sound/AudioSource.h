/*
 * Wraps one voice of the audio device in a component, so that a sound can be stopped, faded and
 * cleaned up with its object.
 */
#pragma once

#include "engine/device/Audio.h"
#include "engine/world/Component.h"

namespace SoundManager
{
// One clip that plays; it falls silent with its object.
class AudioSource : public Component
{
public:
    void Play(const Playback& playback);
    void Stop();
    void SetVolume(float volume);
    float GetVolume() const { return _volume; }
    bool IsPlaying() const { return Audio::IsPlaying(_voice); }
    float GetTime() const { return Audio::GetTime(_voice); }

    void OnDestroyed() override { Stop(); }

private:
    // 0 while there is no voice to stop.
    Voice _voice = 0;
    float _volume = 1;
};
}
