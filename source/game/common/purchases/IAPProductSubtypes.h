#pragma once

#include <algorithm>
#include <string>

namespace Common
{
// What a payout of a product brings. "Boost1" and the like name one item by its number, the last digit.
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

    static bool IsKnown(const std::string& subtype)
    {
        static constexpr const char* All[] = {SUBTYPE_COINS,        SUBTYPE_POWERUPS,       SUBTYPE_INFINITEPOWERUPS,
                                              SUBTYPE_BOOSTS,       SUBTYPE_INFINITEBOOSTS, SUBTYPE_LIVES,
                                              SUBTYPE_INFINITELIVES};
        static constexpr const char* Single[] = {SUBTYPE_POWERUP, SUBTYPE_INFINITEPOWERUP, SUBTYPE_BOOST,
                                                 SUBTYPE_INFINITEBOOST};
        const bool isNumbered = !subtype.empty() && subtype.back() >= '1' && subtype.back() <= '9';
        return isNumbered ? std::ranges::count(Single, subtype.substr(0, subtype.size() - 1)) > 0
                          : std::ranges::count(All, subtype) > 0;
    }
};
}
