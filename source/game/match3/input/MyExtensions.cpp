/*
 * Converts between directions and steps on the board. The way back compares with the results of
 * ToVector2, so the steps are set in ToVector2Int alone.
 */
#include "MyExtensions.h"

namespace Match3
{
BoardPos MyExtensions::ToVector2Int(Directions direction)
{
    switch (direction)
    {
    case Directions::UP: return Up;
    case Directions::DOWN: return Down;
    case Directions::LEFT: return Left;
    case Directions::RIGHT: return Right;
    default: return {};
    }
}

Vector2 MyExtensions::ToVector2(Directions direction)
{
    const BoardPos step = ToVector2Int(direction);
    return {static_cast<float>(step.X), static_cast<float>(step.Y)};
}

Directions MyExtensions::ToDirections(Vector2 step)
{
    // The squared distance allows an error of about 0.00001; (1, 1) or (2, 0) matches none of the
    // four.
    for (const Directions direction : {Directions::UP, Directions::DOWN, Directions::LEFT, Directions::RIGHT})
        if ((ToVector2(direction) - step).LengthSquared() < 1e-10f)
            return direction;
    return Directions::NONE;
}

Directions MyExtensions::ToDirections(BoardPos step)
{
    return ToDirections(Vector2{static_cast<float>(step.X), static_cast<float>(step.Y)});
}
}
