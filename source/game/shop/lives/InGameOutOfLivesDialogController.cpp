#include "InGameOutOfLivesDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/shop/shelves/CarouselScrollRect.h"

REGISTER_COMPONENT(Common::InGameOutOfLivesDialogController)

namespace Common
{
void InGameOutOfLivesDialogController::ShowCoins()
{
    if (_storeCoinsView)
        _storeCoinsView->SetCoinsText();
}

void InGameOutOfLivesDialogController::HideDialog()
{
    if (!IsDialogShowing())
        return;
    RefillLivesDialog::HideDialog();
    OnOpenDialog();
}

void InGameOutOfLivesDialogController::RefillLives()
{
    if (!BuyLives())
        return OpenShopDialog();
    const Action<> goBack = OnOpenDialog;
    DestroyDialog();
    goBack();
}

void InGameOutOfLivesDialogController::OpenShopDialog()
{
    RefillLivesDialog::HideDialog();
    OpenShopCallback();
}
}
