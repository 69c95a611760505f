/*
 * Registers a platform with the current hub as it starts, so the hub must exist by then.
 */
#include "AnalyticsPlatform.h"

#include "AnalyticsManager.h"

namespace Common
{
void AnalyticsPlatform::OnStarted()
{
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->RegisterPlatform(this);
}
}
