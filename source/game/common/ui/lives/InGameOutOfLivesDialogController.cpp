/*
 * Offers a refill of lives and sees to it that the player gets back to where they came from.
 * Hiding the dialog and paying for lives both end in OnOpenDialog, while the way to the shop
 * leaves it out. A life that comes back closes the dialog through the registration made in
 * OnCreated().
 */
#include "InGameOutOfLivesDialogController.h"

#include "engine/Widgets.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/CoinsHUDView.h"

REGISTER_COMPONENT(Common::InGameOutOfLivesDialogController)

namespace Common
{
void InGameOutOfLivesDialogController::OnCreated()
{
    BasePopupDialogController::OnCreated();
    if (ProgressionHandler::Exists())
        Write(_refillCostText, ProgressionHandler::Instance()->RefillLivesCost());
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->RegisterOnLivesRegen<BasePopupDialogController>(
            this, &BasePopupDialogController::CloseDialog);
}

void InGameOutOfLivesDialogController::OnDestroyed()
{
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->DeregisterOnLivesRegen<BasePopupDialogController>(
            this, &BasePopupDialogController::CloseDialog);
    BasePopupDialogController::OnDestroyed();
}

void InGameOutOfLivesDialogController::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    if (_storeCoinsView)
        _storeCoinsView->SetCoinsText();
}

void InGameOutOfLivesDialogController::HideDialog()
{
    // Keeps a dialog that is already hidden from calling OnOpenDialog again.
    if (!IsDialogShowing())
        return;
    BasePopupDialogController::HideDialog();
    OnOpenDialog();
}

void InGameOutOfLivesDialogController::RefillLives()
{
    if (!ProgressionHandler::Exists() || !ProgressionHandler::Instance()->CanAffordLivesRegen())
        return OpenShopDialog();
    ProgressionHandler::Instance()->RefillLives();
    // Copied because the member may go with the dialog.
    const Action<> goBack = OnOpenDialog;
    DestroyDialog(false);
    goBack();
}

void InGameOutOfLivesDialogController::OpenShopDialog()
{
    // The base version, since the override would call OnOpenDialog and lead back instead of to the
    // shop.
    BasePopupDialogController::HideDialog();
    OpenShopCallback();
}
}
