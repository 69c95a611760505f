#pragma once

#include "engine/world/Component.h"

namespace Bingo
{
class Board;
class Obstacle;
class TileView;

// Column from the left and row from the bottom.
struct TilePosition
{
    int X = 0;
    int Y = 0;

    TilePosition operator+(TilePosition other) const { return {X + other.X, Y + other.Y}; }
    bool operator==(const TilePosition&) const = default;

    FIELDS_AS_LIST(X, Y)
};

// One square of a card. Once matched, it stays so.
class Tile : public Component
{
public:
    enum class TileType
    {
        NONE,
        NORMAL, // the same as none
        SPECIAL,
        POWERUP_ONLY // hides its number; a ball can't match it
    };

    TileType Type = TileType::NORMAL;
    TilePosition Pos;
    int Number = 0;
    Ref<Bingo::Board> Board;
    int BingoCount = 0; // completed lines through it
    Ref<Bingo::Obstacle> Obstacle;

    // Whatever matches a square comes here. What prevents it takes the blow instead. Obstacles beside the square feel
    // only a tap or a free daub.
    void Match(bool matchAdjacentTiles);
    bool IsMatched() const { return _matched; }
    bool IsOpen() const; // a ball can match it
    Bingo::TileView& GetView() const;

private:
    Ref<Bingo::TileView> _tileView;
    bool _matched = false;

    FIELDS(_tileView)
    WATCH(Type, Pos, Number, BingoCount, _matched)
};
NAMES(Tile::TileType, NONE, NORMAL, SPECIAL, POWERUP_ONLY)
}
