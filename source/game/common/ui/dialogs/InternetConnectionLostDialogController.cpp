/*
 * Remembers the screen that opened the dialog, so that closing can stop the connection check made
 * for it. The check is stopped even if the dialog is already hidden.
 */
#include "InternetConnectionLostDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/cloud/CloudServiceHandler.h"

REGISTER_COMPONENT(Common::InternetConnectionLostDialogController)

namespace Common
{
void InternetConnectionLostDialogController::OpenDialog(Component* source)
{
    _source = source;
    OpenDialog();
}

void InternetConnectionLostDialogController::CloseDialog()
{
    if (CloudServiceHandler::Instance)
        CloudServiceHandler::Instance->StopConnectionCheck(_source, {}, true);
    BasePopupDialogController::CloseDialog();
}
}
