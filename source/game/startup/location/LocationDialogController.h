#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

// One of the dialogs that cover the game where it may not be played. They stay while scenes change.
class LocationDialogController : public Common::BasePopupDialogController
{
public:
    void RetryUpdateLocation();

    void OnCreated() override;

private:
    FIELDS_OF(BasePopupDialogController)
    OPERATIONS_OF(BasePopupDialogController, RetryUpdateLocation)
};
