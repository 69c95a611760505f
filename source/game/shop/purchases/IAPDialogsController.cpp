#include "IAPDialogsController.h"

#include "IAPStatusDialogs.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/menu/popups/PopupManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::IAPDialogsController)

namespace Common
{
void IAPDialogsController::OnCreated()
{
    if (!BecomeInstance(Instance, *this))
        return;
    if (_validDialogTargetScenes.empty())
        Log::Error("[IAPDialogsController] There are no valid IAP dialog target scenes!");
}

void IAPDialogsController::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
}

void IAPDialogsController::QueueDialog(IAPPageType pageType)
{
    _attemptingToShowDialog = true;
    if (!NameOf(pageType).empty() && PopupManager::Instance)
        PopupManager::Instance->AddIAPPopupToQueue(pageType);
}

bool IAPDialogsController::ShowDialog(IAPPageType pageType)
{
    if (!IsOnValidDialogTargetScene())
        return false;
    ReplaceDialogs(pageType);
    switch (pageType)
    {
    case IAPPageType::Connecting: _iAPConnectingDialogController->OpenDialog(); break;
    case IAPPageType::NoInternet: _iAPNoInternetDialogController->OpenDialog(); break;
    case IAPPageType::NotInitialized:
    case IAPPageType::Failed: _iAPCancelledFailedDialogController->ShowPurchaseFailedDialog(); break;
    case IAPPageType::Cancelled: _iAPCancelledFailedDialogController->ShowPurchaseCancelledDialog(); break;
    case IAPPageType::NotAllowed: _iAPNotAllowedDialogController->OpenDialog(); break;
    case IAPPageType::Deferred: _iAPDeferredPaymentController->ShowOwn(); break;
    case IAPPageType::AwaitedByAnother: _iAPDeferredPaymentController->ShowAnothers(); break;
    case IAPPageType::Success: _iAPPurchaseCompleteDialogController->OpenDialog(); break;
    }
    _attemptingToShowDialog = false;
    return true;
}

// An outcome takes the place of the dialogs that wait for one.
void IAPDialogsController::ReplaceDialogs(IAPPageType pageType)
{
    if (pageType < IAPPageType::Cancelled)
        return;
    _iAPConnectingDialogController->CloseDialog();
    if (pageType != IAPPageType::Deferred && pageType != IAPPageType::AwaitedByAnother)
        _iAPDeferredPaymentController->CloseDialog();
}

std::vector<BasePopupDialogController*> IAPDialogsController::GetDialogs() const
{
    return {_iAPConnectingDialogController, _iAPNoInternetDialogController, _iAPCancelledFailedDialogController,
            _iAPNotAllowedDialogController, _iAPDeferredPaymentController,  _iAPPurchaseCompleteDialogController};
}

void IAPDialogsController::CloseAllDialogs()
{
    _attemptingToShowDialog = false;
    for (BasePopupDialogController* dialog : GetDialogs())
        dialog->CloseDialog();
}

bool IAPDialogsController::IsOnValidDialogTargetScene() const
{
    const LoadingManager* scenes = LoadingManager::Instance;
    return scenes && !scenes->IsLoading() &&
           std::ranges::find(_validDialogTargetScenes, scenes->CurrentActiveScene()) != _validDialogTargetScenes.end();
}

bool IAPDialogsController::IsShowingIAPDialog() const
{
    return std::ranges::any_of(GetDialogs(), &BasePopupDialogController::IsDialogShowing);
}

bool IAPDialogsController::IsShowingReplaceableDialog() const
{
    return _iAPConnectingDialogController->IsDialogShowing() || _iAPDeferredPaymentController->IsDialogShowing();
}

Action<>& IAPDialogsController::OnPurchaseCompleteDialogClosed()
{
    return _iAPPurchaseCompleteDialogController->OnHideDialog;
}
}
