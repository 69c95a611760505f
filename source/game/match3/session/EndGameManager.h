#pragma once

#include "engine/Component.h"

namespace Match3
{
class Tile;

// Leads from the last move to the end of the level. Scenes without one have no instance.
class EndGameManager : public Component
{
public:
    static inline Ref<EndGameManager> Instance;

    bool DoSkip = false; // the player wants no more of the show

    void OnTileExploded(Tile* /*tile*/) {}
};
}
