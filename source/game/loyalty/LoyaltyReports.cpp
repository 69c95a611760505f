/*
 * Sends one loyalty event to three analytics platforms in turn, under a shared event name; the id
 * passed in tells the events apart.
 */
#include "LoyaltyReports.h"

#include "game/startup/platform/AppsFlyerAnalyticsPlatform.h"
#include "game/startup/platform/PravixAnalyticsPlatform.h"
#include "game/startup/platform/Velmora_FirebaseAnalyticsPlatform.h"

void LoyaltyReports::Send(const std::string& eventID)
{
    const std::string name = "BrevantaEvent";
    PravixAnalyticsPlatform::SendGenericAnalytic(name, eventID);
    AppsFlyerAnalyticsPlatform::SendGenericAnalytic(name, eventID);
    Common::Velmora_FirebaseAnalyticsPlatform::SendGenericAnalytic(name, eventID);
}
