/*
 * Loads and shows an interstitial through Adverts, with IsAddLoaded as the state the two
 * coroutines share. A request to show while nothing is loaded ends after loading, so the ad has to
 * wait for another request.
 */
#include "PravixAdsInterstitialHandler.h"

#include "engine/core/Log.h"
#include "services/Adverts.h"

REGISTER_COMPONENT(PravixAdsInterstitialHandler)

Task<> PravixAdsInterstitialHandler::TryLoadAd(std::string AdUnitID)
{
    Log::Info("Loading next interstitial...");
    const Verdict verdict = co_await Adverts::Load(AdUnitID);
    // A failed load leaves the flag alone; while it is false, the next request to show loads
    // again.
    if (verdict)
        IsAddLoaded = true;
    Log::Info("{}", verdict ? "Interstitial Loaded!" : "Interstitial Load Failed");
}

Task<> PravixAdsInterstitialHandler::TryShowAd(std::string AdUnitID)
{
    if (!IsAddLoaded)
    {
        const Task<> loading = TryLoadAd(AdUnitID);
        co_await loading;
        co_return;
    }
    Log::Info("Interstitial Show requested...");
    const Verdict verdict = co_await Adverts::Show(AdUnitID);
    Log::Info("{}", verdict ? "Interstitial Complete" : "Interstitial Show Failed");
}
