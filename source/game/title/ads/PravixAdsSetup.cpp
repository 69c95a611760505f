/*
 * Keeps one persistent instance that starts the ad service and then has its handler load an
 * interstitial ahead. The first instance created claims the static slot in OnCreated; a later one
 * leaves it alone and destroys itself in OnStarted.
 */
#include "PravixAdsSetup.h"

#include "engine/core/Log.h"
#include "services/Adverts.h"
#include "services/Settings.h"

REGISTER_COMPONENT(PravixAdsSetup)

void PravixAdsSetup::OnCreated()
{
    if (CurrentPravixAdsSetupInstance)
        return;
    CurrentPravixAdsSetupInstance = this;
    GetObject().MakePersistent();
    currentGameAdId = Settings::Get("ads", "GameId");
}

void PravixAdsSetup::OnStarted()
{
    if (CurrentPravixAdsSetupInstance != this)
        GetObject().Destroy();
}

Task<> PravixAdsSetup::InitializeAds()
{
    const Verdict verdict = co_await Adverts::Start(currentGameAdId);
    if (!verdict)
    {
        Log::Info("Pravix Ads Initialization Failed: no answer");
        co_return;
    }
    Log::Info("Pravix Ads initialization complete.");
    // Not awaited, so InitializeAds ends without knowing how the load went.
    if (CurrentInterstitialHandler)
        CurrentInterstitialHandler->TryLoadAd(interstitialID);
}

void PravixAdsSetup::ShowInterstitial()
{
    // Without an instance or a handler the request is dropped.
    if (CurrentPravixAdsSetupInstance && CurrentPravixAdsSetupInstance->CurrentInterstitialHandler)
        CurrentPravixAdsSetupInstance->CurrentInterstitialHandler->TryShowAd(interstitialID);
}
