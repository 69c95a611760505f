#pragma once

#include "engine/world/Component.h"

namespace Common
{
struct AnalyticTypeNameInfo
{
    std::string Type;
    std::string Name;
    FIELDS(Type, Name)
};

// A title's own names for its scenes and advertisements in reports.
class AnalyticsContextResolverBase : public Component
{
public:
    virtual std::string GetAnalyticNameFromType(const std::string& type) const;
    virtual std::string GetSceneAnalyticName() const = 0;

protected:
    std::vector<AnalyticTypeNameInfo> _analyticTypeNameCodex;
    FIELDS(_analyticTypeNameCodex)
};
}
