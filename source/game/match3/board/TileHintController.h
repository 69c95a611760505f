#pragma once

#include "engine/Component.h"
#include "game/match3/input/Directions.h"

namespace Match3
{
class Tile;

// Draws the glow of a hint around a cell.
class TileHintController : public Component
{
public:
    void Init(Tile& /*tile*/) {}
    void BuildHintBorders(const std::vector<Ref<Tile>>& /*tiles*/) {}
    void TogglePieceHighlight(bool /*turnOn*/) {}
    void ShimmyPiece(Directions /*direction*/) {}
    void TurnOffHintEffects() {}
};
}
