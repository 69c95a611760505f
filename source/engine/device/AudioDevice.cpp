#include "AudioDevice.h"

#include "engine/core/Log.h"
#include "engine/core/Silence.h"
#include "engine/world/Clock.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <atomic>
#include <chrono>
#include <map>
#include <memory>
#include <vector>

namespace
{
constexpr int Rate = 44100;
constexpr int Channels = 48;
constexpr int MostEqual = 4;   // more of the same sound only get louder, not richer
constexpr double Apart = 0.03; // seconds: what begins closer together is heard as one, and only gets louder as well
constexpr int PitchSteps = 50; // for 1: a difference of 2 % is not heard, and each pitch is kept

using Frame = std::array<std::int16_t, 2>; // left and right

struct LoadedClip
{
    std::vector<Frame> Frames;
    Mix_Chunk Chunk{};

    void Finish()
    {
        Chunk = {0, reinterpret_cast<Uint8*>(Frames.data()), static_cast<Uint32>(Frames.size() * sizeof(Frame)),
                 MIX_MAX_VOLUME};
    }
};

struct Sounding
{
    Voice Who = 0;
    std::string Name;
    double Begin = 0;
};

// Read from its file while it plays: whole, a few minutes of music take as much memory as the rest of the game.
struct Tune
{
    Voice Who = 0;
    std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)> Music{nullptr, &Mix_FreeMusic};
};

bool isOpen = false;
bool isLost = false;
std::array<Sounding, Channels> sounding;
Tune tune;                                               // there is one at a time: the next takes its place
std::map<std::pair<std::string, int>, LoadedClip> clips; // by file and pitch
std::atomic<bool> isCut = false;                         // something has begun or ended in the middle of a wave
std::array<int, 2> next{};                               // where the wave is going, left and right

// A wave that jumps clicks. So what is heard goes on as it was going, and finds its way within some milliseconds.
void SmoothCut(void*, Uint8* stream, int size)
{
    auto* frames = reinterpret_cast<Frame*>(stream);
    const int count = size / static_cast<int>(sizeof(Frame));
    const bool jumps = isCut.exchange(false);
    for (int side = 0; side < 2; ++side)
    {
        const int jump = jumps ? next[side] - frames[0][side] : 0;
        for (int index = 0; index < count; ++index)
            frames[index][side] = static_cast<std::int16_t>(
                std::clamp(frames[index][side] + jump * (count - index) / count, -32768, 32767));
        next[side] = 2 * frames[count - 1][side] - frames[count - 2][side];
    }
}

void Load(LoadedClip& clip, const std::string& file)
{
    if (Mix_Chunk* chunk = Mix_LoadWAV(file.c_str()))
    {
        const auto* frames = reinterpret_cast<const Frame*>(chunk->abuf);
        clip.Frames.assign(frames, frames + chunk->alen / sizeof(Frame));
        Mix_FreeChunk(chunk);
    }
    else
        Log::Error("{} can't be played: {}", file, Mix_GetError());
}

void Resample(LoadedClip& clip, const LoadedClip& source, float pitch)
{
    if (source.Frames.size() < 2)
        return;
    clip.Frames.resize(static_cast<std::size_t>(source.Frames.size() / pitch));
    for (std::size_t index = 0; index < clip.Frames.size(); ++index)
    {
        const double place = std::min<double>(index * static_cast<double>(pitch), source.Frames.size() - 1.001);
        const auto before = static_cast<std::size_t>(place);
        for (int side = 0; side < 2; ++side)
            clip.Frames[index][side] = static_cast<std::int16_t>(
                std::lerp(static_cast<double>(source.Frames[before][side]),
                          static_cast<double>(source.Frames[before + 1][side]), place - before));
    }
}

