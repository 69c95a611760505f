#pragma once

#include "engine/world/Component.h"

namespace Solitaire
{
// A press on a card plays it at once, also while others still fly.
class PlayerInput : public Component
{
public:
    void Update() override;

private:
    static bool IsPlaying();
    static void HandleMouseDown();

    FIELDS()
};
}
