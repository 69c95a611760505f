/*
 * Checks that a swipe needs a little over half a tile along one axis and follows the longer axis.
 */
#include "game/match3/input/GameDistanceMatch3Swiping.h"

#include <gtest/gtest.h>

using Match3::GameDistanceMatch3Swiping;

TEST(Swipe, TheLongerWayWinsOnceItIsOverHalfATile)
{
    // Equal offsets go sideways. (-0.5, -0.5) is no swipe, though its diagonal is 0.71: each axis
    // counts alone.
    const struct
    {
        Vector2 Offset;
        Directions Direction;
    } cases[] = {{{0.53f, 0}, Directions::NONE},     {{0.54f, 0}, Directions::RIGHT},
                 {{0.6f, 0.6f}, Directions::RIGHT},  {{0.6f, -0.7f}, Directions::DOWN},
                 {{-0.6f, 0.6f}, Directions::LEFT},  {{0.1f, 0.54f}, Directions::UP},
                 {{-0.5f, -0.5f}, Directions::NONE}, {{0, 0}, Directions::NONE}};
    for (const auto& [offset, direction] : cases)
        EXPECT_EQ(GameDistanceMatch3Swiping::ToSwipe(offset), direction) << offset.X << ' ' << offset.Y;
}
