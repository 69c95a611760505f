/*
 * Keeps a list of what plays by the real clock and lets the device follow it. Play finds the
 * clip's length, works out begin and end and appends an entry; Step, run in the drawing phase,
 * drops what has ended and hands over what is due. Questions are answered from this list alone, so
 * they give the same answers without a device.
 */
#include "Audio.h"

#include "engine/core/AssetFolders.h"
#include "AudioDevice.h"
#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"

#include <cmath>
#include <cstring>
#include <fstream>
#include <limits>
#include <map>
#include <vector>

namespace fs = std::filesystem;

namespace
{
struct Clip
{
    fs::path File;
    // In seconds; 0 stands for a missing or unreadable clip, which Play refuses.
    float Length = 0;
};

struct Playing
{
    Voice Id;
    Playback What;
    double Begin;
    double End;
    bool IsHeard = false; // handed to the device
};

std::vector<Playing> playing; // in the order of their ids
Voice lastVoice = 0;

// Copies, because the place may not be aligned. What would reach past the end reads as 0.
template <class T>
T ReadAt(const std::string& bytes, std::size_t place)
{
    T value{};
    if (place + sizeof value <= bytes.size())
        std::memcpy(&value, bytes.data() + place, sizeof value);
    return value;
}

std::string ReadPart(std::ifstream& file, std::size_t size)
{
    std::string bytes(size, '\0');
    file.read(bytes.data(), static_cast<std::streamsize>(size));
    bytes.resize(static_cast<std::size_t>(file.gcount()));
    // A short file sets the fail bit, and seekg would then do nothing. LengthOfVorbis still has to
    // reach the tail.
    file.clear();
    return bytes;
}

float LengthOfWave(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    const std::string head = ReadPart(file, 4096);
    float bytesPerSecond = 0;
    // The chunks follow 12 bytes of header, each with a name and a size of 4 bytes. "fmt " must
    // come before "data": 88200 bytes of data at 176400 per second last 0.5 s.
    for (std::size_t place = 12; place + 8 <= head.size();)
    {
        const auto size = ReadAt<std::uint32_t>(head, place + 4);
        if (head.compare(place, 4, "fmt ") == 0)
            bytesPerSecond = static_cast<float>(ReadAt<std::uint32_t>(head, place + 16));
        if (head.compare(place, 4, "data") == 0 && bytesPerSecond > 0)
            return static_cast<float>(size) / bytesPerSecond;
        // Bodies are padded to an even size: one of 5 bytes moves on by 8 + 5 + 1 = 14.
        place += 8 + static_cast<std::size_t>(size) + size % 2;
    }
    return 0;
}

// The last page of the stream counts all samples up to its end.
float LengthOfVorbis(const fs::path& path)
{
    // No Ogg page is longer, so the tail holds the start of the last one.
    constexpr std::streamoff longestPage = 65536;
    std::ifstream file(path, std::ios::binary);
    const std::string head = ReadPart(file, 256);
    const std::size_t start = head.find("\x01vorbis");
    // The rate follows the packet type (1 byte), "vorbis" (6), the version (4) and the channel
    // count (1).
    const auto rate = start == std::string::npos ? 0 : ReadAt<std::uint32_t>(head, start + 12);
    file.seekg(-std::min<std::streamoff>(longestPage, static_cast<std::streamoff>(fs::file_size(path))), std::ios::end);
    const std::string tail = ReadPart(file, longestPage);
    const std::size_t page = tail.rfind("OggS");
    if (rate == 0 || page == std::string::npos)
        return 0;
    return static_cast<float>(ReadAt<std::int64_t>(tail, page + 6)) / static_cast<float>(rate);
}

const Clip& Find(const std::string& name)
{
    static std::map<std::string, Clip> clips;
    // The entry is made before the search, so a missing clip is remembered too and warned of only
    // once.
    const auto [place, isNew] = clips.try_emplace(name);
    if (!isNew)
        return place->second;
    const fs::path sound = AssetFolders::GetBuilt() / "sounds" / (name + ".wav");
    const fs::path music = AssetFolders::GetBuilt() / "music" / (name + ".ogg");
    if (fs::is_regular_file(sound))
        place->second = {sound, LengthOfWave(sound)};
    else if (fs::is_regular_file(music))
        place->second = {music, LengthOfVorbis(music)};
    else
        Log::Warning("There is no sound \"{}\"", name);
    return place->second;
}

// What has ended is not found, even before Step erases it; what still waits for its delay is. The
// pointer holds only until the list changes.
Playing* Find(Voice voice)
{
    for (Playing& one : playing)
        if (one.Id == voice && Clock::GetRealTime() < one.End)
            return &one;
    return nullptr;
}

// Delayed starts are due, and what has ended is forgotten.
void Step()
{
    const double now = Clock::GetRealTime();
    std::erase_if(playing, [now](const Playing& one) { return now >= one.End; });
    // A device that has returned is silent. Loops are handed over again, while other sounds are
    // not started a second time.
    if (AudioDevice::Return())
        for (Playing& one : playing)
            one.IsHeard = one.IsHeard && !one.What.Loops;
    for (Playing& one : playing)
        if (!one.IsHeard && now >= one.Begin)
        {
            one.IsHeard = true;
            AudioDevice::Start(one.Id, one.What, Find(one.What.Clip).File);
        }
}

AT_START(Phases::Add(Phase::Drawing, &Step));
AT_START(Phases::AddReset(&Audio::StopAll));
}

Voice Audio::Play(const Playback& playback)
{
    const float length = GetLength(playback.Clip);
    if (length <= 0 || playback.Pitch <= 0)
        return 0;
    const double begin = Clock::GetRealTime() + std::max(0.0f, playback.Delay);
    // A clip of 2 s at pitch 0.5 lasts 4 s; with a delay of 1 it ends 5 s from now.
    const double end = playback.Loops ? std::numeric_limits<double>::infinity() : begin + length / playback.Pitch;
    playing.push_back({++lastVoice, playback, begin, end});
    return lastVoice;
}

void Audio::Stop(Voice voice, float fadeSeconds)
{
    Playing* one = Find(voice);
    if (!one)
        return;
    const double now = Clock::GetRealTime();
    // What has not begun has nothing to fade. It ends now, before Step could start it.
    if (!one->IsHeard)
        fadeSeconds = 0;
    // A fade never prolongs: with 1 s left, a fade of 3 s still ends in 1.
    one->End = std::min(one->End, now + fadeSeconds);
    AudioDevice::Stop(voice, fadeSeconds);
}

void Audio::SetVolume(Voice voice, float volume)
{
    if (Playing* one = Find(voice))
    {
        // Kept for a voice that is handed over later, after its delay or to a returned device.
        one->What.Volume = volume;
        AudioDevice::SetVolume(voice, volume);
    }
}

bool Audio::IsPlaying(Voice voice)
{
    return Find(voice) != nullptr;
}

float Audio::GetTime(Voice voice)
{
    const Playing* one = Find(voice);
    return one ? static_cast<float>(std::max(0.0, Clock::GetRealTime() - one->Begin)) : 0;
}

float Audio::GetLength(const std::string& clip)
{
    return Find(clip).Length;
}

void Audio::StopAll()
{
    for (const Playing& one : playing)
        AudioDevice::Stop(one.Id, 0);
    playing.clear();
}

void Audio::OpenDevice()
{
    AudioDevice::Open();
}

void Audio::LoseDevice()
{
    AudioDevice::Lose();
}

void Audio::SetPaused(bool paused)
{
    AudioDevice::SetPaused(paused);
}
