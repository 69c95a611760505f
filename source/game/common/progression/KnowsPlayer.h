#pragma once

#include "engine/device/Preferences.h"
#include "engine/world/World.h"

namespace Common
{
// For components that know something of the player beside his preferences: they have read it there, or wait for it. Nobody
// registers: whoever puts other preferences in the place of his tells every one.
class KnowsPlayer
{
public:
    virtual ~KnowsPlayer() = default;

    // From now on the preferences are another player's, or another copy of his own.
    virtual void OnPlayerChanged() {}
    // Of two copies of one player the other one gives way. What still waits in it must not be lost.
    virtual void Join(const Preferences::Entries& /*other*/) {}

    static void TellAll()
    {
        for (KnowsPlayer* const one : World::All<KnowsPlayer>(true))
            one->OnPlayerChanged();
    }
    static void JoinAll(const Preferences::Entries& other)
    {
        for (KnowsPlayer* const one : World::All<KnowsPlayer>(true))
            one->Join(other);
    }
};
}
