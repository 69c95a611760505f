/*
 * Declares the conversions between directions, board steps and float vectors, and a shuffle for
 * lists.
 */
#pragma once

#include "Directions.h"

#include "engine/core/Random.h"
#include "game/match3/board/BoardPos.h"

namespace Match3
{
class MyExtensions
{
public:
    static BoardPos ToVector2Int(Directions direction);
    static Vector2 ToVector2(Directions direction);
    // NONE unless it is one step.
    static Directions ToDirections(Vector2 step);
    static Directions ToDirections(BoardPos step);

    template <class List>
    static void Shuffle(List& list)
    {
        // Draws from Random::Play, whereas the order of hints is drawn from Random::Looks.
        Random::Play().Shuffle(list);
    }
};
}
