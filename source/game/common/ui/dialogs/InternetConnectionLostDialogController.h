#pragma once

#include "BasePopupDialogController.h"

namespace Common
{
// Something can't be done without the server. The game looks for it until the dialog is closed.
class InternetConnectionLostDialogController : public BasePopupDialogController
{
public:
    using BasePopupDialogController::OpenDialog;
    void OpenDialog(Component* source); // the screen that needs it
    void CloseDialog() override;

private:
    Ref<Component> _source;

    OPERATIONS(CloseDialog, HideDialog)
};
}
