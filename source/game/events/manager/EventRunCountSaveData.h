#pragma once

#include "engine/core/Fields.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <string>
#include <vector>

namespace Common
{
struct EventRunCountStepSaveData
{
    std::string EventID;
    int RunCount = 0;
    FIELDS(EventID, RunCount)
};

// How often each event has started.
struct EventRunCountSaveData
{
    static inline const std::string EVENT_RUN_COUNTS = "EVENT_RUN_COUNTS";

    std::vector<EventRunCountStepSaveData> EventRunCounts;
    FIELDS(EventRunCounts)

    void LoadSaveData();
    int GetRunCount(const std::string& eventID) const;
    int GetRunCountIndex(const std::string& eventID) const; // -1 when it never started
    void AddRun(const std::string& eventID);
    void Store() const;
    static void DeleteData();
};

// Purchases that belong to events and wait to be handed over, the oldest first.
struct EventIAPResultsItemSaveData
{
    std::string IapID;
    bool Success = false;
    std::string ProductID;
    std::vector<EventRewardParameter> Goods; // that were ordered, where it is known
    FIELDS(IapID, Success, ProductID, Goods)
};

struct EventIAPResultsSaveData
{
    static inline const std::string EVENT_IAP_RESULTS = "EVENT_IAP_RESULTS";

    std::vector<EventIAPResultsItemSaveData> EventIAPResults;
    FIELDS(EventIAPResults)
};
}
