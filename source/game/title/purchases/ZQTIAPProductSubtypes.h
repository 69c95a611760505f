#pragma once

#include <string_view>

// What only this title sells: points of the partner's loyalty programme.
struct ZQTIAPProductSubtypes
{
    static constexpr const char* PRAVIX_POINTS = "PravixPoints";
    static constexpr const char* TIER_CREDITS = "TierCredits";
    static constexpr const char* PRAVIX_POINTS_AND_TIER_CREDITS = "PravixPointsAndTierCredits";

    static constexpr bool IsKnown(std::string_view subtype)
    {
        return subtype == PRAVIX_POINTS || subtype == TIER_CREDITS || subtype == PRAVIX_POINTS_AND_TIER_CREDITS;
    }
};
