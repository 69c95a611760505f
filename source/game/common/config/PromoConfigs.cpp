/*
 * Registers three readers of promotion records, and reports the test of the continue carousel:
 * once when its record is read, and again at each SendPromoShown.
 */
#include "PromoConfigs.h"

REGISTER_COMPONENT(Common::ContinuePromoCarouselRemoteConfig)
REGISTER_COMPONENT(Common::OutOfLivesPromoCarouselRemoteConfig)
REGISTER_COMPONENT(Common::PromoShopRemoteConfig)

namespace Common
{
void ContinuePromoCarouselRemoteConfig::RefreshConfig()
{
    // Must come first, because it replaces the _config that is then reported.
    PromoReader::RefreshConfig();
    SendAB_Analytic(Maybe(_config));
}

void ContinuePromoCarouselRemoteConfig::SendPromoShown() const
{
    SendAB_AnalyticExecution(Maybe(_config));
}
}
