/*
 * Names what two powerups do together and ties it to a pair that compares without regard to order,
 * so one pattern serves both directions of a swap.
 */
#pragma once

#include "game/match3/pieces/PieceType.h"

#include <utility>

namespace Match3
{
// What two powerups do together.
enum class ComboType
{
    NONE,
    DOUBLE_ROCKET,
    DOUBLE_BOMB,
    DOUBLE_HELICOPTER,
    ROCKET_BOMB,
    HELICOPTER_FERRY,
    DISCO_COMBO,
    DOUBLE_DISCO
};
NAMES(ComboType, NONE, DOUBLE_ROCKET, DOUBLE_BOMB, DOUBLE_HELICOPTER, ROCKET_BOMB, HELICOPTER_FERRY, DISCO_COMBO,
      DOUBLE_DISCO)

// Whichever was swapped into the other, it is the same pair.
struct PowerupPair
{
    PieceType _firstPowerup = PieceType::NONE;
    PieceType _secondPowerup = PieceType::NONE;

    bool operator==(const PowerupPair& other) const
    {
        // Both sides are sorted before they are compared: (DISCO, NONE) equals (NONE, DISCO).
        // minmax returns references, here to members, which outlive the comparison.
        return std::minmax(_firstPowerup, _secondPowerup) == std::minmax(other._firstPowerup, other._secondPowerup);
    }
    FIELDS(_firstPowerup, _secondPowerup)
};

struct ComboPattern
{
    ComboType _comboType = ComboType::NONE;
    PowerupPair _powerupPair;
    FIELDS(_comboType, _powerupPair)
};
}
