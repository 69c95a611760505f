#pragma once

#include "engine/core/Fields.h"

namespace Common
{
// What the lives counter shows. It keeps a copy and refreshes itself when the two differ.
struct LivesTimerState
{
    int NumLives = 0;
    int MaxLives = 0;
    bool InfiniteLivesRunning = false;
    bool Flourish = false; // lives were just won or bought: the counter pulses

    bool LivesRegenRunning() const { return NumLives < MaxLives; }
    bool operator==(const LivesTimerState&) const = default;
    FIELDS(NumLives, MaxLives, InfiniteLivesRunning, Flourish)
};
}
