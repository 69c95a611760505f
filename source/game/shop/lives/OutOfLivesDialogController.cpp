#include "OutOfLivesDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/shop/shelves/CarouselScrollRect.h"
#include "game/menu/MainMenuMetaController.h"

REGISTER_COMPONENT(Common::OutOfLivesDialogController)

namespace Common
{
void OutOfLivesDialogController::OpenDialog()
{
    Open(LivesDialogContext::OutOfLives);
}

void OutOfLivesDialogController::TryOpenDialogOnButtonPress()
{
    if (!ProgressionHandler::Exists())
        return;
    const ProgressionHandler& player = *ProgressionHandler::Instance();
    if (player.GetNumLives() < player.GetMaxLives())
        Open(LivesDialogContext::ButtonPress);
}

void OutOfLivesDialogController::Open(LivesDialogContext context)
{
    RefillLivesDialog::OpenDialog();
    _context = context;
    if (!ProgressionHandler::Exists())
        return;
    const bool hasLives = ProgressionHandler::Instance()->GetNumLives() > 0;
    Show(_refillLivesTitle, hasLives);
    Show(_outOfLivesTitle, !hasLives);
}

// Also called for each life that grows back.
void OutOfLivesDialogController::CloseDialog()
{
    RefillLivesDialog::HideDialog();
}

void OutOfLivesDialogController::HideDialog()
{
    if (!IsDialogShowing())
        return;
    RefillLivesDialog::HideDialog();
    OnOpenDialog();
}

void OutOfLivesDialogController::ContextDependantCloseDialog()
{
    if (_context == LivesDialogContext::ButtonPress)
        CloseDialog();
    else
        HideDialog();
}

void OutOfLivesDialogController::RefillLives()
{
    if (!BuyLives())
        return OnPress_OpenShopDialog();
    ContextDependantCloseDialog();
    if (MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->OnIAPUpdateUI();
}

void OutOfLivesDialogController::ShowCoins()
{
    if (_coinsHUDView)
        _coinsHUDView->SetCoinsText();
}

// What was bought flies to its counters first.
void OutOfLivesDialogController::GoOn()
{
    IAPPurchaseRewardAnimationManager* rewards = IAPPurchaseRewardAnimationManager::Instance;
    if (!rewards || !rewards->IsAnimatingReward())
        return ContextDependantCloseDialog();
    RefillLivesDialog::HideDialog();
    if (_context == LivesDialogContext::OutOfLives)
        rewards->OnCompleteAction.Add(this, [this] { OnOpenDialog(); });
}

void OutOfLivesDialogController::OnPress_OpenShopDialog()
{
    CloseDialog();
    _openShopCallback();
}
}
