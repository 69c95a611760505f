#pragma once

#include "engine/world/Component.h"

#include <optional>

// Reads one key of the remote configuration, which may put the player into a group of a test. Readers are marked when new
// values have arrived, and read on their next frame.
class ABTesting_Base : public Component
{
public:
    struct ABTestCommonInfo
    {
        std::string test_name;
        std::string test_group = "A";

        bool SameAs(const ABTestCommonInfo& other) const
        {
            return test_name == other.test_name && test_group == other.test_group;
        }
        FIELDS(test_name, test_group)
    };

    virtual void UpdateTest() = 0;
    void Update() override { UpdateTest(); }

    // Absent records and those without a test's name are not reported.
    static void SendAB_Analytic(const ABTestCommonInfo* TestData);
    static void SendAB_AnalyticExecution(const ABTestCommonInfo* TestData);
    static bool ShouldSendABAnalytics(const ABTestCommonInfo* previousABInfo, const ABTestCommonInfo* currentInfo);
    static void SendABAnalyticsIfChanged(const ABTestCommonInfo* previousABInfo, const ABTestCommonInfo* currentInfo);

protected:
    template <class T>
    static const T* Maybe(const std::optional<T>& record)
    {
        return record ? &*record : nullptr;
    }
};
