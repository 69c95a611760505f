/*
 * Leaving the dialog while it shows calls OnOpenDialog first and hides it afterwards; otherwise
 * nothing happens.
 */
#include "OutOfLevelsDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Button.h"

REGISTER_COMPONENT(OutOfLevelsDialogController)

void OutOfLevelsDialogController::HideDialog()
{
    if (!IsDialogShowing())
        return;
    OnOpenDialog();
    BasePopupDialogController::HideDialog();
}
