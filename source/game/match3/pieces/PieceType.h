#pragma once

#include "engine/core/Fields.h"

#include <cstdint>

namespace Match3
{
// Everything a piece can be. The first five are also the colours of pieces, obstacles and goals.
enum class PieceType : std::int32_t
{
    NONE,
    BLUE,
    GREEN,
    YELLOW,
    RED,
    PURPLE,
    ROCKET_VERTICAL,
    ROCKET_HORIZONTAL,
    BOMB,
    HELICOPTER,
    DISCO, // as a goal's colour: any colour
    BALLOON,
    COIN,
    DUCK,
    BIGDUCK,
    VASE,
    PIGGYBANK,
    OYSTER,
    POTTEDPLANT,
    ROCKGEM,
    FROG,
    BOWTIE,
    PUMPKIN,
    POUCH,
    LANTERN,
    GUMMY_CONTAINER_VERTICAL,
    GUMMY_CONTAINER_HORIZONTAL,
    SOAP,
    TREASUREBOTTLE,
    HONEYPOT
};
NAMES(PieceType, NONE, BLUE, GREEN, YELLOW, RED, PURPLE, ROCKET_VERTICAL, ROCKET_HORIZONTAL, BOMB, HELICOPTER, DISCO,
      BALLOON, COIN, DUCK, BIGDUCK, VASE, PIGGYBANK, OYSTER, POTTEDPLANT, ROCKGEM, FROG, BOWTIE, PUMPKIN, POUCH,
      LANTERN, GUMMY_CONTAINER_VERTICAL, GUMMY_CONTAINER_HORIZONTAL, SOAP, TREASUREBOTTLE, HONEYPOT)
}
