#pragma once

#include "engine/Component.h"
#include "game/match3/input/Directions.h"

class SpriteRenderer;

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
    Ref<Object> _outline; // of its four quarters, which glows while it is shown
    Ref<SpriteRenderer> _upperLeft;
    Ref<SpriteRenderer> _upperRight;
    Ref<SpriteRenderer> _lowerLeft;
    Ref<SpriteRenderer> _lowerRight;

    FIELDS(_outline, _upperLeft, _upperRight, _lowerLeft, _lowerRight)
};
}
