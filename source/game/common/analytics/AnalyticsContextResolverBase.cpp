/*
 * Looks a type up in the title's list: the first match wins, an unlisted type names itself.
 */
#include "AnalyticsContextResolverBase.h"

#include <algorithm>

namespace Common
{
std::string AnalyticsContextResolverBase::GetAnalyticNameFromType(const std::string& type) const
{
    const auto found = std::ranges::find(_analyticTypeNameCodex, type, &AnalyticTypeNameInfo::Type);
    return found == _analyticTypeNameCodex.end() ? type : found->Name;
}
}
