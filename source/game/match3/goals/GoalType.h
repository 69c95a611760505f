/*
 * Gives the kinds of goal fixed numbers and lists their names for conversion to and from text. The
 * number is what LevelGoal stores, while GoalsManager uses the name, both to find the goal of a
 * piece or obstacle and to build the key of its counter.
 */
#pragma once

#include "engine/core/Fields.h"

#include <cstdint>

namespace Match3
{
// What a level can ask for. Pieces and obstacles find their goal by the equal name, level files keep the number.
enum class GoalType : std::int32_t
{
    // A new LevelGoal starts with this, and a piece or obstacle whose name has no equal here gets
    // it too.
    NONE = 0,
    TOTAL_GEMS = 1,
    // GetPieceGoal sets GEMS_ before the colour's name, so BLUE has to find GEMS_BLUE.
    GEMS_BLUE = 2,
    GEMS_RED = 3,
    GEMS_YELLOW = 4,
    GEMS_PURPLE = 5,
    GEMS_GREEN = 6,
    GRASS = 7,
    CRATE = 8,
    BALLOON = 9,
    CUPBOARD = 10,
    MAILBOX = 11,
    COIN = 12,
    BUBBLE = 13,
    POTIONS = 14,
    DUCK = 15,
    BIGDUCK = 16,
    VASE = 17,
    OWLSTATUE = 18,
    BUSH = 19,
    HONEY = 20,
    SAFE = 21,
    ICEMACHINE = 22,
    PIGGYBANK = 23,
    OYSTER = 24,
    POTTEDPLANT = 25,
    DYNAMITEBOX = 26,
    TEACUPSHELF = 27,
    BIRDHOUSE = 28,
    ROCKGEM = 29,
    SOIL = 30,
    LIGHTBULB = 31,
    FROG = 32,
    STEELPIPE = 33,
    COOKIEJAR = 34,
    BOWTIE = 35,
    PUMPKIN = 36,
    LANTERN = 37,
    BOWLINGBOX = 38,
    ROOFTILE = 39,
    CRATE_GUMMY = 40,
    UFO_LAUNCHER = 41,
    JELLY = 42,
    SOAP = 43,
    MOLEBOX = 44,
    TREASUREMAP = 45,
    HONEYPOT = 46
};
NAMES(GoalType, NONE, TOTAL_GEMS, GEMS_BLUE, GEMS_RED, GEMS_YELLOW, GEMS_PURPLE, GEMS_GREEN, GRASS, CRATE, BALLOON,
      CUPBOARD, MAILBOX, COIN, BUBBLE, POTIONS, DUCK, BIGDUCK, VASE, OWLSTATUE, BUSH, HONEY, SAFE, ICEMACHINE,
      PIGGYBANK, OYSTER, POTTEDPLANT, DYNAMITEBOX, TEACUPSHELF, BIRDHOUSE, ROCKGEM, SOIL, LIGHTBULB, FROG, STEELPIPE,
      COOKIEJAR, BOWTIE, PUMPKIN, LANTERN, BOWLINGBOX, ROOFTILE, CRATE_GUMMY, UFO_LAUNCHER, JELLY, SOAP, MOLEBOX,
      TREASUREMAP, HONEYPOT)
}
