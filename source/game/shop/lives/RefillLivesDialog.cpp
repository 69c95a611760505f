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
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->OnPurchaseCompleteDialogClosed().Add(
            this, &RefillLivesDialog::OnPurchaseCompleteDialogClosed);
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

void RefillLivesDialog::OnPurchaseCompleteDialogClosed()
{
    if (IsDialogShowing() && ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetNumLives() > 0)
        GoOn();
}
}
