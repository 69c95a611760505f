/*
 * Matches a tier name to its enum value regardless of case, with UNKNOWN for the rest.
 */
#include "MemberInfo.h"

#include <algorithm>

namespace ZQ_Lumiscape
{
eMemberTier MemberInfo::GetTierFromName(std::string name)
{
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    const auto tier = ValueOf<eMemberTier>(name);
    return tier ? *tier : eMemberTier::UNKNOWN;
}
}
