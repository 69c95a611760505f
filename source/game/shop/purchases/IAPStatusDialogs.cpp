/*
 * Drives the popups that accompany a purchase, each adding its own parts to the opening and
 * closing of the base dialog. Dialogs with several forms choose one first and open afterwards, so
 * the form of the last time is never seen. The one for a completed purchase hands over to the
 * reward flight when it closes on the main menu.
 */
#include "IAPStatusDialogs.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "IAPPurchaseRewardAnimationManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/pages/MainMenuInputController.h"

REGISTER_COMPONENT(Common::IAPConnectingDialogController)
REGISTER_COMPONENT(Common::IAPNoInternetDialogController)
REGISTER_COMPONENT(Common::IAPCancelledFailedDialogController)
REGISTER_COMPONENT(Common::IAPNotAllowedDialogController)
REGISTER_COMPONENT(Common::IAPDeferredPaymentController)
REGISTER_COMPONENT(Common::IAPPurchaseCompleteDialogController)

namespace Common
{
void IAPConnectingDialogController::OnCreated()
{
    BasePopupDialogController::OnCreated();
    _spinnerAnimator->SetEnabled(false);
}

void IAPConnectingDialogController::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    _spinnerAnimator->SetEnabled(true);
}

void IAPConnectingDialogController::CloseDialog()
{
    BasePopupDialogController::CloseDialog();
    _spinnerAnimator->SetEnabled(false);
}

void IAPCancelledFailedDialogController::OnCreated()
{
    BasePopupDialogController::OnCreated();
    // Neither form shows until one of the two methods below picks it.
    ShowForm(false, false);
}

void IAPCancelledFailedDialogController::ShowPurchaseCancelledDialog()
{
    ShowForm(true, false);
    OpenDialog();
}

void IAPCancelledFailedDialogController::ShowPurchaseFailedDialog()
{
    ShowForm(false, true);
    OpenDialog();
}

void IAPCancelledFailedDialogController::ShowForm(bool cancelled, bool failed)
{
    Show(_purchaseCancelledTitle, cancelled);
    Show(_purchaseCancelledContent, cancelled);
    Show(_purchaseFailedTitle, failed);
    Show(_purchaseFailedContent, failed);
}

void IAPDeferredPaymentController::Open(bool isOwn)
{
    Show(_ownTitle, isOwn);
    Show(_ownWords, isOwn);
    Show(_anothersTitle, !isOwn);
    Show(_anothersWords, !isOwn);
    OpenDialog();
}

void IAPPurchaseCompleteDialogController::CloseDialog()
{
    IAPPurchaseRewardAnimationManager* rewards = IAPPurchaseRewardAnimationManager::Instance;
    // Away from the main menu the rewards stay queued.
    if (rewards && MainMenuInputController::Instance)
        rewards->DistributeRewards();
    // True also for a flight that began earlier. With nothing queued and nothing flying, the
    // dialog closes in the usual way.
    if (rewards && rewards->IsAnimatingReward())
        HideDialog(); // the flight gives the input back
    else
        BasePopupDialogController::CloseDialog();
}
}
