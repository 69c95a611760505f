#pragma once

#include "engine/world/Component.h"

class Particles;

namespace Common
{
// A burst on the interface that knows when it has died away: then it rests for its pool, or goes.
class QuorvUIParticle : public Component
{
public:
    bool DestroyWhenDone = false;

    void Play();
    void RestartSystem();
    bool HasActiveSystems() const { return _isPlaying; }

    void OnEnabled() override;
    void Update() override;

private:
    bool _isPlaying = false;

    FIELDS(DestroyWhenDone)
};
}
