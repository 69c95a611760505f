#pragma once

#include "engine/core/Assets.h"

#include <string>
#include <vector>

namespace SoundManager
{
enum class SoundType
{
    SoundEffect,
    Music
};
NAMES(SoundType, SoundEffect, Music)

// What happens when a sound is asked for while it still plays.
enum class OverlapType
{
    OVERLAP,
    DONT_OVERLAP,
    OVERLAP_WITH_DELAY // joins only while the youngest has played no longer than OverlapAmount
};
NAMES(OverlapType, OVERLAP, DONT_OVERLAP, OVERLAP_WITH_DELAY)

struct SoundInfo
{
    std::string id;
    std::string audioClip;
    SoundType type = SoundType::SoundEffect;
    bool playAndLoopOnStart = false;
    float clipVolume = 1;
    int hapticType = -1; // a preset of the device; -1 is none
    std::string hapticClip;
    OverlapType Overlap = OverlapType::OVERLAP;
    float OverlapAmount = 0; // seconds

    // A run of plays, each soon after the last, climbs these clips like a scale.
    std::vector<std::string> RisingClips;
    float RisingWithin = 0; // seconds

    bool ForcePlayOnce = false; // survives one request to stop

    FIELDS(id, audioClip, type, playAndLoopOnStart, clipVolume, hapticType, hapticClip, Overlap, OverlapAmount,
           RisingClips, RisingWithin)
};

struct GameModeMusicTrackDescription
{
    std::string GameMode; // or "Menu"
    std::vector<std::string> TrackIds;
    FIELDS(GameMode, TrackIds)
};
}

namespace Common
{
// content/tables/sounds.json
struct SoundDescriptions
{
    std::vector<SoundManager::SoundInfo> Sounds;
    std::vector<SoundManager::GameModeMusicTrackDescription> Music;
    FIELDS(Sounds, Music)
};
}

// A field that names a sound by its id; the sound manager finds it.
template <>
struct AssetSource<SoundManager::SoundInfo>
{
    static bool Exists(const std::string& id);
};
