#include "OutOfLevelsDialogController.h"

#include "engine/Widgets.h"

REGISTER_COMPONENT(OutOfLevelsDialogController)

void OutOfLevelsDialogController::HideDialog()
{
    if (!IsDialogShowing())
        return;
    OnOpenDialog();
    BasePopupDialogController::HideDialog();
}
