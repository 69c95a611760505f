#pragma once

#include "engine/world/Component.h"

namespace Bingo
{
class Tile;

// What covers a square of a card.
class Obstacle : public Component
{
public:
    enum class ObstacleType
    {
        NONE,
        CRATE
    };

    ObstacleType Type = ObstacleType::NONE;
    bool PreventsMatching = false; // who tries to match the square hits the obstacle
    Ref<Bingo::Tile> Tile;

    virtual void OnAdjacentTileMatched() = 0; // by a tap or a free daub
    virtual void OnTileMatched() = 0;
    virtual void OnPlaced() {} // also on a card that isn't shown yet

protected:
    FIELDS(Type)
    WATCH(PreventsMatching, Tile)
};
NAMES(Obstacle::ObstacleType, NONE, CRATE)
}
