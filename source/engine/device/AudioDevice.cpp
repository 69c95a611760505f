#include "AudioDevice.h"

#include "engine/core/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <cmath>
#include <future>
#include <map>
#include <vector>

namespace
{
constexpr int Rate = 44100;
constexpr int Channels = 48;
constexpr int MostEqual = 4;   // more of the same sound only get louder, not richer
constexpr int PitchSteps = 50; // for 1: a difference of 2 % is not heard, and each pitch is kept

using Frame = std::array<std::int16_t, 2>; // left and right

struct Clip
{
    std::vector<Frame> Frames;
    Mix_Chunk Chunk{};

    void Finish()
    {
        Chunk = {0, reinterpret_cast<Uint8*>(Frames.data()), static_cast<Uint32>(Frames.size() * sizeof(Frame)),
                 MIX_MAX_VOLUME};
    }
};
using Loading = std::shared_future<std::shared_ptr<Clip>>;

struct Sounding
{
    Voice Who = 0;
    std::string Name;
};
struct Waiting
{
    Voice Who;
    Playback What;
    Loading From;
};

bool isOpen = false;
std::array<Sounding, Channels> sounding;
std::vector<Waiting> waiting;
std::map<std::pair<std::string, int>, Loading> clips; // by file and pitch

std::shared_ptr<Clip> Load(const std::string& file)
{
    auto clip = std::make_shared<Clip>();
    if (Mix_Chunk* chunk = Mix_LoadWAV(file.c_str()))
    {
        const auto* frames = reinterpret_cast<const Frame*>(chunk->abuf);
        clip->Frames.assign(frames, frames + chunk->alen / sizeof(Frame));
        Mix_FreeChunk(chunk);
    }
    else
        Log::Error("{} can't be played: {}", file, Mix_GetError());
    clip->Finish();
    return clip;
}

std::shared_ptr<Clip> Resample(const Clip& source, float pitch)
{
    auto clip = std::make_shared<Clip>();
    if (source.Frames.size() < 2)
        return clip;
    clip->Frames.resize(static_cast<std::size_t>(source.Frames.size() / pitch));
    for (std::size_t index = 0; index < clip->Frames.size(); ++index)
    {
        const double place = std::min<double>(index * static_cast<double>(pitch), source.Frames.size() - 1.001);
        const auto before = static_cast<std::size_t>(place);
        for (int side = 0; side < 2; ++side)
            clip->Frames[index][side] = static_cast<std::int16_t>(
                std::lerp(static_cast<double>(source.Frames[before][side]),
                          static_cast<double>(source.Frames[before + 1][side]), place - before));
    }
    clip->Finish();
    return clip;
}

// Music takes a while to decode, which a thread does.
Loading Find(const std::string& file, int pitch, bool isLong)
{
    const auto [place, isNew] = clips.try_emplace({file, pitch});
    if (!isNew)
        return place->second;
    const std::launch how = isLong ? std::launch::async : std::launch::deferred;
    if (pitch == PitchSteps)
        place->second = std::async(how, &Load, file).share();
    else
    {
        const Loading source = Find(file, PitchSteps, isLong);
        place->second =
            std::async(how, [source, pitch] { return Resample(*source.get(), static_cast<float>(pitch) / PitchSteps); })
                .share();
    }
    return place->second;
}

int ChannelOf(Voice voice)
{
    const auto found =
        std::find_if(sounding.begin(), sounding.end(), [voice](const Sounding& one) { return one.Who == voice; });
    return found == sounding.end() ? -1 : static_cast<int>(found - sounding.begin());
}

int VolumeOf(float volume)
{
    return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME);
}

void Begin(const Waiting& one)
{
    int equal = 0;
    for (int channel = 0; channel < Channels; ++channel)
        equal += sounding[channel].Name == one.What.Clip && Mix_Playing(channel);
    Clip& clip = *one.From.get();
    if (equal >= MostEqual || clip.Frames.empty())
        return;
    const int channel = Mix_PlayChannel(-1, &clip.Chunk, one.What.Loops ? -1 : 0);
    if (channel < 0)
        return;
    Mix_Volume(channel, VolumeOf(one.What.Volume));
    sounding[channel] = {one.Who, one.What.Clip};
}

void Close()
{
    if (!isOpen)
        return;
    Mix_HaltChannel(-1);
    waiting.clear();
    clips.clear(); // waits for what is still loading
    Mix_CloseAudio();
    isOpen = false;
}
}

void AudioDevice::Open()
{
    if (isOpen)
        return;
    // No other format is allowed, so that clips can be resampled here.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0)
    {
        Log::Warning("There is no sound: {}", SDL_GetError());
        return;
    }
    isOpen = true;
    Mix_AllocateChannels(Channels);
    std::atexit(&Close);
}

void AudioDevice::Start(Voice voice, const Playback& playback, const std::filesystem::path& file)
{
    if (!isOpen)
        return;
    const int pitch = std::max(1, static_cast<int>(std::lround(playback.Pitch * PitchSteps)));
    const Waiting one{voice, playback, Find(file.string(), pitch, playback.IsMusic)};
    if (playback.IsMusic)
        waiting.push_back(one);
    else
        Begin(one);
}

void AudioDevice::Step()
{
    std::erase_if(waiting,
                  [](const Waiting& one)
                  {
                      if (one.From.wait_for(std::chrono::seconds(0)) == std::future_status::timeout)
                          return false;
                      Begin(one);
                      return true;
                  });
}

void AudioDevice::Stop(Voice voice, float fadeSeconds)
{
    std::erase_if(waiting, [voice](const Waiting& one) { return one.Who == voice; });
    const int channel = ChannelOf(voice);
    if (channel < 0)
        return;
    if (fadeSeconds > 0)
        Mix_FadeOutChannel(channel, static_cast<int>(fadeSeconds * 1000));
    else
        Mix_HaltChannel(channel);
}

void AudioDevice::SetVolume(Voice voice, float volume)
{
    for (Waiting& one : waiting)
        if (one.Who == voice)
            one.What.Volume = volume;
    if (const int channel = ChannelOf(voice); channel >= 0)
        Mix_Volume(channel, VolumeOf(volume));
}
