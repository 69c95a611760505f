/*
 * Keeps the latest pulses in one list that GetPulses shows, oldest first.
 */
#include "Haptics.h"

namespace
{
constexpr std::size_t KeptPulses = 64;
std::vector<Haptics::Pulse> pulses;

void Note(Haptics::Pulse pulse)
{
    // The list never grows past 64: the 65th pulse pushes out the first, and the order stays.
    if (pulses.size() == KeptPulses)
        pulses.erase(pulses.begin());
    pulses.push_back(std::move(pulse));
}
}

void Haptics::PlayPreset(int preset)
{
    Note({preset, ""});
}

void Haptics::PlayClip(const std::string& clip)
{
    Note({NoPreset, clip});
}

void Haptics::PlayEmphasis(float amplitude, float frequency)
{
    Note({NoPreset, "", amplitude, frequency});
}

const std::vector<Haptics::Pulse>& Haptics::GetPulses()
{
    return pulses;
}

void Haptics::Clear()
{
    pulses.clear();
}
