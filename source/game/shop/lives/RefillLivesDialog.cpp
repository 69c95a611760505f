#include "RefillLivesDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/shop/shelves/CarouselScrollRect.h"

namespace Common
{
void RefillLivesDialog::OnCreated()
{
    BasePopupDialogController::OnCreated();
    _currentConfig = OutOfLivesPromoCarouselRemoteConfig::Choose(_defaultConfig);
    if (ProgressionHandler::Exists())
        Write(_refillCostText, ProgressionHandler::Instance()->RefillLivesCost());
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->RegisterOnLivesRegen<BasePopupDialogController>(
            this, &BasePopupDialogController::CloseDialog);
    IAPDialogsController* store = IAPDialogsController::Instance;
    if (!store)
        return;
    store->UpdateStoreHUD.Add(this, &RefillLivesDialog::OnGoodsArrived);
    store->OnPurchaseCompleteDialogClosed().Add(this, &RefillLivesDialog::OnPurchaseCompleteDialogClosed);
}

void RefillLivesDialog::OnDestroyed()
{
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->DeregisterOnLivesRegen<BasePopupDialogController>(
            this, &BasePopupDialogController::CloseDialog);
    BasePopupDialogController::OnDestroyed();
}

void RefillLivesDialog::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    ShowCoins();
    if (_promoCarousel)
        _promoCarousel->Offer(_currentConfig);
}

void RefillLivesDialog::HideDialog()
{
    if (_promoCarousel)
        _promoCarousel->PauseAutoScroll();
    BasePopupDialogController::HideDialog();
}

bool RefillLivesDialog::BuyLives()
{
    if (!ProgressionHandler::Exists() || !ProgressionHandler::Instance()->CanAffordLivesRegen())
        return false;
    ProgressionHandler::Instance()->RefillLives();
    return true;
}

// Perhaps those of an earlier purchase, which was approved just now: its thanks wait until this dialog has closed.
void RefillLivesDialog::OnGoodsArrived()
{
    ShowCoins();
    const ProgressionHandler* player = ProgressionHandler::Exists() ? ProgressionHandler::Instance() : nullptr;
    const bool isFull = player && player->GetNumLives() >= player->GetMaxLives();
    if (isFull && IsDialogShowing() && !IAPDialogsController::Instance->IsShowingIAPDialog())
        GoOn();
}

void RefillLivesDialog::OnPurchaseCompleteDialogClosed()
{
    if (IsDialogShowing() && ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetNumLives() > 0)
        GoOn();
}
}
