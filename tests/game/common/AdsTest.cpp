/*
 * Checks when the ad rules let an ad through and when they refuse. The static calls of
 * PravixAdsBase reach a WillingAds component in the world, which agrees to everything, so with it
 * in place a refusal comes from the rules in the base class. Settings take the same way as in the
 * game, from the config service through RemoteConfig to the ads.
 */
#include "game/common/ads/PravixAdsBase.h"

#include "WorldTest.h"
#include "engine/device/Preferences.h"
#include "services/RemoteConfig.h"
#include "services/StandIn.h"

using Common::PravixAdsBase;

namespace
{
// Shows whatever it is asked for.
class WillingAds : public PravixAdsBase
{
public:
    int Shown = 0;
    int Interstitials = 0;

private:
    void _InitalizeAdsService(const std::string&, const std::string&) override {}
    void _ShutdownAdsService() override {}
    bool _HasAdLoaded(const std::string&) override { return true; }
    bool _ShowAd(const Common::AddPacketStruct& ad) override
    {
        ++Shown;
        Interstitials += ad._IsInterstitial;
        return true;
    }
};

class AdsTest : public WorldTest
{
protected:
    static bool Chance(int level, bool isContinue = false)
    {
        return PravixAdsBase::ShowInterstitial(level, {}, isContinue, "", "", "", "");
    }
    static void Configure(const std::string& key, const std::string& value)
    {
        // The order matters: the answer must be in place before it is fetched, the frames let it
        // arrive, and the ads take it up only after being marked and given a frame.
        StandIn::Tell("config", {"answer", key, value});
        RemoteConfig::Fetch();
        Step(30);
        PravixAdsBase::MarkForRefresh();
        Step();
    }
};
}

TEST_F(AdsTest, NothingShowsWithoutAService)
{
    EXPECT_FALSE(PravixAdsBase::AdsAreEnabled());
    EXPECT_FALSE(PravixAdsBase::InterstitialsAreEnabled());
    EXPECT_FALSE(PravixAdsBase::ShowRewardedAd({}, "", "", "", ""));
    PravixAdsBase::ResetInterstitialTryCounter();
}

TEST_F(AdsTest, TakesOnlySomeChancesBetweenLevels)
{
    Preferences::DeleteAll();
    Object::Create("Ads").Add<WillingAds>();
    EXPECT_FALSE(Chance(3)) << "there are no rates yet";
    // Levels 5 to 20 take every third chance, but from 15 on the second range, with -1, rules all
    // of them out.
    Configure("InterstitialAdConfig", R"({"rates": [{"range_min": 5, "range_max": 20, "failures_per_ad": 3},
                                                    {"range_min": 15, "range_max": 20, "failures_per_ad": -1}]})");
    // Level 3 lies in no range, and once there are rates such a level shows its ad at the first
    // chance.
    EXPECT_TRUE(Chance(3));
    std::string shown;
    for (int chance = 0; chance < 6; ++chance)
        shown += Chance(5) ? 'x' : '.';
    EXPECT_EQ(shown, "..x..x");
    EXPECT_FALSE(Chance(5, true));
    EXPECT_FALSE(Chance(16)) << "the later of two ranges decides";

    PravixAdsBase::DisableInterstitialsBecauseIAP();
    // This chance was taken before the purchase. Rewarded ads go on after it and stop only with
    // enable_ads.
    EXPECT_FALSE(Chance(3));
    EXPECT_TRUE(PravixAdsBase::ShowRewardedAd({}, "", "", "", ""));
    Configure("PravixAdsConfig", R"({"enable_ads": false})");
    EXPECT_FALSE(PravixAdsBase::ShowRewardedAd({}, "", "", "", ""));
}
REGISTER_COMPONENT(WillingAds)
