#pragma once

#include "SoundDescriptions.h"

#include "game/common/singletons/SingletonComponent.h"

#include <functional>
#include <map>

namespace SoundManager
{
class AudioSource;

struct PlayingSound
{
    SoundInfo* soundInfo = nullptr;
    Ref<AudioSource> audioSource;
};

// Plays every sound, tune and haptic pulse of the game by its id, and keeps the player's three switches.
//
//     SoundManager::SoundManager::TryPlay("button_click");
class SoundManager : public SingletonComponent<SoundManager>
{
public:
    // These do nothing while there is no manager.
    static void TryPlay(const std::string& id, bool loop = false, float playDelay = 0, float pitch = 1);
    static void TryPlayRestart(const std::string& id, bool loop = false, float playDelay = 0);
    static void TryPlaySingle(const std::string& id, bool loop = false, float playDelay = 0); // unless it plays already
    static void TryPlayOverlap(const std::string& id); // whether it plays over itself is the sound's own rule

    void Play(const std::string& id, bool loop, float playDelay, bool forcePlay, float pitch);
    void Play(const std::string& id, bool forcePlay = false); // forced: whatever the switches say
    void PlayOverlap(const std::string& id);                  // by the sound's own rule
    void Stop(const std::string& id);
    void Stop(SoundType type);
    void FadeOut(const std::string& id, float duration);

    // The music of a mode, or of "Menu"; what plays already goes on.
    void SwapMusicTracks(const std::string& gameMode, int trackNumber = 0);

    void SetSoundTypeOnOff(SoundType type, bool isOn);
    bool GetSoundTypeOnOff(SoundType type) const;
    void SetHapticsOnOff(bool isOn);
    bool IsMusicOn = true;
    bool IsSoundEffectsOn = true;
    bool IsHapticsOn = true;

    void PlayAtStart(SoundType type); // what plays already goes on
    bool HasSound(const std::string& id) const;
    float GetSoundClipLength(const std::string& id) const; // warns of an unknown one
    float GetSoundLength(const std::string& id) const;
    static int CountPlays(const std::string& id); // since the game started

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    using Sounds = std::vector<PlayingSound>;
    using Selection = std::function<bool(const SoundInfo&)>;
    struct Fade
    {
        PlayingSound Sound;
        RoutineHandle Process;
    };
    struct Climb
    {
        std::size_t Step = 0;
        double LastPlay = 0;
    };

    std::string _soundDescriptionsName = "sounds";
    Common::SoundDescriptions _soundDescriptions;
    std::vector<GameModeMusicTrackDescription> _gameModeMusicTrackDescriptions;
    bool _enabledOnAndroid = true; // haptics

    Sounds playingAudioSources;
    Sounds loopingAudioSources;
    std::string _currentMusicTrackID; // the last one asked for, also while music was off
    std::vector<Fade> _fadeOutProcesses;
    std::map<std::string, Climb> _climbs;
    std::map<std::string, int> _plays;

    SoundInfo* Find(const std::string& id);
    const SoundInfo* Find(const std::string& id) const;
    SoundInfo* FindOrWarn(const std::string& id);
    const std::string& ChooseClip(const SoundInfo& sound);
    void Vibrate(const SoundInfo& sound) const;
    void LoadDescriptions();
    void StopSelected(const Selection& isMeant);
    void FadeOutFirst(Sounds& sounds, const std::string& id, float duration);
    Routine FadeSound(PlayingSound sound, float duration);

    FIELDS(_soundDescriptionsName, _gameModeMusicTrackDescriptions, _enabledOnAndroid)
    WATCH(IsMusicOn, IsSoundEffectsOn, IsHapticsOn, _currentMusicTrackID)
};
}
