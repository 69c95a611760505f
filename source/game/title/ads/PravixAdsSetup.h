#pragma once

#include "PravixAdsInterstitialHandler.h"

// Starts the network for ads between levels. The game carries it and does not use it.
class PravixAdsSetup : public Component
{
public:
    static inline Ref<PravixAdsSetup> CurrentPravixAdsSetupInstance;
    static inline const std::string interstitialID = "Interstitial_Android";

    static void ShowInterstitial();
    Task<> InitializeAds();

    void OnCreated() override;
    void OnStarted() override;

private:
    Ref<PravixAdsInterstitialHandler> CurrentInterstitialHandler;
    bool TestModeEnabled = true;
    bool PerPlacementModeEnabled = true;
    std::string currentGameAdId; // a setting

    FIELDS(CurrentInterstitialHandler, TestModeEnabled, PerPlacementModeEnabled)
};
