/*
 * Recognises a swipe by how far the pointer is from where the touch began. StartSwiping has to run
 * first, as CheckForSwipe measures from the position it stored.
 */
#include "GameDistanceMatch3Swiping.h"

#include "TilePicking.h"

#include "engine/core/Log.h"

#include <cmath>

REGISTER_COMPONENT(Match3::GameDistanceMatch3Swiping)

namespace Match3
{
Directions GameDistanceMatch3Swiping::ToSwipe(Vector2 offset)
{
    const bool isSideways = std::abs(offset.X) >= std::abs(offset.Y);
    // The longer way decides and must exceed the limit, so 0.53 exactly is no swipe. An offset of
    // (0.6, -0.6) gives RIGHT, as a tie goes sideways.
    if (std::max(std::abs(offset.X), std::abs(offset.Y)) <= DISTANCE_FOR_SWIPE)
        return Directions::NONE;
    if (isSideways)
        return offset.X > 0 ? Directions::RIGHT : Directions::LEFT;
    return offset.Y > 0 ? Directions::UP : Directions::DOWN;
}

void GameDistanceMatch3Swiping::StartSwiping()
{
    const std::optional<Vector2> position = GetMousePositionGame::Run();
    if (!position)
        Log::Error("Error calculating mouse position");
    _startPos = position.value_or(Vector2{});
}

Directions GameDistanceMatch3Swiping::CheckForSwipe()
{
    const std::optional<Vector2> position = GetMousePositionGame::Run();
    // Measured from the start of the touch and not from the last check, so a slow movement adds up
    // too.
    return position ? ToSwipe(*position - _startPos) : Directions::NONE;
}
}
