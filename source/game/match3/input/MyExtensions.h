#pragma once

#include "Directions.h"

#include "engine/Random.h"
#include "engine/Vector.h"

namespace Match3
{
class MyExtensions
{
public:
    static Vector2Int ToVector2Int(Directions direction);
    static Vector2 ToVector2(Directions direction) { return ToVector2Int(direction); }
    static Directions ToDirections(Vector2 step); // NONE unless it is one step

    template <class List>
    static void Shuffle(List& list)
    {
        Random::Play().Shuffle(list);
    }
};
}
