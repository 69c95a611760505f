#pragma once

#include "game/common/ui/shop/IAPShopItem.h"

namespace Common
{
class SeasonPassEventOrganizer;

// The pass of the running season, among the wares of a shop. A tap tells more of it before it is bought.
class PremiumPassIAPShopItem : public IAPShopItem
{
public:
    bool IsExtraMovesPurchase() const { return _isExtraMovesPurchase; } // comes with more moves for a lost level
    bool IsProductActive() const override;                              // there is a season, and its pass isn't owned
    void ShowPremiumPassDialog();
    void OnCreated() override;

private:
    bool _isExtraMovesPurchase = false;
    bool _nonPaidOnly = false; // for players who see adverts
    bool _paidOnly = false;    // for the others

    bool _wasAskedFor = false;

    void OnGoodsArrived(std::string productID);
    SeasonPassEventOrganizer* GetCurrentSeasonPassOrganizer() const;
    bool CanSeasonPassVIPBeUnlocked() const;
    bool RunsWithCurrentAdState() const;

    FIELDS_OF(IAPShopItem, _isExtraMovesPurchase, _nonPaidOnly, _paidOnly)
    OPERATIONS_OF(IAPShopItem, ShowPremiumPassDialog)
};
}
