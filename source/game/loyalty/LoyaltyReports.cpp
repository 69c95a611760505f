#include "LoyaltyReports.h"

#include "game/common/analytics/platforms/AppsFlyerAnalyticsPlatform.h"
#include "game/common/analytics/platforms/PravixAnalyticsPlatform.h"
#include "game/common/analytics/platforms/Velmora_FirebaseAnalyticsPlatform.h"

void LoyaltyReports::Send(const std::string& eventID)
{
    const std::string name = "BrevantaEvent";
    PravixAnalyticsPlatform::SendGenericAnalytic(name, eventID);
    AppsFlyerAnalyticsPlatform::SendGenericAnalytic(name, eventID);
    Common::Velmora_FirebaseAnalyticsPlatform::SendGenericAnalytic(name, eventID);
}
