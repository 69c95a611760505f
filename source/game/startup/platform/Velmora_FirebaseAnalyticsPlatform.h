/*
 * Completes FirebaseReports for one title.
 */
#pragma once

#include "FirebaseReports.h"

namespace Common
{
// The title's reports to Firebase.
class Velmora_FirebaseAnalyticsPlatform : public FirebaseReports
{
public:
    static inline const std::string LEVEL_NUMBER = "level_number";

    static void SendGenericAnalytic(Words AnalyticID, Words EventID);
    void SendAbTestExecutionInfo(Words testName, Words testGroup) override;
    void SendSweepstakesEntry(Words sweepstakes_id, Words user_info) override;

private:
    // Private here, yet the base's methods reach it by virtual dispatch; outside callers have to
    // use the named events.
    void SendOfLevel(Words event, Words gameMode, int levelIndex, const EventService::Parameters& more) override;
};
}
