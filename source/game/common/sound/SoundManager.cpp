/*
 * Plays sounds by their ids and keeps track of what is sounding. The static calls pass requests to
 * the registered manager, where Play makes a child object with an AudioSource for each sound and
 * lists it as playing or looping. Update clears away the playing ones that have ended, while loops
 * last until they are stopped or faded. A fading sound moves from its list to _fadeOutProcesses.
 * Entries point into the Sounds of _soundDescriptions, so that vector must not change while they
 * exist. OnCreated loads the settings and the table that OnStarted then needs.
 */
#include "SoundManager.h"

#include "AudioSource.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/utilities/Utilities.h"
#include "services/Haptics.h"

#include <algorithm>

REGISTER_COMPONENT(SoundManager::SoundManager)

namespace SoundManager
{
namespace
{
// 1 is on and 0 is off, whatever the names say.
const std::string MusicMutedKey = "MusicMuted";
const std::string SFXMutedKey = "SFXMuted";
const std::string HapticsMutedKey = "HapticMuted";

void WarnMissing(const std::string& id)
{
    Log::Warning("<color=magenta>[SoundManager] There is no Sound Info with the given id: {}</color>", id);
}

// The returned test refers to id instead of copying it, so it must be used while that string
// lives.
auto HasId(const std::string& id)
{
    return [&id](const PlayingSound& sound) { return sound.soundInfo->id == id; };
}

// The object goes together with its source, since Play makes one for each sound.
void Silence(const PlayingSound& sound)
{
    if (!sound.audioSource)
        return;
    sound.audioSource->Stop();
    sound.audioSource->GetObject().Destroy();
}
}

void SoundManager::TryPlay(const std::string& id, bool loop, float playDelay, float pitch)
{
    if (Exists())
        Instance()->Play(id, loop, playDelay, false, pitch);
}

void SoundManager::TryPlayRestart(const std::string& id, bool loop, float playDelay)
{
    if (!Exists())
        return;
    Instance()->Stop(id);
    Instance()->Play(id, loop, playDelay, false, 1);
}

void SoundManager::TryPlayOverlap(const std::string& id)
{
    if (Exists())
        Instance()->PlayOverlap(id);
}

// Asks both lists, since a loop counts as playing too. A sound that fades out is in neither, so it
// doesn't hold back a new play.
void SoundManager::TryPlaySingle(const std::string& id, bool loop, float playDelay)
{
    if (!Exists())
        return;
    SoundManager& manager = *Instance();
    if (std::ranges::none_of(manager.playingAudioSources, HasId(id)) &&
        std::ranges::none_of(manager.loopingAudioSources, HasId(id)))
        manager.Play(id, loop, playDelay, false, 1);
}

void SoundManager::Play(const std::string& id, bool forcePlay)
{
    Play(id, false, 0, forcePlay, 1);
}

void SoundManager::Play(const std::string& id, bool loop, float playDelay, bool forcePlay, float pitch)
{
    SoundInfo* sound = FindOrWarn(id);
    if (!sound)
        return;
    Vibrate(*sound); // a muted sound is still felt
    // Kept before the mute check, so that music asked for while it is off is the track that
    // SetSoundTypeOnOff starts later.
    if (sound->type == SoundType::Music)
        _currentMusicTrackID = id;
    if (!GetSoundTypeOnOff(sound->type) && !forcePlay)
        return;
    if (forcePlay)
        sound->ForcePlayOnce = true;

    // A child of the manager, so the sound doesn't end with the object that asked for it.
    AudioSource& source = Object::Create("sound_" + id, &GetObject()).Add<AudioSource>();
    source.Play({.Clip = ChooseClip(*sound),
                 .Volume = sound->clipVolume,
                 .Pitch = pitch,
                 .Delay = std::max(playDelay, 0.0f),
                 .Loops = loop,
                 .IsMusic = sound->type == SoundType::Music});
    (loop ? loopingAudioSources : playingAudioSources).push_back({sound, &source});
    // Comes after the mute check, so CountPlays leaves out requests that were muted.
    ++_plays[id];
}

void SoundManager::PlayOverlap(const std::string& id)
{
    const SoundInfo* sound = FindOrWarn(id);
    if (!sound)
        return;
    // Stays -1 when no play of this sound is found, so a play at 0 seconds still counts. Loops
    // aren't looked at.
    float youngest = -1;
    for (const PlayingSound& playing : playingAudioSources)
        if (playing.soundInfo == sound && playing.audioSource)
        {
            const float time = playing.audioSource->GetTime();
            youngest = youngest < 0 ? time : std::min(youngest, time);
        }
    const bool isPlaying = youngest >= 0;

    switch (sound->Overlap)
    {
    case OverlapType::OVERLAP: return Play(id);
    case OverlapType::DONT_OVERLAP: return isPlaying ? void() : Play(id);
    // With an OverlapAmount of 0.2 and plays at 0.8 and 0.1 seconds, the youngest is at 0.1 and a
    // new one joins. Were it at 0.3, the request would be dropped.
    case OverlapType::OVERLAP_WITH_DELAY: return isPlaying && sound->OverlapAmount < youngest ? void() : Play(id);
    }
}

void SoundManager::Stop(const std::string& id)
{
    StopSelected([&id](const SoundInfo& sound) { return sound.id == id; });
}

void SoundManager::Stop(SoundType type)
{
    StopSelected([type](const SoundInfo& sound) { return sound.type == type; });
}

// Goes through both lists and then through the fades, whose sounds have left those lists.
// ForcePlayOnce isn't asked for a fading sound.
void SoundManager::StopSelected(const Selection& isMeant)
{
    for (Sounds* sounds : {&playingAudioSources, &loopingAudioSources})
        std::erase_if(*sounds,
                      [&](const PlayingSound& playing)
                      {
                          if (isMeant(*playing.soundInfo) && !playing.soundInfo->ForcePlayOnce)
                          {
                              Silence(playing);
                              return true;
                          }
                          playing.soundInfo->ForcePlayOnce = false;
                          return false;
                      });
    std::erase_if(_fadeOutProcesses,
                  [&](const Fade& fade)
                  {
                      if (!isMeant(*fade.Sound.soundInfo))
                          return false;
                      Silence(fade.Sound);
                      // Otherwise FadeSound would go on and set the volume of a source that is
                      // gone.
                      StopRoutine(fade.Process);
                      return true;
                  });
}

// Fades at most one sound from each list: the oldest with this id, since Play adds new ones at the
// back.
void SoundManager::FadeOut(const std::string& id, float duration)
{
    FadeOutFirst(playingAudioSources, id, duration);
    FadeOutFirst(loopingAudioSources, id, duration);
}

void SoundManager::FadeOutFirst(Sounds& sounds, const std::string& id, float duration)
{
    const auto found = std::ranges::find_if(sounds, HasId(id));
    if (found == sounds.end())
        return;
    // Copied first, because the erase makes found invalid. Once out of its list, the sound is left
    // to the fade alone and Update no longer handles it.
    const PlayingSound sound = *found;
    sounds.erase(found);
    const RoutineHandle process = StartRoutine(FadeSound(sound, duration));
    // A duration of 0 skips the loop in FadeSound, so the routine can be over already, and an
    // entry added now would stay behind.
    if (process.IsRunning())
        _fadeOutProcesses.push_back({sound, process});
}

// Takes the sound by value: the coroutine outlives the call that starts it, and a reference to the
// caller's local would dangle.
Routine SoundManager::FadeSound(PlayingSound sound, float duration)
{
    const float volume = sound.audioSource->GetVolume();
    float elapsed = 0;
    while (elapsed < duration)
    {
        // Falls in a straight line from the volume at the start: from 0.8 over 2 seconds it is at
        // 0.6 after 0.5.
        sound.audioSource->SetVolume(volume * (1 - elapsed / duration));
        elapsed += Clock::GetFrameTime();
        co_await NextFrame{};
    }
    Silence(sound);
    std::erase_if(_fadeOutProcesses, [&](const Fade& fade) { return fade.Sound.audioSource == sound.audioSource; });
}

// Finds the mode whatever its letter case. Track numbers start at 0: of two tracks 0 and 1 are
// taken, while 2 logs an error and leaves the present music playing.
void SoundManager::SwapMusicTracks(const std::string& gameMode, int trackNumber)
{
    std::string track;
    const auto description = std::ranges::find(_gameModeMusicTrackDescriptions, Utilities::ToLower(gameMode),
                                               [](const auto& entry) { return Utilities::ToLower(entry.GameMode); });
    if (description != _gameModeMusicTrackDescriptions.end())
    {
        if (trackNumber < 0 || trackNumber >= std::ssize(description->TrackIds))
        {
            Log::Error("[SoundManager] Track Number is greater than number of tracks");
            return;
        }
        track = description->TrackIds[trackNumber];
    }
    // A track that loops already goes on from where it is instead of starting again.
    if (std::ranges::any_of(loopingAudioSources, HasId(track)))
        return;
    Stop(SoundType::Music);
    Play(track, true, 0, false, 1);
}

// The flag has to change before Play is called, because Play asks for it. Turning music on loops
// the last track that was asked for; sound effects that were stopped don't come back. Asking for
// the present state does nothing, so the music isn't restarted.
void SoundManager::SetSoundTypeOnOff(SoundType type, bool isOn)
{
    if (isOn == GetSoundTypeOnOff(type))
        return;
    const bool isMusic = type == SoundType::Music;
    (isMusic ? IsMusicOn : IsSoundEffectsOn) = isOn;
    Preferences::SetInteger(isMusic ? MusicMutedKey : SFXMutedKey, isOn);
    Preferences::Save();
    if (!isOn)
        Stop(type);
    else if (isMusic)
        Play(_currentMusicTrackID, true, 0, false, 1);
}

bool SoundManager::GetSoundTypeOnOff(SoundType type) const
{
    return type == SoundType::Music ? IsMusicOn : IsSoundEffectsOn;
}

void SoundManager::SetHapticsOnOff(bool isOn)
{
    if (isOn == IsHapticsOn)
        return;
    IsHapticsOn = isOn;
    Preferences::SetInteger(HapticsMutedKey, isOn);
}

// Passes over sounds that loop already, so calling it again doesn't double them.
void SoundManager::PlayAtStart(SoundType type)
{
    for (const SoundInfo& sound : _soundDescriptions.Sounds)
        if (sound.playAndLoopOnStart && sound.type == type &&
            std::ranges::none_of(loopingAudioSources, HasId(sound.id)))
            Play(sound.id, true, 0, false, 1);
}

bool SoundManager::HasSound(const std::string& id) const
{
    return Find(id) != nullptr;
}

// Differs from GetSoundLength only in the warning; both answer 0 for an unknown id.
float SoundManager::GetSoundClipLength(const std::string& id) const
{
    if (!HasSound(id))
        WarnMissing(id);
    return GetSoundLength(id);
}

float SoundManager::GetSoundLength(const std::string& id) const
{
    const SoundInfo* sound = Find(id);
    // Measures the main clip even when RisingClips would be played instead.
    return sound ? Audio::GetLength(sound->audioClip) : 0;
}

int SoundManager::CountPlays(const std::string& id)
{
    if (!Exists())
        return 0;
    const auto found = Instance()->_plays.find(id);
    return found == Instance()->_plays.end() ? 0 : found->second;
}

void SoundManager::OnCreated()
{
    // Another manager is registered and this object is going, so it loads nothing.
    if (!SetInstance())
        return;
    GetObject().MakePersistent();
    // With nothing stored the default of 1 turns everything on; a stored value other than 1 means
    // off.
    IsMusicOn = Preferences::GetInteger(MusicMutedKey, 1) == 1;
    IsSoundEffectsOn = Preferences::GetInteger(SFXMutedKey, 1) == 1;
    IsHapticsOn = Preferences::GetInteger(HapticsMutedKey, 1) == 1;
    LoadDescriptions();
}

void SoundManager::LoadDescriptions()
{
    const std::optional<std::string> text = Assets::ReadText("tables/" + _soundDescriptionsName + ".json");
    if (!text || !Json::Read(*text, _soundDescriptions))
        Log::Error("Error loading sound descriptions from resources: {}", _soundDescriptionsName);
    // Tracks that the component already has take precedence over those in the table.
    if (_gameModeMusicTrackDescriptions.empty())
        _gameModeMusicTrackDescriptions = _soundDescriptions.Music;
}

// Music that is off stays silent here, yet Play remembers it as the track to start once music is
// turned on.
void SoundManager::OnStarted()
{
    for (const SoundInfo& sound : _soundDescriptions.Sounds)
        if (sound.playAndLoopOnStart)
            Play(sound.id, true, 0, false, 1);
}

// Removes the entry and its object together once a sound has ended. Loops aren't checked, so they
// need Stop or FadeOut.
void SoundManager::Update()
{
    std::erase_if(playingAudioSources,
                  [](const PlayingSound& playing)
                  {
                      if (playing.audioSource && playing.audioSource->IsPlaying())
                          return false;
                      Silence(playing);
                      return true;
                  });
}

// Searches in the table's order, so the first of two equal ids is found. The pointer holds only as
// long as the vector isn't changed.
const SoundInfo* SoundManager::Find(const std::string& id) const
{
    const auto found = std::ranges::find(_soundDescriptions.Sounds, id, &SoundInfo::id);
    return found == _soundDescriptions.Sounds.end() ? nullptr : &*found;
}

SoundInfo* SoundManager::Find(const std::string& id)
{
    // Dropping const is allowed here, since this overload runs on a manager that isn't const.
    return const_cast<SoundInfo*>(std::as_const(*this).Find(id));
}

SoundInfo* SoundManager::FindOrWarn(const std::string& id)
{
    SoundInfo* sound = Find(id);
    if (!sound)
        WarnMissing(id);
    return sound;
}

const std::string& SoundManager::ChooseClip(const SoundInfo& sound)
{
    if (sound.RisingClips.empty())
        return sound.audioClip;
    Climb& climb = _climbs[sound.id];
    const double now = Clock::GetRealTime();
    // A LastPlay of 0 means that the sound hasn't played yet.
    const bool goesOn = climb.LastPlay > 0 && now - climb.LastPlay <= sound.RisingWithin;
    // Stays on the last clip once it is reached. With three clips and a RisingWithin of 0.5, plays
    // at 10.0, 10.4, 10.8 and 11.2 seconds use clips 0, 1, 2 and 2, and one at 12.0 starts again
    // at 0.
    climb.Step = goesOn ? std::min(climb.Step + 1, sound.RisingClips.size() - 1) : 0;
    climb.LastPlay = now;
    return sound.RisingClips[climb.Step];
}

void SoundManager::Vibrate(const SoundInfo& sound) const
{
    if (!IsHapticsOn || !_enabledOnAndroid)
        return;
    // A preset wins over a clip, which is used only when there is no preset.
    if (sound.hapticType != Haptics::NoPreset)
        Haptics::PlayPreset(sound.hapticType);
    else if (!sound.hapticClip.empty())
        Haptics::PlayClip(sound.hapticClip);
}
}
