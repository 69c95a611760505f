#pragma once

#include "RemoteReader.h"

#include "engine/core/Json.h"
#include "services/ProductName.h"
#include "services/RemoteConfig.h"

#include <string>
#include <vector>

namespace Common
{
// Products that stand for the same offer: the player sees the first that may be sold.
struct OfferGroup
{
    std::vector<ProductName> product_ids;
    FIELDS(product_ids)
};

// Which offers a dialog's carousel shows, and to whom.
struct PromoCarouselConfig : ABTesting_Base::ABTestCommonInfo
{
    bool use_remote = false;
    int lives_threshold = 0; // a player with more lives sees none
    int nonpayer_level_min = 300;
    std::vector<OfferGroup> offer_groups;
    std::vector<ProductName> offer_priority_order;
    FIELDS_OF(ABTestCommonInfo, use_remote, lives_threshold, nonpayer_level_min, offer_groups, offer_priority_order)
};

// What the small shop sells.
struct PromoShopConfig : ABTesting_Base::ABTestCommonInfo
{
    bool use_remote = false;
    ProductName coin_pack_id;
    ProductName bundle_id_0;
    ProductName bundle_id_1;
    FIELDS_OF(ABTestCommonInfo, use_remote, coin_pack_id, bundle_id_0, bundle_id_1)
};

// One of these records as the studio sent it, under the reader's KEY. There is none when nothing readable came.
template <class Reader, class Record>
class PromoReader : public RemoteReader<Reader>
{
public:
    void RefreshConfig() override
    {
        _config.reset();
        Record config;
        if (const std::string text = RemoteConfig::GetText(Reader::KEY); !text.empty() && Json::Read(text, config))
            _config = std::move(config);
    }

    // The studio's record where it asks to be used, else the one built in.
    static Record Choose(const Record& builtIn)
    {
        const Reader* reader = Reader::Instance;
        return reader && reader->_config && reader->_config->use_remote ? *reader->_config : builtIn;
    }

protected:
    std::optional<Record> _config;
};

class ContinuePromoCarouselRemoteConfig : public PromoReader<ContinuePromoCarouselRemoteConfig, PromoCarouselConfig>
{
public:
    static inline const std::string KEY = "ContinuePromoCarouselConfig";

    void RefreshConfig() override;
    void SendPromoShown() const;
};

class OutOfLivesPromoCarouselRemoteConfig : public PromoReader<OutOfLivesPromoCarouselRemoteConfig, PromoCarouselConfig>
{
public:
    static inline const std::string KEY = "OutOfLivesPromoCarouselConfig";
};

class PromoShopRemoteConfig : public PromoReader<PromoShopRemoteConfig, PromoShopConfig>
{
public:
    static inline const std::string KEY = "PromoShopConfig";
};
}
