/*
 * Names the kinds of reward by which RewardUIManager finds templates and destinations.
 */
#pragma once

#include "engine/core/Fields.h"

namespace Common
{
enum class RewardType
{
    NONE,
    COIN,
    STAR,
    BOOST,
    POWERUP,
    CURRENCY_2,
    LIVES,
    CURRENCY_3
};
NAMES(RewardType, NONE, COIN, STAR, BOOST, POWERUP, CURRENCY_2, LIVES, CURRENCY_3)
}
