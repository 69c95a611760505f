/*
 * Runs the action for the button pressed, then hides the dialog.
 */
#include "QuitEditingProfileDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(Common::QuitEditingProfileDialogController)

namespace Common
{
void QuitEditingProfileDialogController::OnSaveClick()
{
    OnSaveAction();
    HideDialog();
}

void QuitEditingProfileDialogController::OnQuitClick()
{
    OnQuitAction();
    HideDialog();
}

void QuitEditingProfileDialogController::HideDialog()
{
    // Cleared on hiding, so actions must be set again for the next opening; the clicks therefore
    // call theirs before HideDialog.
    OnSaveAction.Clear();
    OnQuitAction.Clear();
    BasePopupDialogController::HideDialog();
}
}
