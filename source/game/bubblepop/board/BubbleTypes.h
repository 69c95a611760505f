#pragma once

#include "engine/core/Fields.h"

namespace BubblePop
{
// The bubble's id is its colour; ids above 8 are in BubbleController::SpecialBubble.
enum class ColorBubbleType
{
    Red,
    Green,
    Blue,
    Yellow,
    Purple,
    Orange,
    Cyan,
    Black,
    White,
    None // as a first bubble: whichever comes
};
NAMES(ColorBubbleType, Red, Green, Blue, Yellow, Purple, Orange, Cyan, Black, White, None)

// Places in a level's palette, which is shuffled at each start.
enum class RandomBubbleType
{
    Random1,
    Random2,
    Random3,
    Random4,
    Random5,
    Random6,
    Random7,
    Random8,
    Random9
};
NAMES(RandomBubbleType, Random1, Random2, Random3, Random4, Random5, Random6, Random7, Random8, Random9)

enum class BlockerBubbleType
{
    WoodBubble,
    IronBubble,
    SpikeBubble
};
NAMES(BlockerBubbleType, WoodBubble, IronBubble, SpikeBubble)

enum class BurstBubbleType
{
    LightningBubble
};
NAMES(BurstBubbleType, LightningBubble)

enum class DroppingObjectType
{
    Pie,
    Doughnut,
    Hatchling
};
NAMES(DroppingObjectType, Pie, Doughnut, Hatchling)

enum class CollectableBubbleType
{
    Fish
};
NAMES(CollectableBubbleType, Fish)

enum class CoverType
{
    None,
    Ice,
    Cloud
};
NAMES(CoverType, None, Ice, Cloud)

enum class LevelDifficulty
{
    EASY,
    MEDIUM,
    HARD,
    BONUS
};
NAMES(LevelDifficulty, EASY, MEDIUM, HARD, BONUS)
}
