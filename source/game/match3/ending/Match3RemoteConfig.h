#pragma once

#include "game/common/config/RemoteReader.h"

namespace Match3
{
// How many free continues a player is offered in all, as set from afar.
class Match3RemoteConfig : public RemoteReader<Match3RemoteConfig>
{
public:
    static constexpr const char* KEY = "Match3Config";

    struct Match3Config : ABTestCommonInfo
    {
        int num_free_coin_offers = 0;
        FIELDS_OF(ABTestCommonInfo, num_free_coin_offers)
    };

    std::optional<Match3Config> Config;

    static int GetNumFreeCoinOffers(); // 0 without a configuration

    void RefreshConfig() override;
    void OnCreated() override;
};
}
