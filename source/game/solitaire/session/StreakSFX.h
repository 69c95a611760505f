#pragma once

#include "engine/world/Component.h"

namespace Solitaire
{
// Each card of a run sounds higher than the one before.
class StreakSFX : public Component
{
public:
    static inline Ref<StreakSFX> Instance;

    void PlayNext();
    void Reset() { _nextIndex = 1; }

    void OnCreated() override { Instance = this; }

private:
    int _maxStreak = 13;
    int _nextIndex = 1;

    FIELDS(_maxStreak)
    WATCH(_nextIndex)
};
}
