/*
 * Holds at most one voice, since Play stops the old one before it starts the next.
 */
#include "AudioSource.h"

REGISTER_COMPONENT(SoundManager::AudioSource)

namespace SoundManager
{
void AudioSource::Play(const Playback& playback)
{
    Stop();
    _volume = playback.Volume;
    _voice = Audio::Play(playback);
}

void AudioSource::Stop()
{
    if (_voice)
        Audio::Stop(_voice);
    _voice = 0;
}

// The volume is also kept here, because GetVolume answers from it.
void AudioSource::SetVolume(float volume)
{
    _volume = volume;
    Audio::SetVolume(_voice, volume);
}
}
