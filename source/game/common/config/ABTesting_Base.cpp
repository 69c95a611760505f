/*
 * Passes test names and groups to AnalyticsManager in two kinds of report, from static methods
 * that keep no state. Nothing is sent when the record, its test name or the manager is missing,
 * and such a report is not kept for later.
 */
#include "ABTesting_Base.h"

#include "game/common/analytics/AnalyticsManager.h"

using Common::AnalyticsManager;

void ABTesting_Base::SendAB_Analytic(const ABTestCommonInfo* TestData)
{
    if (TestData && !TestData->test_name.empty() && AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendAbTestInfo(TestData->test_name, TestData->test_group);
}

void ABTesting_Base::SendAB_AnalyticExecution(const ABTestCommonInfo* TestData)
{
    if (TestData && !TestData->test_name.empty() && AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendAbTestExecutionInfo(TestData->test_name, TestData->test_group);
}

bool ABTesting_Base::ShouldSendABAnalytics(const ABTestCommonInfo* previousABInfo, const ABTestCommonInfo* currentInfo)
{
    // A first record counts as a change, and so does going from group A to B under the same name;
    // a record that disappears does not.
    return currentInfo && (!previousABInfo || !previousABInfo->SameAs(*currentInfo));
}

void ABTesting_Base::SendABAnalyticsIfChanged(const ABTestCommonInfo* previousABInfo,
                                              const ABTestCommonInfo* currentInfo)
{
    if (ShouldSendABAnalytics(previousABInfo, currentInfo))
        SendAB_Analytic(currentInfo);
}
