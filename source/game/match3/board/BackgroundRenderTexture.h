#pragma once

#include "engine/world/Component.h"

namespace Match3
{
// Shows behind the board where the player is on the map, or the one background of a title that has no map.
class BackgroundRenderTexture : public Component
{
public:
    void OnStarted() override;

private:
    FIELDS()
};
}
