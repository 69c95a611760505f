#pragma once

#include "game/common/config/ABTesting_Base.h"

namespace Match3
{
// How many free continues a player is offered in all, as set from afar.
class Match3RemoteConfig : public ABTesting_Base
{
public:
    static constexpr const char* KEY = "Match3Config";

    struct Match3Config : ABTestCommonInfo
    {
        int num_free_coin_offers = 0;
        FIELDS_OF(ABTestCommonInfo, num_free_coin_offers)
    };

    static inline Ref<Match3RemoteConfig> Instance;
    std::optional<Match3Config> Config;

    static void MarkForRefresh();
    static int GetNumFreeCoinOffers(); // 0 without a configuration

    void UpdateTest() override;
    void OnCreated() override;

private:
    bool _refreshConfigData = true; // the values were fetched before the level began

    void RefreshConfig();

    FIELDS(_refreshConfigData)
};
}
