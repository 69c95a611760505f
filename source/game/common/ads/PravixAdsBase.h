#pragma once

#include "game/common/config/ABTesting_Base.h"

namespace Common
{
// Told when an ad is over: the ad, and whether the player saw it to its end.
using AdViewCallback = std::function<void(const std::string& adId, bool Success)>;

// What is asked of the ad service.
struct AddPacketStruct
{
    AdViewCallback _Callback;
    std::string _AdSource;
    std::string _AdUnitID;
    std::string _ParamS;
    int _ParamI = 0;
    bool _UserWatchedAdCompletely = false;
    std::string _Subsource;
    bool _IsInterstitial = false;
    std::string _Details;

    AddPacketStruct(AdViewCallback Callback, std::string Source, std::string AdUnitID, std::string Subsource,
                    std::string Details);
};

struct PravixAdsConfigData : ABTesting_Base::ABTestCommonInfo
{
    bool enable_ads = true;
    FIELDS_OF(ABTestCommonInfo, enable_ads)
};

struct AdRatesInfo
{
    int failures_per_ad = 2; // chances for each ad; below 0 means none
    int range_min = -1;
    int range_max = -1; // -1 means no end
    bool allow_with_continue = false;
    FIELDS(failures_per_ad, range_min, range_max, allow_with_continue)
};

struct PravixInterstitialAdsConfigData : ABTesting_Base::ABTestCommonInfo
{
    bool enabled = true;
    std::vector<AdRatesInfo> rates;
    FIELDS_OF(ABTestCommonInfo, enabled, rates)
};

// The one way to video ads: those that reward the player for watching, and those between levels. An ad service derives
// from it and registers by being created. Without one nothing is shown, and callers go on without ads.
class PravixAdsBase : public ABTesting_Base
{
public:
    static inline Ref<PravixAdsBase> CurrentPravixAdsHandlerInstance;
    static inline const std::string IAP_SPENT_DISABLE_INTERSTITIAL = "INTERSTITIAL_DISABLED_BECAUSE_IAP";

    static void InitializeAds(const std::string& GameId, const std::string& DefaultAdUnit);
    static bool AdsAreEnabled();
    static bool InterstitialsAreEnabled();
    static bool HasAdLoaded(const std::string& AdUnitID);
    // False when no ad will show; then the callback is not called.
    static bool ShowRewardedAd(AdViewCallback Callback, const std::string& AdSource, const std::string& AdUnitID,
                               const std::string& AdSubsource, const std::string& Details);
    static bool ShowAd(AdViewCallback Callback, const std::string& AdSource, const std::string& AdUnitID,
                       const std::string& AdSubsource, const std::string& Details);
    // A chance for an ad between levels; only some are taken.
    static bool ShowInterstitial(int LevelIndex, AdViewCallback Callback, bool IsContinue, const std::string& AdSource,
                                 const std::string& AdUnitID, const std::string& AdSubsource,
                                 const std::string& Details);
    static void DisableInterstitialsBecauseIAP(); // for good: who pays is left alone
    static void ResetInterstitialTryCounter();
    static void MarkForRefresh();

    void UpdateTest() override;
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    int InterstitialTryCount = 0;
    bool RefreshConfigData = false;
    std::optional<PravixAdsConfigData> _CurrentRewardedAdsConfig;
    std::optional<PravixInterstitialAdsConfigData> _CurrentInterstitialAdsConfig;

    virtual void _InitalizeAdsService(const std::string& GameId, const std::string& DefaultAdUnit) = 0;
    virtual void _ShutdownAdsService() = 0;
    virtual bool _HasAdLoaded(const std::string& AdUnitID) = 0;
    // True when the ad has begun; the packet's callback is called later.
    virtual bool _ShowAd(const AddPacketStruct& adPacket) = 0;

private:
    bool IsInterstitialDue(int levelIndex, bool isContinue);
};
}
