#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

// Loads one ad ahead and shows it when asked.
class PravixAdsInterstitialHandler : public Component
{
public:
    bool IsAddLoaded = false;

    Task<> TryLoadAd(std::string AdUnitID);
    Task<> TryShowAd(std::string AdUnitID); // loads it when there is none
};
