#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

namespace Common
{
// Asks whoever leaves the profile with changes what becomes of them.
class QuitEditingProfileDialogController : public BasePopupDialogController
{
public:
    Action<> OnSaveAction;
    Action<> OnQuitAction;

    void OnSaveClick();
    void OnQuitClick();
    void HideDialog() override; // forgets both

private:
    OPERATIONS_OF(BasePopupDialogController, OnSaveClick, OnQuitClick)
};
}
