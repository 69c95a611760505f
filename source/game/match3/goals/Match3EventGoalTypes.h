/*
 * Lists what events can count and the names for it. PieceCollectionManager maps pieces, obstacles
 * and powerups to these values and passes their names on to the events and the stats, so a renamed
 * value changes a key there.
 */
#pragma once

#include "engine/core/Fields.h"

#include <cstdint>

namespace Match3
{
// What collection events may count in a level; the names are keys of the in-level stats.
enum class Match3EventGoalTypes : std::int32_t
{
    // Unknown and None must stay in front: whatever is not greater than None is neither counted
    // nor shown.
    Unknown,
    None,
    RedGems,
    BlueGems,
    GreenGems,
    YellowGems,
    PurpleGems,
    HelicoptersMade,
    RocketsMade,
    BombsMade,
    DiscoBallsMade,
    CombosMade,
    Crates,
    Grass,
    Cupboards,
    Mailboxes,
    Balloons,
    Potions,
    Vases,
    OwlStatues,
    Bushes,
    Honey,
    Safes,
    Ducks,
    BigDucks,
    PiggyBanks,
    Oysters,
    ColoredCrates,
    IceMachines,
    Curtains,
    Bubbles
};
NAMES(Match3EventGoalTypes, Unknown, None, RedGems, BlueGems, GreenGems, YellowGems, PurpleGems, HelicoptersMade,
      RocketsMade, BombsMade, DiscoBallsMade, CombosMade, Crates, Grass, Cupboards, Mailboxes, Balloons, Potions, Vases,
      OwlStatues, Bushes, Honey, Safes, Ducks, BigDucks, PiggyBanks, Oysters, ColoredCrates, IceMachines, Curtains,
      Bubbles)
}
