#pragma once

namespace Common
{
// What a payout of a product brings; ProductGoods reads it. "Boost1" and the like name one item by its number, the last digit.
struct IAPProductSubtypes
{
    static constexpr const char* SUBTYPE_COINS = "Coins";
    static constexpr const char* SUBTYPE_POWERUPS = "Powerups"; // so many of each
    static constexpr const char* SUBTYPE_INFINITEPOWERUPS = "InfinitePowerups";
    static constexpr const char* SUBTYPE_BOOSTS = "Boosts";
    static constexpr const char* SUBTYPE_INFINITEBOOSTS = "InfiniteBoosts";
    static constexpr const char* SUBTYPE_LIVES = "Lives";
    static constexpr const char* SUBTYPE_INFINITELIVES = "InfiniteLives";
    static constexpr const char* SUBTYPE_POWERUP = "Powerup";
    static constexpr const char* SUBTYPE_INFINITEPOWERUP = "InfinitePowerup";
    static constexpr const char* SUBTYPE_BOOST = "Boost";
    static constexpr const char* SUBTYPE_INFINITEBOOST = "InfiniteBoost";
};
}
