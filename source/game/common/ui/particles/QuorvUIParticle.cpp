/*
 * Keeps one flag for whether a particle system under the object still runs. Play() sets it;
 * Update() polls the systems until none is alive, then clears it and, if asked to, destroys the
 * object.
 */
#include "QuorvUIParticle.h"

#include "engine/drawing/Particles.h"

#include <algorithm>

REGISTER_COMPONENT(Common::QuorvUIParticle)

namespace Common
{
void QuorvUIParticle::OnEnabled()
{
    // Systems that play at start run without a call to Play(), so the flag is taken from them
    // here.
    const auto systems = GetObject().GetAllInChildren<Particles>();
    _isPlaying = std::ranges::any_of(systems, [](const Particles* system) { return system->PlaysAtStart; });
}

void QuorvUIParticle::Play()
{
    _isPlaying = true;
    for (Particles* system : GetObject().GetAllInChildren<Particles>())
        system->Play();
}

void QuorvUIParticle::RestartSystem()
{
    for (Particles* system : GetObject().GetAllInChildren<Particles>())
        system->Stop();
    Play();
}

void QuorvUIParticle::Update()
{
    // Spares a resting burst the search through its children, and keeps it from being destroyed
    // before it has played.
    if (!_isPlaying)
        return;
    const auto systems = GetObject().GetAllInChildren<Particles>();
    _isPlaying = std::ranges::any_of(systems, [](const Particles* system) { return system->IsAlive(); });
    if (!_isPlaying && DestroyWhenDone)
        GetObject().Destroy();
}
}
