#pragma once

#include "engine/world/Component.h"
#include "game/match3/input/Directions.h"

namespace Common
{
class SpriteAutotiler;
}

namespace Match3
{
class Tile;

// A cell's share of the outline around the move that a hint shows.
class TileHintController : public Component
{
public:
    void Init(Tile& tile) { _tile = &tile; }
    void BuildHintBorders(const std::vector<Ref<Tile>>& tiles);
    void TogglePieceHighlight(bool turnOn);
    void ShimmyPiece(Directions direction);
    void TurnOffHintEffects();

private:
    Ref<Tile> _tile;
    Ref<Common::SpriteAutotiler> _hintSpriteAutotiler; // glows while its object is active

    FIELDS(_hintSpriteAutotiler)
};
}
