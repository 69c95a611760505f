/*
 * Offers the running season's pass in a shop through PremiumPassUnlockDialog.
 * ShowPremiumPassDialog hands the item's success and failure callbacks to the dialog, which calls
 * one of them as it closes. A purchase that comes through after that is caught by OnGoodsArrived,
 * and _wasAskedFor is the link between the two.
 */
#include "PremiumPassIAPShopItem.h"

#include "PremiumPassUnlockDialog.h"
#include "SeasonPassEventOrganizer.h"

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "game/common/ads/PravixAdsBase.h"
#include "game/common/ui/dialogs/IAPDialogsController.h"
#include "game/events/manager/EventManager.h"

REGISTER_COMPONENT(Common::PremiumPassIAPShopItem)

namespace Common
{
void PremiumPassIAPShopItem::OnCreated()
{
    IAPShopItem::OnCreated();
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD.Add(this, &PremiumPassIAPShopItem::OnGoodsArrived);
}

// A pass that is approved after its dialog has closed still brings the moves, as long as they are offered.
void PremiumPassIAPShopItem::OnGoodsArrived(std::string productID)
{
    // An open dialog reports the purchase itself when it closes, so calling back here too would
    // bring the moves twice.
    if (!_isExtraMovesPurchase || productID != ProductID || PremiumPassUnlockDialog::Instance)
        return;
    // Cleared before the call, so a second notice brings nothing until the dialog has been opened
    // again.
    if (std::exchange(_wasAskedFor, false))
        _purchaseSuccessCallback();
}

SeasonPassEventOrganizer* PremiumPassIAPShopItem::GetCurrentSeasonPassOrganizer() const
{
    if (!EventManager::Instance)
        return nullptr;
    const auto seasons = EventManager::Instance->GetSeasonPassOrganizers(false, false);
    return seasons.empty() ? nullptr : seasons.front();
}

bool PremiumPassIAPShopItem::IsProductActive() const
{
    return IAPShopItem::IsProductActive() && CanSeasonPassVIPBeUnlocked() && RunsWithCurrentAdState();
}

bool PremiumPassIAPShopItem::CanSeasonPassVIPBeUnlocked() const
{
    const SeasonPassEventOrganizer* season = GetCurrentSeasonPassOrganizer();
    // A season is found only through the manager, so Instance needs no check of its own here.
    return season && EventManager::Instance->CanSeasonPassVIPBeUnlocked(season->EventID(), ProductID);
}

bool PremiumPassIAPShopItem::RunsWithCurrentAdState() const
{
    const bool seesAdverts = PravixAdsBase::InterstitialsAreEnabled();
    // With neither flag set the item suits everybody. If both are set, _nonPaidOnly decides and
    // _paidOnly is not looked at.
    return _nonPaidOnly ? seesAdverts : !(_paidOnly && seesAdverts);
}

void PremiumPassIAPShopItem::ShowPremiumPassDialog()
{
    const SeasonPassEventOrganizer* season = GetCurrentSeasonPassOrganizer();
    PremiumPassUnlockDialog* dialog = season ? PremiumPassUnlockDialog::Create(*season) : nullptr;
    if (!dialog)
        return;
    dialog->SetUpDialog(season->EventID(), nullptr, _analyticsItemType, _analyticsItemName, "", _analyticsSubsource,
                        _isExtraMovesPurchase);
    dialog->OnCloseActivatePremiumCallback = _purchaseSuccessCallback;
    dialog->OnCloseDefaultCallback = _purchaseFailedCallback;
    dialog->OpenDialog();
    _wasAskedFor = true;
    _purchaseAttemptCallback();
}
}
