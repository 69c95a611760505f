/*
 * Keeps the canvas and the popup manager in step. Opening reports the dialog and switches the
 * canvas on; each way of closing ends in MarkClosed, which reports the closing and switches the
 * canvas off. Both look at the canvas first, so repeated calls count once.
 */
#include "BasePopupDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Button.h"
#include "game/menu/popups/PopupManager.h"
#include "game/menu/rewards/RewardUIManager.h"

REGISTER_COMPONENT(Common::BasePopupDialogController)

namespace Common
{
void BasePopupDialogController::OnCreated()
{
    if (!_dialogCanvas)
        _dialogCanvas = Get<Canvas>();
    // Reports nothing, since the dialog has not been opened yet, however the content had the
    // canvas.
    _dialogCanvas->SetEnabled(false);
}

bool BasePopupDialogController::IsDialogShowing() const
{
    return _dialogCanvas && _dialogCanvas->IsEnabled();
}

void BasePopupDialogController::OpenDialog()
{
    if (IsDialogShowing())
        return;
    RewardUIManager::LandAll();
    if (PopupManager::Instance)
        PopupManager::Instance->MarkPopupOpened();
    _dialogCanvas->SetEnabled(true);
}

void BasePopupDialogController::CloseDialog()
{
    if (IsDialogShowing())
        HideDialog();
}

void BasePopupDialogController::HideDialog()
{
    if (!IsDialogShowing())
        return;
    OnHideDialog();
    MarkClosed();
}

void BasePopupDialogController::DestroyDialog()
{
    // Reports the closing without running OnHideDialog, whose handlers are then dropped.
    MarkClosed();
    OnOpenDialog.Clear();
    OnHideDialog.Clear();
    GetObject().Destroy();
}

void BasePopupDialogController::OnDestroyed()
{
    // Also covers a dialog that goes with its scene while open; the popup manager would otherwise
    // not hear of its closing.
    MarkClosed();
}

void BasePopupDialogController::MarkClosed()
{
    if (!IsDialogShowing())
        return;
    if (PopupManager::Instance)
        PopupManager::Instance->MarkPopupClosed(GetObject().Name);
    _dialogCanvas->SetEnabled(false);
}

void BasePopupDialogController::EnableCloseButtons()
{
    if (_backgroundCloseButton)
        _backgroundCloseButton->SetEnabled(true);
    if (_closeButton)
        _closeButton->GetObject().SetActive(true);
}

void BasePopupDialogController::DisableCloseButtons()
{
    // The background button is only switched off as a component, while the close button's whole
    // object disappears.
    if (_backgroundCloseButton)
        _backgroundCloseButton->SetEnabled(false);
    if (_closeButton)
        _closeButton->GetObject().SetActive(false);
}

void BasePopupDialogController::SetCloseButtonsInteractable(bool interactable)
{
    if (_backgroundCloseButton)
        _backgroundCloseButton->IsInteractable = interactable;
    if (_closeButton)
        _closeButton->IsInteractable = interactable;
}
}