LoadedClip& Find(const std::string& file, int pitch)
{
    const auto [place, isNew] = clips.try_emplace({file, pitch});
    LoadedClip& clip = place->second;
    if (!isNew)
        return clip;
    if (pitch == PitchSteps)
        Load(clip, file);
    else
        Resample(clip, Find(file, PitchSteps), static_cast<float>(pitch) / PitchSteps);
    clip.Finish();
    return clip;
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

void StartTune(Voice voice, const Playback& playback, const std::string& file)
{
    Mix_HaltMusic(); // one that fades would keep the next one waiting
    isCut = true;    // said at once: the next file takes a moment to open
    tune.Who = voice;
    tune.Music.reset(Mix_LoadMUS(file.c_str()));
    Mix_VolumeMusic(VolumeOf(playback.Volume));
    if (!tune.Music || Mix_PlayMusic(tune.Music.get(), playback.Loops ? -1 : 1) != 0)
        Log::Error("{} can't be played: {}", file, Mix_GetError());
    isCut = true; // a tune that loops begins with what still rings from its end
}

void StartSound(Voice voice, const Playback& playback, const std::string& file)
{
    LoadedClip& clip = Find(file, std::max(1, static_cast<int>(std::lround(playback.Pitch * PitchSteps))));
    const double now = Clock::GetRealTime();
    int equal = 0;
    for (int channel = 0; channel < Channels; ++channel)
        if (sounding[channel].Name == playback.Clip && Mix_Playing(channel))
        {
            const bool isSameMoment = Mix_GetChunk(channel) == &clip.Chunk && now - sounding[channel].Begin < Apart;
            if (isSameMoment && !playback.Loops) // each loop ends by itself
                return;
            ++equal;
        }
    if (equal >= MostEqual)
        return;
    const int channel = clip.Frames.empty() ? -1 : Mix_PlayChannel(-1, &clip.Chunk, playback.Loops ? -1 : 0);
    if (channel < 0)
        return;
    Mix_Volume(channel, VolumeOf(playback.Volume));
    sounding[channel] = {voice, playback.Clip, now};
}

bool OpenQuietly()
{
    const Silence silence;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;
    // No other format is allowed, so that clips can be resampled here.
    isOpen = Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    if (isOpen)
    {
        Mix_AllocateChannels(Channels);
        next = {}; // a device that returns begins in silence
        Mix_SetPostMix(&SmoothCut, nullptr);
    }
    else
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return isOpen;
}

void Close()
{
    if (!isOpen)
        return;
    Mix_HaltChannel(-1);
    sounding.fill({}); // their channels are gone, also when no device returns
    tune.Music.reset();
    clips.clear();
    Mix_CloseAudio();
    isOpen = false;
}
}

void AudioDevice::Open()
{
    if (isOpen)
        return;
    if (!OpenQuietly())
    {
        Log::Warning("There is no sound: {}", SDL_GetError());
        return;
    }
    std::atexit(&Close);
}

void AudioDevice::Lose()
{
    isLost = isOpen;
}

bool AudioDevice::Return()
{
    constexpr std::chrono::seconds betweenLooks{2};
    static std::chrono::steady_clock::time_point nextLook;
    const auto now = std::chrono::steady_clock::now();
    if (!isLost || now < nextLook)
        return false;
    nextLook = now + betweenLooks;
    if (isOpen)
    {
        // By the same way as before: another one could take the sound card from a server that is just starting.
        SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
        Close();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    isLost = !OpenQuietly();
    return !isLost;
}

void AudioDevice::Start(Voice voice, const Playback& playback, const std::filesystem::path& file)
{
    if (isOpen)
        (playback.IsMusic ? StartTune : StartSound)(voice, playback, file.string());
}

void AudioDevice::Stop(Voice voice, float fadeSeconds)
{
    const int fade = static_cast<int>(fadeSeconds * 1000);
    if (const int channel = ChannelOf(voice); channel >= 0)
        fade > 0 ? Mix_FadeOutChannel(channel, fade) : Mix_HaltChannel(channel);
    else if (voice == tune.Who && tune.Music)
        fade > 0 ? Mix_FadeOutMusic(fade) : Mix_HaltMusic();
    isCut = true;
}

void AudioDevice::SetVolume(Voice voice, float volume)
{
    if (const int channel = ChannelOf(voice); channel >= 0)
        Mix_Volume(channel, VolumeOf(volume));
    else if (voice == tune.Who && tune.Music)
        Mix_VolumeMusic(VolumeOf(volume));
}

void AudioDevice::SetPaused(bool paused)
{
    if (!isOpen)
        return;
    (paused ? Mix_Pause : Mix_Resume)(-1);
    (paused ? Mix_PauseMusic : Mix_ResumeMusic)();
    isCut = true;
}
