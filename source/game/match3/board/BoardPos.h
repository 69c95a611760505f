#pragma once

#include "engine/core/Vector.h"

#include <functional>

namespace Match3
{
// A cell of the grid: columns count from the left, rows from the bottom. Also a step from one cell to another.
struct BoardPos
{
    int X = 0;
    int Y = 0;

    constexpr BoardPos operator+(BoardPos other) const { return {X + other.X, Y + other.Y}; }
    constexpr BoardPos operator-(BoardPos other) const { return {X - other.X, Y - other.Y}; }
    constexpr BoardPos operator-() const { return {-X, -Y}; }
    // On it, or one of the eight cells around it.
    constexpr bool IsBeside(BoardPos other) const
    {
        return X - other.X >= -1 && X - other.X <= 1 && Y - other.Y >= -1 && Y - other.Y <= 1;
    }
    constexpr bool operator==(const BoardPos&) const = default;

    FIELDS_AS_LIST(X, Y)
};

constexpr BoardPos Up{0, 1};
constexpr BoardPos Down{0, -1};
constexpr BoardPos Left{-1, 0};
constexpr BoardPos Right{1, 0};
}

template <>
struct std::hash<Match3::BoardPos>
{
    std::size_t operator()(Match3::BoardPos pos) const { return std::hash<int>{}(pos.X * 1024 + pos.Y); }
};
