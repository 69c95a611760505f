/*
 * Sends static calls to the one registered ad service; with none registered, they do nothing or
 * answer false. A request for a video passes the remote switch, then the service's word that an ad
 * is loaded, then its attempt to start it, and only then is the test's execution reported.
 * Interstitials must also get past a stored purchase mark and a count of chances. Settings are
 * read in UpdateTest after MarkForRefresh; until then rewarded ads count as enabled, while no
 * interstitial comes due for want of rates.
 */
#include "PravixAdsBase.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "services/RemoteConfig.h"

namespace Common
{
// Fields not named here keep their defaults, so a packet is not an interstitial until
// ShowInterstitial marks it.
AddPacketStruct::AddPacketStruct(AdViewCallback Callback, std::string Source, std::string AdUnitID,
                                 std::string Subsource, std::string Details)
    : _Callback(std::move(Callback)), _AdSource(std::move(Source)), _AdUnitID(std::move(AdUnitID)),
      _Subsource(std::move(Subsource)), _Details(std::move(Details))
{
}

void PravixAdsBase::OnCreated()
{
    // The first service keeps its place; a later one removes its own object.
    if (CurrentPravixAdsHandlerInstance)
        GetObject().Destroy();
    else
        CurrentPravixAdsHandlerInstance = this;
}

void PravixAdsBase::OnDestroyed()
{
    // A duplicate turned away in OnCreated ends here too; without this test it would shut down the
    // service in use.
    if (CurrentPravixAdsHandlerInstance != this)
        return;
    _ShutdownAdsService();
    CurrentPravixAdsHandlerInstance = nullptr;
}

void PravixAdsBase::InitializeAds(const std::string& GameId, const std::string& DefaultAdUnit)
{
    // With no service yet the call is dropped, not kept for later, so the service must be created
    // first.
    if (CurrentPravixAdsHandlerInstance)
        CurrentPravixAdsHandlerInstance->_InitalizeAdsService(GameId, DefaultAdUnit);
}

bool PravixAdsBase::AdsAreEnabled()
{
    const PravixAdsBase* service = CurrentPravixAdsHandlerInstance;
    // Settings that were never read count as enabled.
    return service && (!service->_CurrentRewardedAdsConfig || service->_CurrentRewardedAdsConfig->enable_ads);
}

bool PravixAdsBase::InterstitialsAreEnabled()
{
    const PravixAdsBase* service = CurrentPravixAdsHandlerInstance;
    // The purchase mark is tested here and not in HasAdLoaded, so rewarded ads stay available to a
    // player who has paid.
    return service && Preferences::GetInteger(IAP_SPENT_DISABLE_INTERSTITIAL) != 1 &&
           (!service->_CurrentInterstitialAdsConfig || service->_CurrentInterstitialAdsConfig->enabled);
}

bool PravixAdsBase::HasAdLoaded(const std::string& AdUnitID)
{
    // AdsAreEnabled must come first, as it also proves that the pointer is set. ShowInterstitial
    // passes through here, so enable_ads switches off both kinds.
    return AdsAreEnabled() && CurrentPravixAdsHandlerInstance->_HasAdLoaded(AdUnitID);
}

bool PravixAdsBase::ShowRewardedAd(AdViewCallback Callback, const std::string& AdSource, const std::string& AdUnitID,
                                   const std::string& AdSubsource, const std::string& Details)
{
    if (!HasAdLoaded(AdUnitID))
        return false;
    PravixAdsBase& service = *CurrentPravixAdsHandlerInstance;
    if (!service._ShowAd({std::move(Callback), AdSource, AdUnitID, AdSubsource, Details}))
        return false;
    SendAB_AnalyticExecution(Maybe(service._CurrentRewardedAdsConfig));
    return true;
}

bool PravixAdsBase::ShowAd(AdViewCallback Callback, const std::string& AdSource, const std::string& AdUnitID,
                           const std::string& AdSubsource, const std::string& Details)
{
    return ShowRewardedAd(std::move(Callback), AdSource, AdUnitID, AdSubsource, Details);
}

bool PravixAdsBase::ShowInterstitial(int LevelIndex, AdViewCallback Callback, bool IsContinue,
                                     const std::string& AdSource, const std::string& AdUnitID,
                                     const std::string& AdSubsource, const std::string& Details)
{
    // These tests come before IsInterstitialDue because that one counts: a level end with no ad
    // loaded uses up no chance.
    if (!InterstitialsAreEnabled() || !HasAdLoaded(AdUnitID))
        return false;
    PravixAdsBase& service = *CurrentPravixAdsHandlerInstance;
    if (!service.IsInterstitialDue(LevelIndex, IsContinue))
        return false;
    AddPacketStruct packet(std::move(Callback), AdSource, AdUnitID, AdSubsource, Details);
    packet._IsInterstitial = true;
    if (!service._ShowAd(packet))
        return false;
    SendAB_AnalyticExecution(Maybe(service._CurrentInterstitialAdsConfig));
    return true;
}

// Asking changes the answer, since a call that gets as far as the count adds to it. With
// failures_per_ad at 3, the first two calls give false and the third gives true and starts again
// from 0.
bool PravixAdsBase::IsInterstitialDue(int levelIndex, bool isContinue)
{
    if (!_CurrentInterstitialAdsConfig || _CurrentInterstitialAdsConfig->rates.empty())
        return false;
    // With 0 a count of 1 is already enough, so an uncovered level is due at once, though not
    // after a continue.
    AdRatesInfo rate{0}; // of a level that no range covers
    // The loop runs to the end, so the last matching range wins. With 0 to -1 listed before 20 to
    // 30, level 25 takes the second and level 40 the first.
    for (const AdRatesInfo& one : _CurrentInterstitialAdsConfig->rates)
        if (levelIndex >= one.range_min && (levelIndex <= one.range_max || one.range_max == -1))
            rate = one;
    if (isContinue && !rate.allow_with_continue)
        return false;
    // One count serves all ranges and grows even where the rate is negative. After three chances
    // on such levels, a level with a rate of 3 is due at its first.
    ++InterstitialTryCount;
    if (rate.failures_per_ad < 0)
    {
        Log::Info("GAME ADS> Interstitial not used for level {}", levelIndex);
        return false;
    }
    if (InterstitialTryCount < rate.failures_per_ad)
    {
        Log::Info("GAME ADS> Interstitial not ready for level {}: {} of {} tries occured", levelIndex,
                  InterstitialTryCount, rate.failures_per_ad);
        return false;
    }
    // Cleared before the service is asked to show the ad, so a refusal there also begins a new
    // count.
    InterstitialTryCount = 0;
    Log::Info("GAME ADS> Interstitial showing for level {}", levelIndex);
    return true;
}

void PravixAdsBase::DisableInterstitialsBecauseIAP()
{
    Preferences::SetInteger(IAP_SPENT_DISABLE_INTERSTITIAL, 1);
}

void PravixAdsBase::ResetInterstitialTryCounter()
{
    if (CurrentPravixAdsHandlerInstance)
        CurrentPravixAdsHandlerInstance->InterstitialTryCount = 0;
}

void PravixAdsBase::MarkForRefresh()
{
    if (CurrentPravixAdsHandlerInstance)
        CurrentPravixAdsHandlerInstance->RefreshConfigData = true;
}

void PravixAdsBase::UpdateTest()
{
    // The flag is cleared as it is read, so each mark gives one refresh, even if reading fails.
    if (!std::exchange(RefreshConfigData, false))
        return;
    const auto read = [](const std::string& key, auto& config)
    {
        // A fresh object replaces the old settings before reading, so none of their values carry
        // over.
        config.emplace();
        if (Json::Read(RemoteConfig::GetText(key, "{}"), *config))
            SendAB_Analytic(Maybe(config));
    };
    read("PravixAdsConfig", _CurrentRewardedAdsConfig);
    read("InterstitialAdConfig", _CurrentInterstitialAdsConfig);
}
}
